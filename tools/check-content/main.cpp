// Looks whether the game's content fits together: files, children of clips, labels, ids and texts that data names.
//
//     check-content CONTENT [SOURCES]    the folder that the game reads; faults name the files in SOURCES
//     check-content … --awaited          names also the scenes that nobody has written yet

#include "artLookups.h"
#include "formats.h"
#include "game/scenes/sceneRegistry.h"

#include <algorithm>
#include <fmt/core.h>
#include <fnmatch.h>

using namespace check;

int main(int count, char** words) {
    std::vector<std::string> folders(words + 1, words + count);
    const bool awaited = std::erase(folders, "--awaited") > 0;
    if (folders.empty() || folders.size() > 2) {
        fmt::print(stderr, "check-content CONTENT [SOURCES] [--awaited]\n");
        return 2;
    }
    game::registerScenes();
    Content content(folders.front(), folders.back());
    for (const Format& format : formats)
        for (const std::string& path : content.files())
            if (const DataFile* file = content.data(path); file && !fnmatch(format.files, path.c_str(), FNM_PATHNAME))
                examine(format, content, *file);
    examineClips(content);
    return content.report(awaited) ? 0 : 1;
}

// Checks that the game's content fits together: the files, children of clips, labels, ids and texts that data and
// code refer to. CONTENT is the built folder; faults name the files in SOURCES. The story of each ISLAND is
// followed too. With CODE, the folder of the game's code, the names that scenes look up there are checked as well.
//
//     check-content CONTENT SOURCES [--code=CODE] [ISLAND...]

#include "check-content/artLookups.h"
#include "check-content/codeLookups.h"
#include "check-content/declarations.h"
#include "check-content/islandStory.h"
#include "check-content/recordings.h"
#include "check-content/rules.h"
#include "game/activity/activityKinds.h"
#include "game/scenes/sceneRegistry.h"
#include "game/ui/popup/OneShotPopup.h"

#include <fmt/core.h>

int main(int count, char** arguments) {
    if (count < 3) {
        fmt::print(stderr, "check-content CONTENT SOURCES [--code=CODE] [ISLAND...]\n");
        return 2;
    }
    game::registerScenes();
    game::registerPopups();
    game::registerActivities();
    check::Content content(arguments[1], arguments[2]);
    check::examineDeclarations(content); // first, since they list the unwritten scenes
    check::examineData(content);
    check::examineClips(content);
    check::examineSpeechLists(content);
    std::vector<std::string> islands(arguments + 3, arguments + count);
    static constexpr std::string_view codeOption = "--code=";
    if (!islands.empty() && islands.front().starts_with(codeOption)) {
        check::examineCode(content, islands.front().substr(codeOption.size()));
        islands.erase(islands.begin());
    }
    for (const std::string& island : islands) check::examineStory(content, island);
    return content.report() ? 0 : 1;
}

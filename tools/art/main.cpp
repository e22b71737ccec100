// Builds the game's content: compiles SVG sources into clips and copies the other files.
//   art SOURCES TARGET     a whole folder, incrementally
//   art clip.svg clip.swf  one clip

#include "contentBuild.h"

#include "platform/text/fonts.h"

#include <cstring>
#include <fmt/core.h>

int main(int count, char** arguments) {
    if (count != 3) {
        fmt::print(stderr, "art SOURCES TARGET: makes the content in one folder from the sources in another\n"
                           "art clip.svg clip.swf: makes one clip\n");
        return 2;
    }
    platform::setFontFolder(platform::systemFontFolder); // The content that it makes has no fonts yet.
    try {
        const std::filesystem::path from = arguments[1], to = arguments[2];
        if (std::filesystem::is_directory(from)) return makeContent(from, to) ? 0 : 1;
        makeClip(from, to);
        return 0;
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
}

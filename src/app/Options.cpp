#include "app/Options.h"

#include <cstdio>
#include <string_view>

namespace app {

Options::Options(int count, char** words) {
    for (int i = 1; i < count && !wrong; ++i) {
        const std::string_view word = words[i];
        const char* next = i + 1 < count ? words[i + 1] : nullptr;
        if (word == "--desktop" || word == "--fullscreen") {
            (word == "--desktop" ? desktop : fullScreen) = true;
            continue;
        }
        ++i;
        if (!next) wrong = true;
        else if (word == "--content") content = next;
        else if (word == "--storage") storage = next;
        else if (word == "--run") script = next;
        else if (word == "--size")
            wrong = std::sscanf(next, "%lfx%lf", &size.x, &size.y) != 2 || !(size.x >= 1 && size.y >= 1);
        else wrong = true;
    }
}

int Options::explain() {
    std::fputs("islands\n"
               "  --desktop       as a desktop program, with a mouse; else as on a phone or tablet\n"
               "  --fullscreen    fills the screen\n"
               "  --storage DIR   where the players' progress is kept\n"
               "  --content DIR   plays another game's art, texts and sounds\n"
               "  --size WxH      of the window\n"
               "  --run FILE      plays by itself from a script (src/devtools/Script.h)\n",
               stderr);
    return 2;
}

} // namespace app

#include "app/DebugConfig.h"
#include "app/MobileApp.h"
#include "app/Options.h"
#include "app/icon.h"
#include "devtools/Script.h"
#include "platform/base/Loop.h"
#include "platform/display/Clip.h"
#include "platform/files/places.h"
#include "platform/input/Window.h"
#include "platform/input/device.h"

#include <fmt/core.h>

using namespace app;

int main(int count, char** words) {
    tuneAllocator();
    const Options options(count, words);
    if (options.wrong) return Options::explain();
    if (!options.content.empty()) setContentFolder(options.content);
    if (!options.storage.empty()) setUserFolder(options.storage);
    if (!lockUserFolder()) {
        fmt::print(stderr, "The game is already running with the storage folder {}\n", userFolder());
        return 1;
    }

    const auto stage = make<Stage>(options.size.x, options.size.y);
    stage->fullScreen = options.fullScreen;
    Window window(*stage, "Six Islands", options.desktop ? Pointer::Mouse : Pointer::Touch);
    window.setIcon(drawIcon());
    const auto game = make<MobileApp>(stage, options.desktop ? DebugConfig::MODE_DESKTOP : DebugConfig::MODE_MOBILE);
    const Ref<Script> script = options.script.empty() ? nullptr : make<Script>(options.script, game->shell());
    if (script) script->otherCommands = {game.get(), &MobileApp::command};
    game->shell()->construct();
    while (window.open() && !(script && script->over())) {
        window.takeInput();
        Loop::pass();
        Clip::playAll();
        window.paint();
        window.wait();
    }
    return script && script->failed();
}

#include "app/DebugConfig.h"
#include "app/MobileApp.h"
#include "app/Options.h"
#include "devtools/Script.h"
#include "platform/base/Loop.h"
#include "platform/display/Clip.h"
#include "platform/files/places.h"
#include "platform/input/Window.h"
#include "platform/input/device.h"

using namespace app;

int main(int count, char** words) {
    tuneAllocator();
    const Options options(count, words);
    if (options.wrong) return Options::explain();
    if (!options.content.empty()) setContentFolder(options.content);
    if (!options.storage.empty()) setUserFolder(options.storage);

    const auto stage = make<Stage>(options.size.x, options.size.y);
    Window window(*stage, "Six Islands", options.desktop ? Pointer::Mouse : Pointer::Touch);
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

/*
 * Ties a set of buttons to things worth watching in a debugger or console: a thrown error, a line
 * to stop at, the arguments of a signal, and a tween that outlives its scene. Most handlers write
 * to the log, and some also let the player speak through think, a coroutine that says its lines
 * one by one. The tween spans two visits: startStrayTween completes an event and leaves for the
 * map, and the next call of loaded finds that event.
 */
#include "game/scenes/examples/debugExample/DebugExample.h"

#include "engine/ShellApi.h"
#include "engine/components/Spatial.h"
#include "game/dialog/Dialog.h"
#include "game/managers/SceneManager.h"
#include "game/util/CharUtils.h"
#include "platform/base/Error.h"
#include "platform/base/trace.h"
#include "platform/data/classes.h"
#include "platform/display/Clip.h"
#include "platform/tween/Tweening.h"

#include <fmt/core.h>

namespace game::examples {

namespace {

constexpr char TWEEN_EVENT[] = "tween";

std::string textOf(const Entity& entity) { return fmt::format("[object {}]", shortName(entity.exactClass())); }

} // namespace

void DebugExample::loaded() {
    ExampleScene::loaded();
    // The event is removed as soon as it is found, so that the remark is made once and not on each
    // later visit.
    if (stored(TWEEN_EVENT)) {
        shellApi->removeEvent(TWEEN_EVENT);
        player()->get<Dialog>()->say("A tween from a different scene moved me here. I need an adult!");
    }
    button("stack", "Crash For\nStack", &DebugExample::crash);
    button("breakpoint", "Stop For\nBreakpoint", &DebugExample::stopForBreakpoint);
    button("variableScope", "Variable/Scope\nBug", &DebugExample::explainScope);
    button("signalObject", "Trace Signal\nObject", &DebugExample::traceObject);
    // The bound values come after the button's entity: traceArguments receives the entity, then 5,
    // the text and the point.
    button("signalArgs", "Trace Signal\nArgs", &DebugExample::traceArguments, 5, std::string("A Pretty Sweet String!"),
           Point{});
    button("tween", "Tween Bug!", &DebugExample::startStrayTween);
}

void DebugExample::crash() { throw Error("The stack button was pressed"); }

void DebugExample::stopForBreakpoint() { report("Let's take a break... point."); }

void DebugExample::explainScope() {
    const std::string text = "!@#$";
    shellApi->log(text, this);
    think({"Funny thing, 'string's value is '" + text + "'.", "That's all fine and wonderful, but... 'String' hasn't "
                                                              "been declared in code yet. Watch your variable scope."});
}

void DebugExample::traceObject(Entity& button) {
    report(textOf(button));
    think({"What is this?! Oh, that's right, it's an " + textOf(button) + "!"});
}

void DebugExample::traceArguments(Entity& button, int number, const std::string& text, Point point) {
    const std::string list = fmt::format("{}, {}, {}, (x={}, y={})", textOf(button), number, text, point.x, point.y);
    report(list);
    think({"What are all of these?! Let's see, we've got... " + list + "!"});
}

// No group owns this tween, so it outlives the scene, and its callback acts on whoever is the player by then. Those of
// TweenUtils and Thing::move end with their entity.
void DebugExample::startStrayTween() {
    ShellApi* shell = shellApi.get();
    // The callback captures the shell and not the scene, which may be gone when the 1.5 seconds
    // are over. The player is looked up only then, and without one nothing moves.
    Callback<> pushPlayer(shell, [shell] {
        if (shell->player) shell->player->get<Spatial>()->x += 300;
    });
    const Ref<Clip> house = art("house");
    Tweening::to(house, 1.5, {{"x", house->x() - 200}}, {.done = std::move(pushPlayer)});
    shellApi->completeEvent(TWEEN_EVENT);
    shellApi->loadScene("game.scenes.map.map.Map");
}

void DebugExample::report(const std::string& text) {
    shellApi->log(text, this);
    trace("{}", text);
}

// The lines are taken by value because the callers pass temporaries, and the coroutine still reads
// them after the call has returned.
Story DebugExample::think(std::vector<std::string> lines) {
    const Ref<Dialog> dialog = player()->get<Dialog>();
    // A press while the player is speaking is dropped, so two sets of lines do not mix.
    if (dialog->speaking) co_return;
    CharUtils::setAnim(player(), Anim::Think);
    for (const std::string& line : lines) {
        dialog->say(line);
        // Without this wait the loop would say all lines at once.
        await(dialog->complete);
    }
    // Ends the forced Think animation, so that the character's states choose its animation again.
    CharUtils::stateDrivenOn(player());
}

} // namespace game::examples

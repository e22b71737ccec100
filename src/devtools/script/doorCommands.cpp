// The script commands for doors.

#include "devtools/script/gestures.h"
#include "devtools/script/vocabulary.h"
#include "game/components/hit/DoorHit.h"

namespace devtools {
namespace {

// Taps a door, and waits until the player has walked there and the next scene is ready.
void enterDoor(Script& script, Arguments& arguments) {
    const std::string id = arguments.word();
    arguments.expectEnd();
    const auto isDoor = [](const Ref<Entity>& entity) { return entity->has<game::hit::Door>(); };
    script.until([&] { return script.sceneReady() && std::ranges::any_of(findEntities(script, id), isDoor); },
                 "the scene has no door \"" + id + "\"");
    tap(script, Locator::named(id));
    script.until([&] { return !script.sceneReady(); }, "the door did not open");
    script.untilSceneReady();
}

const ScriptCommands doorCommands{{"enter", enterDoor}};

} // namespace
} // namespace devtools

// The conditions of `until` and `expect`.

#include "devtools/script/Locator.h"
#include "devtools/script/vocabulary.h"
#include "engine/components/Audio.h"
#include "engine/components/Spatial.h"
#include "engine/components/SpatialOffset.h"
#include "engine/managers/GroupManager.h"
#include "game/scene/Scene.h"
#include "platform/data/ascii.h"
#include "platform/data/classes.h"

#include <algorithm>

namespace devtools {

namespace {

bool isInScene(Script& script, Arguments& arguments) {
    const std::string name = arguments.word();
    // sceneReady is asked first, so the current scene is not touched while one is loading. Case is
    // ignored here, whereas a popup's name must match exactly.
    return script.sceneReady() && equalsIgnoreCase(shortName(script.shellApi->currentScene()->exactClass()), name);
}

bool isPopupOpen(Script& script, Arguments& arguments) {
    const std::string name = arguments.word();
    return std::ranges::any_of(script.shellApi->groupManager()->groups(), [&](const Ref<Group>& group) {
        // A popup can be named by its id or by its class, and does not count until it has loaded.
        return group->isReady() && (group->id == name || shortName(group->exactClass()) == name);
    });
}

bool isSoundPlaying(Script& script, Arguments& arguments) {
    const std::string part = arguments.word();
    // Looks through all entities of the system manager, because the sound may belong to any of
    // them.
    return std::ranges::any_of(script.shellApi->groupManager()->systemManager()->entities(), [&](auto& entity) {
        const Ref<Audio> audio = entity->template get<Audio>();
        return audio && audio->isPlaying(part);
    });
}

// Reads "ID < NUMBER" or "ID > NUMBER".
template <double Point::*axis> bool comparePosition(Script& script, Arguments& arguments) {
    const auto entities = findEntities(script, arguments.word());
    const bool less = arguments.accept("<");
    if (!less && !arguments.accept(">")) throw ScriptFailure("\"<\" or \">\" is missing");
    const double limit = arguments.number();
    // The whole condition has been read by now, so a missing sign is reported even if the entity
    // does not exist. Without a position both "<" and ">" are false, and `until` simply keeps
    // waiting.
    if (entities.empty() || !entities.front()->has<Spatial>()) return false;
    Point position = entities.front()->get<Spatial>()->position();
    // The offset counts towards the position: with x 100 and an addition of 20, "> 110" holds.
    if (const Ref<SpatialAddition> moved = entities.front()->get<SpatialAddition>())
        position = position + Point{moved->x, moved->y};
    const double value = position.*axis;
    // Both comparisons are strict, so a value equal to the limit satisfies neither.
    return less ? value < limit : value > limit;
}

// "visible" needs only a centre point, while "tappable" asks for the same aim that reach uses.
// reach also waits for a ready scene and unlocked input, so a tap may still have to wait after
// "tappable" holds.
const ScriptConditions basicConditions{
    {"scene", isInScene},
    {"popup", isPopupOpen},
    {"sound", isSoundPlaying},
    {"x", comparePosition<&Point::x>},
    {"y", comparePosition<&Point::y>},
    {"free", [](Script& script, Arguments&) { return script.playerIsFree(); }},
    {"event", [](Script& script, Arguments& words) { return script.shellApi->checkEvent(words.word()); }},
    {"item", [](Script& script, Arguments& words) { return script.shellApi->checkHasItem(words.word()); }},
    {"exists", [](Script& script, Arguments& words) { return !findEntities(script, words.word()).empty(); }},
    {"visible", [](Script& script, Arguments& words) { return Locator::read(words).centre(script).point.has_value(); }},
    {"tappable", [](Script& script, Arguments& words) { return Locator::read(words).aim(script).point.has_value(); }},
    {"warning", [](Script& script, Arguments& words) { return script.reported(words.word()); }},
};

} // namespace

} // namespace devtools

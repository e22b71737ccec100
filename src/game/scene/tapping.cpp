#include "game/scene/tapping.h"

#include "engine/components/Interaction.h"
#include "game/components/scene/SceneInteraction.h"
#include "game/creators/ui/ToolTipCreator.h"
#include "game/util/EntityUtils.h"
#include "platform/base/trace.h"

namespace game {

void setTappable(const Thing& thing, bool tappable, std::optional<Point> toolTipOffset) {
    if (!thing || !thing->has<Interaction>()) return warning("\"{}\" does not listen to taps", thing.name());
    if (thing->has<SceneInteraction>()) return EntityUtils::lockSceneInteraction(thing, !tappable);
    thing->get<Interaction>()->lock = !tappable;
    if (tappable) ToolTipCreator::addToEntity(thing, ToolTipType::CLICK, {.offset = toolTipOffset});
    else ToolTipCreator::removeFromEntity(thing);
}

void setApproachable(const Thing& thing, bool approachable) {
    if (thing && thing->has<SceneInteraction>()) thing->get<SceneInteraction>()->approach = approachable;
}

void approach(const Thing& thing) {
    if (thing && thing->has<SceneInteraction>()) thing->get<SceneInteraction>()->activated = true;
}

} // namespace game

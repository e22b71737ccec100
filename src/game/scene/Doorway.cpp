#include "game/scene/Doorway.h"

#include "game/creators/scene/DoorCreator.h"
#include "game/systems/scene/DoorSystem.h"
#include "game/util/EntityUtils.h"
#include "game/util/ToolTipCreator.h"
#include "platform/base/trace.h"

namespace game {

bool Doorway::checkIsDoor(std::string_view action) const {
    if (!checkExists(action)) return false;
    if ((*this)->has<hit::Door>()) return true;
    warning("cannot {} \"{}\": it is not a door", action, getIdName(*this));
    return false;
}

void Doorway::open() const {
    if (!checkIsDoor("open")) return;
    (*this)->get<hit::Door>()->open = true;
    EntityUtils::turnOffSleep(*this); // A door that is off screen would wait until the player sees it.
}

void Doorway::block() const {
    if (!checkIsDoor("block")) return;
    (*this)->get<hit::Door>()->hitOpened = true;
    (*this)->get<SceneInteraction>()->reached.removeAll();
    ToolTipCreator::removeFromEntity(*this);
}

void Doorway::restore() const {
    if (!checkIsDoor("restore")) return;
    (*this)->get<hit::Door>()->hitOpened = false;
    const Ref<DoorSystem> system = EntityUtils::getOwningGroup(*this)->addSystem<DoorSystem>();
    (*this)->get<SceneInteraction>()->reached.only(system.get(), &DoorSystem::doorReached);
    DoorCreator::addToolTip(*this);
}

} // namespace game

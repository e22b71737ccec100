#include "game/scene/Doorway.h"

#include "game/group/DoorCreator.h"
#include "game/scene/Scene.h"
#include "game/systems/scene/DoorSystem.h"
#include "game/util/EntityUtils.h"
#include "game/util/ToolTipCreator.h"
#include "platform/base/Story.h"
#include "platform/base/trace.h"

namespace game {

bool Doorway::checkIsDoor(std::string_view action) const {
    if (!checkExists(action)) return false;
    if ((*this)->has<hit::Door>()) return true;
    warning("cannot {} \"{}\": it is not a door", action, getIdName(*this));
    return false;
}

Done Doorway::open() const {
    if (!checkIsDoor("open")) return Done::nextFrame();
    stayAwake(); // A door that is off screen would wait until the player sees it.
    hit::Door& door = *(*this)->get<hit::Door>();
    door.open = true;
    if (door.leadsNowhere.isOver()) door.leadsNowhere = Done();
    return door.leadsNowhere;
}

// An event that follows from others is stored without an announcement, and one of a lost game only announced.
static Story openAfter(ScriptedGroup& scene, Doorway door, std::string event) {
    const Done announced = scene.event(event);
    while (!announced.isOver() && !scene.stored(event)) await(Done::nextFrame());
    if (door) door.restore();
}

void Doorway::opensAfter(const std::string& event, Callback<Entity&, Entity&> refuse) const {
    const Ref<Scene> scene = sceneOf(*this);
    if (!checkIsDoor("close") || !scene || scene->stored(event)) return;
    (*this)->get<hit::Door>()->hitOpened = true;
    onReached(std::move(refuse));
    openAfter(*scene, *this, event);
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
    ToolTipCreator::removeFromEntity(*this); // An open door may have another label.
    DoorCreator::addToolTip(*this);
}

} // namespace game

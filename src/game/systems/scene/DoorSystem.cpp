/*
 * Opens doors and loads the scenes behind them. Reaching a door's interaction or touching the door
 * only raises its open flag; updateNode consumes the flag and lets one door through per update.
 * openDoor then locks the player's control and asks for the scene. If that fails, the failed
 * callback makes the door usable again and undoes the lock.
 */
#include "game/systems/scene/DoorSystem.h"

#include "engine/components/Audio.h"
#include "engine/data/sound/SoundNames.h"
#include "engine/group/DisplayGroup.h"
#include "game/components/motion/MotionControl.h"
#include "game/managers/SceneManager.h"
#include "platform/base/trace.h"

namespace game {

void DoorSystem::nodeAdded(DoorNode& node) { node.sceneInteraction->reached.add(this, &DoorSystem::doorReached); }

void DoorSystem::nodeRemoved(DoorNode& node) { node.sceneInteraction->reached.remove(this, &DoorSystem::doorReached); }

// The door is not opened here, so that updateNode can still apply its limit of one door and its
// check for doors already opened.
void DoorSystem::doorReached(Entity&, Entity& door) { door.get<hit::Door>()->open = true; }

void DoorSystem::update(double time) {
    const Ref<DisplayGroup> scene = shellApi->sceneGroup();
    if (scene && scene->removalPending) return; // A door must not replace the scene that has just been asked for.
    openedOne_ = false;
    GameSystem::update(time);
}

void DoorSystem::updateNode(DoorNode& node, double) {
    hit::Door& door = *node.hit;
    // Two doors opened in one update would ask for two scenes. A second door keeps its open flag
    // and is considered again in the next update.
    if (openedOne_ || door.opened) return;
    const bool touched = door.data->openOnHit && touchesPlayer(node);
    // After a failed load the player may still stand in the door. The flag holds until one update
    // without a touch, so the door does not reopen at once, over and over.
    door.awaitsExit &= touched;
    if (touched && !door.hitOpened && !door.awaitsExit) door.open = true;
    // The request is consumed here, so after a failure a new one is needed.
    if (!std::exchange(door.open, false)) return;
    openedOne_ = door.opened = true;
    openDoor(*node.entity);
}

// Anything missing, from the player to the art, counts as no touch.
bool DoorSystem::touchesPlayer(const DoorNode& node) const {
    const Ref<Display> player = shellApi->player ? shellApi->player->get<Display>() : nullptr;
    const DisplayObject* art = node.display->displayObject;
    return art && player && player->displayObject && player->syncedWithSpatial && art->hitsBox(*player->displayObject);
}

void DoorSystem::openDoor(Entity& entity) {
    const Ref<hit::Door> door = entity.get<hit::Door>();
    const Ref<DoorData> data = door->data;
    if (entity.has<Audio>()) entity.get<Audio>()->playCurrentAction(SoundAction::DOOR_OPENED);

    bool tookLock = false;
    if (const Ref<MotionControl> control = shellApi->player ? shellApi->player->get<MotionControl>() : nullptr) {
        // True only if the control was unlocked before. A lock that something else holds must
        // survive a failed load.
        tookLock = !std::exchange(control->lockInput, true);
        control->moveToTarget = false;
    }
    // An empty list leaves the manager's value as it is.
    if (!data->connectingSceneDoors.empty())
        shellApi->sceneManager()->connectingSceneDoors = data->connectingSceneDoors;
    loadNextScene(*data, {this, &DoorSystem::failed, door, tookLock});
}

void DoorSystem::loadNextScene(const DoorData& data, Callback<> onFailure) {
    std::string scene = data.destinationScene;
    Arrival arrival{
        .x = data.destinationSceneX, .y = data.destinationSceneY, .direction = data.destinationSceneDirection};
    // The marker may stand anywhere in the name. The position and direction are then replaced
    // along with the scene, so the door's own are ignored.
    if (scene.find(PREVIOUS_SCENE) != scene.npos) {
        const SceneManager& scenes = *shellApi->sceneManager();
        scene = scenes.previousScene;
        arrival = {.x = scenes.previousSceneX, .y = scenes.previousSceneY, .direction = scenes.previousSceneDirection};
    }
    // This also catches a marker with no previous scene to return to. The return matters, since
    // onFailure is moved here and must not be moved again below.
    if (scene.empty()) {
        warning("door \"{}\" has no destination", data.id);
        return later(std::move(onFailure));
    }
    arrival.onFailure = std::move(onFailure);
    shellApi->loadScene(scene, std::move(arrival));
}

// Clearing opened lets updateNode consider the door again, while awaitsExit holds off touches
// until the player has stepped away.
void DoorSystem::failed(const Ref<hit::Door>& door, bool unlockPlayer) {
    door->opened = false;
    door->awaitsExit = true;
    door->leadsNowhere.finish();
    shellApi->sceneManager()->connectingSceneDoors.clear();
    // unlockPlayer is set only if openDoor found a control and locked it itself; the player may
    // have gone since then.
    if (unlockPlayer && shellApi->player) shellApi->player->get<MotionControl>()->lockInput = false;
}

} // namespace game

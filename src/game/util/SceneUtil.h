#pragma once
// Around a running scene: delays in its time, its input, its camera, its shared files.
//
//     SceneUtil::delay(this, 2, {this, &Street::rain});
//     SceneUtil::setCameraTarget(this, boat);

#include "engine/util/DataUtils.h"
#include "game/data/TimedEvent.h"
#include "game/gameNamespace.h"
#include "game/scene/Scene.h"
#include "vessa/Entity.h"

namespace game {
class CameraLayerData;
class Input;
class Timer;
} // namespace game

namespace game::SceneUtil {

inline constexpr char TIMER_ID[] = "timer", SAVE_ICON[] = "saveIcon", INPUT_ID[] = "input";

// --- delays. They count while the group runs: a pause stops them, and so does its end.
Ref<Timer> getTimer(Group*, const std::string& timerId = TIMER_ID); // made on first use
Ref<TimedEvent> addTimedEvent(Group*, Ref<TimedEvent>, const std::string& timerId = TIMER_ID);
Ref<TimedEvent> delay(Group*, double seconds, Callback<>); // never within the call, also for 0 seconds

// --- the player's input
// The entity that carries the pointer, one for each scene. It hears presses on the source.
Ref<Entity> createInputEntity(Container* inputSource, Group* = nullptr, Container* = nullptr);
Ref<Input> getInput(const Group*); // none between two scenes
// Nobody hears the pointer while it is locked. A wheel turns meanwhile where there is no mouse pointer to tell it.
void lockInput(const Group*, bool lock = true, bool lockPosition = false);
void timedLockInput(Group*, bool lock = true, bool lockPosition = false, double seconds = 0);
void createSaveIcon(DisplayGroup*); // plays once

// --- what the camera follows. Nothing without a camera group.
void setCameraTarget(const Scene*, const Ref<Entity>&, bool jump = false, double rate = 0.2);
void setCameraPoint(const Scene*, double x, double y, bool jump = false, double rate = 0.2);

// --- its data
const CameraLayerData* getCameraLayerDataById(const SceneData&, std::string_view id);
// A file outside the scene's folder. Lists name it with or without the folder of its type.
Content getSharedFile(const DisplayGroup&, const std::string& path);
// The scene's file of that name, joined with those of the same name that it shares with others.
Xml mergeSharedData(const Scene&, std::string_view fileName, DataUtils::Merge = DataUtils::Merge::None);

void removeIslandParts(const Group*); // from the saved look: costumes that belong to the island
Class* mainStreetClass(std::string_view island);
bool isMainStreetClass(const Class&);

void zeroRotation(const Ref<Entity>&); // it stands upright, and still
void showPath(const Scene*, bool show = true);

} // namespace game::SceneUtil

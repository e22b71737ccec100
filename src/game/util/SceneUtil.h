#pragma once
// Helpers for a running scene: timers, input and shared files.
//
//     SceneUtil::delay(this, 2, {this, &Street::rain});

#include "engine/util/DataUtils.h"
#include "game/data/TimedEvent.h"
#include "game/gameNamespace.h"
#include "game/util/ScopedLock.h"
#include "vessa/Entity.h"

namespace platform {
class Content;
}
namespace engine {
class DisplayGroup;
class Group;
} // namespace engine
namespace game {
class CameraLayerData;
class Input;
class SceneData;
class Timer;
} // namespace game

namespace game::SceneUtil {

inline constexpr char TIMER_ID[] = "timer", SAVE_ICON[] = "saveIcon", INPUT_ID[] = "input";

// --- delays. They count only while the group runs: pausing or removing it stops them.
Ref<Timer> getTimer(Group*, const std::string& timerId = TIMER_ID); // Creates the timer on first use.
Ref<TimedEvent> addTimedEvent(Group*, Ref<TimedEvent>, const std::string& timerId = TIMER_ID);
// The callback never runs within this call, even for zero seconds.
Ref<TimedEvent> delay(Group*, double seconds, Callback<> callback);

// --- the player's input
// These switch the mouse cursor between the operating system's own and the game's.
void hideCustomCursor(const Group* group);
void showCustomCursor(const Group* group);
Ref<Input> getInput(const Group*); // Returns null between two scenes.
// Blocks or unblocks all pointer input. Devices without a mouse cursor show a spinner while it is locked.
void lockInput(const Group*, bool lock = true, bool lockPosition = false);
ScopedLock blockInput(const Group*); // Does the same until the lock is released. Locks may overlap.
void timedLockInput(Group*, bool lock = true, bool lockPosition = false, double seconds = 0);
void showHud(const Group*, bool show = true); // Slides the HUD in or out, if the scene has one.
void createSaveIcon(DisplayGroup*);           // Plays the save animation once.

// --- scene data
const CameraLayerData* getCameraLayerDataById(const SceneData&, std::string_view id);
// Returns a cached file from outside the scene's folder. The path may include the data or assets prefix.
Content getSharedFile(const DisplayGroup&, const std::string& path);
// Returns the scene's file of that name, merged with the shared files of the same name.
Xml mergeSharedData(const DisplayGroup& scene, std::string_view fileName, DataUtils::Merge = DataUtils::Merge::None);

void removeIslandParts(const Group*); // Removes the island's own costume parts from the saved look.
Class* mainStreetClass(std::string_view island);
bool isMainStreetClass(const Class&);

void zeroRotation(const Ref<Entity>&); // Stops the entity and sets it upright.
void showPath(const Group* scene, bool show = true);

} // namespace game::SceneUtil

#pragma once
#include "engine/ShellApi.h"
#include "engine/components/Motion.h"
#include "engine/components/Spatial.h"
#include "game/components/motion/CharacterMotionControl.h"
#include "game/components/motion/CharacterMovement.h"
#include "game/components/motion/MotionControl.h"
#include "game/components/motion/MotionTarget.h"
#include "game/data/animation/Anim.h"
#include "game/fsm/FSMControl.h"
#include "game/multiplayer/SFScenePlayer.h"
#include "vessa/ListIteratingSystem.h"

namespace platform {
class Surface;
}

namespace game {

class SFSceneGroup;

struct SFScenePlayerNode : Node {
    Slot<SFScenePlayer> sfScenePlayer;
    Slot<Spatial> spatial;
    Slot<CharacterMovement> charMovement;
    Slot<CharacterMotionControl> charMotionControl;
    Slot<Motion> motion;
    Slot<MotionTarget> motionTarget;
    Slot<MotionControl> motionControl;
    Slot<FSMControl> fsmControl;
};

// Reports the avatar to the room, and makes the room's characters follow their players. A remote character moves under
// its own state machine, with the velocity and the target of its player's avatar; its position is only corrected. The
// own player's actions are applied like everybody's, when the server relays them, but to the avatar.
class SFScenePlayerSystem : public ListIteratingSystem<SFScenePlayerNode>, public NeedsShellApi {
public:
    static constexpr double TRANSMIT_RATE = 0.1; // The seconds between two updates.
    // A character that is farther than the first distance from its reported position walks there. Beyond the second it
    // is put there.
    static constexpr double SPATIAL_MINOR_THRESH = 10, SPATIAL_ERROR_THRESH = 100;
    static inline bool TEST_TIMEOUT = false; // Stops the updates, to try how the room copes: "shareScene silent".

    explicit SFScenePlayerSystem(SFSceneGroup& sceneGroup);

    // Shows a picture above a player, in place of an earlier one; with a handler it is a button. The own player's goes
    // when the avatar moves.
    void showIcon(Entity& player, const Surface& picture, Callback<Entity&> onClick = {});

private:
    void updateNode(SFScenePlayerNode& node, double time) override;
    void report(SFScenePlayer& own, const Ref<Entity>& avatar, double time);
    void removeIcon(SFScenePlayer& player);

    // --- Actions
    void applyAction(SFScenePlayerNode& node, const KeyedObject& action);
    void state(SFScenePlayerNode& node, const KeyedObject& action);
    void emote(SFScenePlayerNode& node, const KeyedObject& action);
    void address(SFScenePlayerNode& node, const KeyedObject& action);
    void chat(SFScenePlayerNode& node, const KeyedObject& action);
    void think(SFScenePlayerNode& node, const KeyedObject& action);
    void cancel(SFScenePlayerNode& node, const KeyedObject& action);
    void share(SFScenePlayerNode& node, const KeyedObject& action);
    // Returns the character that is seen for a player: the avatar for the own double. Null gives null.
    Ref<Entity> actorOf(Entity* player) const;
    Ref<Entity> targetOf(const KeyedObject& action) const; // Likewise for the player at whom an action is aimed.

    Weak<SFSceneGroup> sceneGroup_;
    double sinceReport_ = 0;
    double moveTime_ = 0; // Counts once for each player, so that characters walk on for longer in a busy room.
};

} // namespace game

#pragma once
#include "game/gameNamespace.h"
#include "platform/base/Signal.h"
#include "platform/base/geometry.h"
#include "vessa/Component.h"
#include "vessa/Entity.h"

namespace game {

// Click-to-approach: when the entity is tapped, the player walks up to it. The entity also needs an Interaction.
//
//     InteractionCreator::addToEntity(lever, {InputKind::Click});
//     lever->add<SceneInteraction>()->reached.add(this, &Mill::pull);
class SceneInteraction : public Component {
public:
    // Dispatched for each tap, before the walk, with the interactor (null if it is missing) and this entity. Changes
    // that a listener makes to the fields below apply to the same tap.
    Signal<Entity*, Entity&> triggered;
    // Dispatched with the interactor and this entity on arrival. A cancelled walk dispatches nothing.
    Signal<Entity&, Entity&> reached;

    bool activated = false; // A tap is pending. Set it to act as if the entity had been tapped.
    bool disabled = false;  // Holds a pending tap back.
    bool approach = true;   // The interactor walks to the entity.
    std::string interactorID = "player";

    double offsetX = 0, offsetY = 0; // The approach point, relative to the entity.
    bool autoSwitchOffsets = true;   // Mirrors `offsetX` to the side from which the interactor comes.
    bool keepsOffOthers = false;     // Where that point is taken or has no ground, the interactor stops at another.
    double targetX = 0, targetY = 0; // The approach point of the last walk.
    Point minTargetDelta{100, 100};  // The interactor has arrived when both axes are within this distance.

    bool lockInput = false;                   // A press does not cancel the walk.
    bool ignorePlatformTarget = true;         // A character may drop through a platform to get there.
    std::vector<std::string> validCharStates; // If not empty, a character arrives only in one of these states.
    std::string faceDirection;                // "left" or "right"; otherwise the interactor faces the entity.
    bool offsetDirection = false;             // The interactor faces the entity's x plus `offsetX` instead.

    void destroy() override {
        triggered.removeAll();
        reached.removeAll();
    }
};

} // namespace game

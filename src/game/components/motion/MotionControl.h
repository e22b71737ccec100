#pragma once
#include "game/gameNamespace.h"
#include "vessa/Component.h"

namespace game {

// The steering state of an entity that moves towards its MotionTarget.
class MotionControl : public Component {
public:
    bool moveToTarget = false; // True if the entity steers towards the target in this frame.
    bool forceTarget = false;  // Steers towards the target regardless of the pointer.
    bool lockInput = false;    // Ignores the pointer; the fields below keep their last values.
    bool lockPasses = false;   // The lock is that of a tumble, and ends with it unless a story locks too.

    bool inputActive = false;      // True while the pointer is held down.
    bool inputStateChange = false; // True if `inputActive` changed in this frame.
    bool inputStateDown = false;   // What it has changed to.

    // The last press has steered the entity, and neither an order nor a lock nor a popup has come since. On a touch
    // screen its point stays a target after the finger has lifted.
    bool steeredByPress = false;
};

} // namespace game

#pragma once
#include "game/gameNamespace.h"
#include "vessa/Component.h"

namespace game {

// How an entity is steered towards its target.
class MotionControl : public Component {
public:
    bool moveToTarget = false; // it steers there in this frame
    bool forceTarget = false;  // whatever the pointer does
    bool lockInput = false;    // it does not hear the pointer, whose last state stays below

    bool inputActive = false;      // the pointer is held
    bool inputStateChange = false; // since this frame
    bool inputStateDown = false;   // the last thing that happened to it was a press
};

} // namespace game

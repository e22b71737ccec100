#pragma once
#include "game/gameNamespace.h"
#include "vessa/Component.h"

namespace game {

// One layer of a character's animation. The joints that the slot drives carry this component, too.
class AnimationSlot : public Component {
public:
    explicit AnimationSlot(int priority) : priority(priority) {}

    const int priority;  // Slot 0 is the primary one. Higher slots override lower ones on their joints.
    bool active = false; // It is playing an animation, or about to.
    bool reload = false; // It must bind its animation to the joints again.
};

} // namespace game

#pragma once
#include "engine/components/Motion.h"
#include "game/gameNamespace.h"

namespace game {

// Swings an entity into the air stream of a moving carrier, like the tail of a balloon.
class Draft : public Component {
public:
    explicit Draft(Motion* carrier, double gravityDampening = 0)
        : motion(carrier), gravityDampening(gravityDampening) {}

    Ref<Motion> motion;      // The carrier's motion.
    double gravityDampening; // The turning speed, in degrees per second for each degree that is left to turn.
};

} // namespace game

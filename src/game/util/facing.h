#pragma once
#include "engine/components/Spatial.h"
#include "game/gameNamespace.h"

namespace game {

// Turns art that is drawn facing left to the right for a positive direction, and to the left for a negative one.
inline void faceAlong(Spatial& spatial, double direction) {
    if (direction > 0) spatial.scaleX = -spatial.scale();
    else if (direction < 0) spatial.scaleX = spatial.scale();
}

} // namespace game

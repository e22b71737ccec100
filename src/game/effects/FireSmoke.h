#pragma once
#include "game/effects/EmitterPreset.h"

namespace game {

// Smoke that rises from a fire, turning from yellow to grey.
class FireSmoke : public EmitterPreset {
public:
    void init(double size, const Zone2D& velocityZone, const Zone2D& positionZone);
};

} // namespace game

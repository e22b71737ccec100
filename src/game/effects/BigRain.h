#pragma once
#include "game/effects/EmitterPreset.h"

namespace game {

// Large blue streaks of stage rain within an area.
class BigRain : public EmitterPreset {
public:
    void init(ParticleCounter* drops, const Rectangle& area);
};

} // namespace game

#pragma once
#include "game/effects/EmitterPreset.h"

namespace game {

// Fast, slanting rain that falls from the top of an area such as the screen.
class HeavyRain : public EmitterPreset {
public:
    void init(ParticleCounter* drops, const Rectangle& area);
};

} // namespace game

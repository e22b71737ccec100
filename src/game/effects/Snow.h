#pragma once
#include "game/effects/EmitterPreset.h"

namespace game {

// Snow that drifts down within an area.
class Snow : public EmitterPreset {
public:
    void init(ParticleCounter* flakes, const Rectangle& area);
};

} // namespace game

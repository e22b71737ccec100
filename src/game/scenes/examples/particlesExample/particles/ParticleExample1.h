#pragma once
#include "game/effects/EmitterPreset.h"

namespace game::examples {

// The smallest preset: four dots a second, thrown up and to the left.
class ParticleExample1 : public EmitterPreset {
public:
    void init();
};

} // namespace game::examples

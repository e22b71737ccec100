#pragma once
#include "game/effects/EmitterPreset.h"

namespace game::tropical {

// Boulders that fall out of an area of the scene, for as long as the scene lasts.
class BoulderEmitter : public EmitterPreset {
public:
    void init(Ref<ParticleImage> boulder, double perSecond, const Rectangle& dropArea);
};

} // namespace game::tropical

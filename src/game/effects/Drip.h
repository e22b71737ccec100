#pragma once
#include "game/effects/EmitterPreset.h"

namespace game {

// Drops that fall from the top left corner of an area until they leave it.
class Drip : public EmitterPreset {
public:
    void init(ParticleCounter* drops, double size, Color color, const Rectangle& area, double speedX = 0);
};

} // namespace game

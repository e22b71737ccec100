#pragma once
#include "game/effects/EmitterPreset.h"

namespace game {

// One splash. A count of 0 is 18 times the scale, a first colour of 0 is light blue, and a second of 0 is the first.
class WaterSplash : public EmitterPreset {
public:
    void init(double scale, Color color1 = 0, Color color2 = 0, int count = 0, double dotRadius = 3);
};

} // namespace game

#pragma once

#include "game/effects/EmitterPreset.h"

namespace game::family {

// The burst of one rocket: sparkles that hang in a disc, or, with a trail thickness, stars that fly apart.
class Firework : public EmitterPreset {
public:
    // `size` is the radius of the sparkles' disc, or the stars' top speed. With `scaleEffect` the particles shrink.
    void init(Color color, double size, double gravity, double lifetime, double trailThickness, bool scaleEffect);
};

} // namespace game::family

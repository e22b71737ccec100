#pragma once

#include "game/effects/EmitterPreset.h"

#include <optional>

namespace game::family {

// A particle action that draws a streak behind each particle, back to about half way to the burst's centre.
class Trail {
public:
    explicit Trail(Color color = 0xFFFFFF, double thickness = 1) : color_(color), thickness_(thickness) {}

    void operator()(std::span<Particle> particles, double seconds);

private:
    Color color_;
    double thickness_;
    std::optional<Point> origin_; // Where the first particle was when the action first ran.
};

} // namespace game::family

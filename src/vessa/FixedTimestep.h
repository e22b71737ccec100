#pragma once
#include <limits>
#include <string_view>

namespace vessa {

// A system's fixed timestep in seconds; without one it runs once per frame. Systems with the same link are stepped
// together.
struct FixedTimestep {
    double time = std::numeric_limits<double>::quiet_NaN();
    std::string_view link = {};

    static const FixedTimestep none, motion, animation;
};
inline constexpr FixedTimestep FixedTimestep::none{};
inline constexpr FixedTimestep FixedTimestep::motion{1. / 30, "motion"};
inline constexpr FixedTimestep FixedTimestep::animation{1. / 32, "animation"};

} // namespace vessa

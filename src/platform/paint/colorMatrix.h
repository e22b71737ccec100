#pragma once
#include "platform/paint/Filter.h"

namespace platform {

// Colour matrices by what they do to a picture.
Filter colorMatrix(const std::array<double, 3>& red, const std::array<double, 3>& green,
                   const std::array<double, 3>& blue, double offset = 0); // the alpha stays
Filter saturated(double share);                                           // 0: grey, 1: as it is
Filter contrasted(double share);                                          // 0: one grey, 1: as it is
Filter hueTurned(double degrees);

struct ColorAdjustment {
    double brightness = 0, contrast = 0, saturation = 0; // −100 to 100
    double hue = 0;                                      // −180 to 180 degrees
};
Filter adjusted(const ColorAdjustment&); // in this order; 0 changes nothing

} // namespace platform

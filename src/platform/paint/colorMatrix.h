#pragma once
#include "platform/paint/Filter.h"

namespace platform {

// Builds a colour matrix filter from the rows for red, green and blue. Alpha is left unchanged.
Filter colorMatrix(const std::array<double, 3>& red, const std::array<double, 3>& green,
                   const std::array<double, 3>& blue, double offset = 0);
// Scales saturation: 0 gives greyscale and 1 leaves the image unchanged.
Filter saturated(double factor);
// Scales contrast: 0 gives a flat grey and 1 leaves the image unchanged.
Filter contrasted(double factor);
// Rotates the hue.
Filter hueRotated(double degrees);

struct ColorAdjustment {
    double brightness = 0, contrast = 0, saturation = 0; // Each is from −100 to 100.
    double hue = 0;                                      // In degrees, from −180 to 180.
};
// Combines brightness, contrast, saturation and hue, in this order. A value of 0 changes nothing.
Filter adjusted(const ColorAdjustment&);

} // namespace platform

#pragma once
#include "platform/paint/color.h"

#include <array>
#include <vector>

namespace platform {

// An image effect applied to a rendered object. Lengths are in design units: they scale with the stage, not with the
// object.
struct Filter {
    enum Kind : uint8_t { DropShadow, Glow, Blur, Bevel, ColorMatrix, GradientGlow, GradientBevel, Convolution };
    enum Side : uint8_t { Inner, Outer, Full }; // Where a bevel is drawn.
    Kind kind = Blur;
    double distance = 4, angle = 45; // The offset; the angle is in degrees.
    Color color = 0xFF000000;        // For a bevel this is the shadow colour.
    Color highlight = 0xFFFFFFFF;
    double blurX = 4, blurY = 4;
    double strength = 1;
    int quality = 1; // The number of blur passes.
    bool inner = false, knockout = false, hideObject = false;
    Side side = Inner;
    // The colour matrix, as four rows of five.
    std::array<float, 20> matrix{1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0};
    struct Stop {
        Color color;
        uint8_t ratio;
        friend bool operator==(const Stop&, const Stop&) = default;
    };
    std::vector<Stop> stops; // The ramp of a gradient glow or bevel.
    struct Kernel {
        int columns = 0, rows = 0;
        double divisor = 1, bias = 0;
        std::vector<float> weights;
        Color outside = 0;
        bool clamps = true, keepsAlpha = true;
        friend bool operator==(const Kernel&, const Kernel&) = default;
    } kernel; // Used by Convolution only.

    static Filter dropShadow() { return {.kind = DropShadow}; }
    static Filter glow() { return {.kind = Glow, .color = 0xFFFF0000, .blurX = 6, .blurY = 6, .strength = 2}; }
    static Filter blur(double x = 4, double y = 4) { return {.kind = Blur, .blurX = x, .blurY = y}; }
    static Filter bevel() { return {.kind = Bevel}; }
    friend bool operator==(const Filter&, const Filter&) = default;
};
using Filters = std::vector<Filter>;

} // namespace platform

#pragma once
#include "platform/paint/color.h"

#include <array>
#include <vector>

namespace platform {

// An effect on an object as painted. Lengths are in design units: they scale with the whole picture, not with
// the object.
struct Filter {
    enum Kind : uint8_t { DropShadow, Glow, Blur, Bevel, ColorMatrix, GradientGlow, GradientBevel, Convolution };
    enum Side : uint8_t { Inner, Outer, Full }; // of a bevel
    Kind kind = Blur;
    double distance = 4, angle = 45; // degrees
    Color color = 0xFF000000;        // of a bevel: the shadow
    Color highlight = 0xFFFFFFFF;
    double blurX = 4, blurY = 4;
    double strength = 1;
    int quality = 1; // how often the blur is applied
    bool inner = false, knockout = false, hideObject = false;
    Side side = Inner;
    std::array<float, 20> matrix{1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0}; // 4 rows of 5
    struct Stop {
        Color color;
        uint8_t ratio;
        friend bool operator==(const Stop&, const Stop&) = default;
    };
    std::vector<Stop> stops; // of the gradient kinds
    struct Kernel {
        int columns = 0, rows = 0;
        double divisor = 1, bias = 0;
        std::vector<float> weights;
        Color outside = 0;
        bool clamps = true, keepsAlpha = true;
        friend bool operator==(const Kernel&, const Kernel&) = default;
    } kernel; // of a convolution

    static Filter dropShadow() { return {.kind = DropShadow}; }
    static Filter glow() { return {.kind = Glow, .color = 0xFFFF0000, .blurX = 6, .blurY = 6, .strength = 2}; }
    static Filter blur(double x = 4, double y = 4) { return {.kind = Blur, .blurX = x, .blurY = y}; }
    static Filter bevel() { return {.kind = Bevel}; }
    friend bool operator==(const Filter&, const Filter&) = default;
};
using Filters = std::vector<Filter>;

} // namespace platform

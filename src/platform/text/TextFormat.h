#pragma once
#include "platform/paint/color.h"

#include <string>

namespace platform {

enum class Align : uint8_t { Left, Center, Right, Justify };

// The style of a run of text. Lengths are in design units.
struct TextFormat {
    std::string font = "Arial"; // An unknown family gets the default font.
    double size = 12;
    Color color = 0x000000;
    bool bold = false, italic = false, underline = false;
    Align align = Align::Left;
    double leading = 0, letterSpacing = 0, indent = 0, leftMargin = 0, rightMargin = 0;

    friend bool operator==(const TextFormat&, const TextFormat&) = default;
};

} // namespace platform

#pragma once
// Derives the cel shading of the game's look from a shape's outline. The light comes from the upper left.

#include "art-compiler/svg/Region.h"

namespace art {

struct ShadingOptions {
    double depth = 1;     // A factor on the width of the shade.
    double lineWidth = 0; // The width of the outline, half of which covers the shape.
};

// Returns the band along the edges of a connected shape that face away from the light.
[[nodiscard]] Region shadeOf(const Region& shape, const ShadingOptions& options);

struct Highlight {
    Path path; // It is empty if the shape has no room for a highlight.
    double width = 0;
};

// Returns a short stroke that follows a connected shape's edge where it faces the light.
[[nodiscard]] Highlight highlightOf(const Region& shape, const ShadingOptions& options);

// Guess the tones of a colour that is not in the palette: shades lean towards violet, lights towards cream.
[[nodiscard]] Color shadeTone(Color color);
[[nodiscard]] Color lightTone(Color color);

} // namespace art

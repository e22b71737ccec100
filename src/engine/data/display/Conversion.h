#pragma once
#include "engine/engineNamespace.h"
#include "platform/base/geometry.h"
#include "platform/data/numbers.h"
#include "platform/paint/color.h"

#include <optional>

namespace platform {
class Container;
}

namespace engine {

// Options for rasterising a display object and placing the result.
struct Conversion {
    double scale = notGiven;              // Pixels per unit. Each function has its own default.
    std::optional<Rectangle> bounds = {}; // Defaults to the object's bounds.
    bool transparent = true;
    Color fill = 0;                 // The background, as ARGB.
    bool swap = true;               // Whether the bitmap replaces the object.
    Container* container = nullptr; // Without `swap`, the bitmap is added here; by default to the original's parent.
};

struct Tiles {
    unsigned width, height;
    unsigned overlap = 0;
};

} // namespace engine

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

// How a display object becomes a bitmap, and where that goes.
struct Conversion {
    double scale = notGiven;              // pixels for a unit; without one, what the call prefers
    std::optional<Rectangle> bounds = {}; // else the display's own
    bool transparent = true;
    Color fill = 0;                 // with alpha
    bool swap = true;               // it takes the display's place,
    Container* container = nullptr; // else it is added here, if anywhere
};

struct Tiles {
    unsigned width, height;
    unsigned overlap = 0;
};

} // namespace engine

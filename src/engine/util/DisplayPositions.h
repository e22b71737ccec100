#pragma once
#include "engine/engineNamespace.h"
#include "platform/base/geometry.h"

#include <optional>
#include <string_view>

// The names of a rectangle's nine anchor points.
namespace engine::DisplayPositions {

constexpr std::string_view TOP_LEFT = "topLeft", TOP_CENTER = "topCenter", TOP_RIGHT = "topRight",
                           LEFT_CENTER = "leftCenter", CENTER = "center", RIGHT_CENTER = "rightCenter",
                           BOTTOM_LEFT = "bottomLeft", BOTTOM_CENTER = "bottomCenter", BOTTOM_RIGHT = "bottomRight";

// Returns the anchor as fractions of the size (0, 0.5 or 1), or nothing for an unknown name.
inline std::optional<Point> find(std::string_view name) {
    constexpr std::string_view names[] = {TOP_LEFT,     TOP_CENTER,  TOP_RIGHT,     LEFT_CENTER, CENTER,
                                          RIGHT_CENTER, BOTTOM_LEFT, BOTTOM_CENTER, BOTTOM_RIGHT};
    for (int i = 0; i < 9; ++i)
        if (names[i] == name) return Point{i % 3 / 2.0, i / 3 / 2.0};
    return {};
}

} // namespace engine::DisplayPositions

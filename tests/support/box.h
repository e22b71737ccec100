/*
 * Builds coloured rectangles to test with; the overload without a position puts the top left
 * corner at (0, 0) and keeps the default red.
 */
#pragma once
#include "platform/display/Container.h"

// A filled rectangle.
inline platform::Ref<platform::Container> box(platform::Rectangle r, platform::Color color = 0xFF0000) {
    auto object = platform::make<platform::Container>();
    object->drawing().beginFill(color).rectangle(r.x, r.y, r.width, r.height).endFill();
    return object;
}
inline platform::Ref<platform::Container> box(double width, double height) { return box({0, 0, width, height}); }

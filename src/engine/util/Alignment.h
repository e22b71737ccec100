#pragma once
// Spaces out one numeric property over a list of objects, such as the "x" of some spatials:
//
//     Alignment::align(choices, "x", Alignment::CENTER, viewportWidth / 2, 300);

#include "engine/engineNamespace.h"
#include "platform/base/Object.h"

#include <string_view>

namespace engine::Alignment {

enum Mode { LEFT, CENTER, RIGHT, JUSTIFY };

// For LEFT, CENTER and RIGHT, `a` is the position of the first, middle or last object and `b` is the spacing. For
// JUSTIFY, they are the positions of the first and the last; a single object goes halfway between them.
void alignAtIndex(Object*, std::string_view property, Mode, double a, double b, int index, int count);

template <class List> void align(const List& objects, std::string_view property, Mode mode, double a, double b) {
    int index = 0;
    for (auto& object : objects) alignAtIndex(object, property, mode, a, b, index++, static_cast<int>(objects.size()));
}

} // namespace engine::Alignment

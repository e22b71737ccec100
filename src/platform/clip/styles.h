#pragma once
#include "platform/clip/Bits.h"
#include "platform/paint/Art.h"

#include <vector>

namespace platform {

class ClipLibrary;

// The fills and lines that edges refer to by number.
struct ShapeStyles {
    std::vector<Fill> fills;
    std::vector<Stroke> lines;
};
ShapeStyles readStyles(Bits&, int version, ClipLibrary&);

// Of a morph: all that it begins with and all that it ends with, in the same order.
struct MorphStyles {
    ShapeStyles start, end;
    ShapeStyles at(double ratio) const;
};
MorphStyles readMorphStyles(Bits&, int version, ClipLibrary&);

} // namespace platform

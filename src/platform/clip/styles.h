#pragma once
#include "platform/clip/BitReader.h"
#include "platform/paint/Art.h"

#include <vector>

namespace platform {

class ClipLibrary;

// The fill and line styles that edges refer to by index.
struct ShapeStyles {
    std::vector<Fill> fills;
    std::vector<Stroke> lines;
};
ShapeStyles readStyles(BitReader&, int version, ClipLibrary&);

// The start and end styles of a morph, in matching order.
struct MorphStyles {
    ShapeStyles start, end;
    ShapeStyles at(double ratio) const;
};
MorphStyles readMorphStyles(BitReader&, int version, ClipLibrary&);

} // namespace platform

#pragma once
#include "platform/clip/ClipDefinition.h"

namespace platform {

class Bits;
class ClipLibrary;

// Parses the body of a shape tag. `version` is that of the tag, from 1 to 4.
SharedArt readShape(Bits, int version, ClipLibrary&);
MorphDefinition readMorph(Bits, int version, ClipLibrary&);
Path readGlyph(Bits, ClipLibrary&);

// Estimates the heap memory of a shape, in bytes.
size_t memoryOf(const Art&);

} // namespace platform

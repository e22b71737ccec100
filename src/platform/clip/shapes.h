#pragma once
#include "platform/clip/ClipDefinition.h"

namespace platform {

class BitReader;
class ClipLibrary;

// Parses the body of a shape tag. `version` is that of the tag, from 1 to 4.
SharedArt readShape(BitReader, int version, ClipLibrary&);
MorphDefinition readMorph(BitReader, int version, ClipLibrary&);
Path readGlyph(BitReader, ClipLibrary&);

// Estimates the heap memory of a shape, in bytes.
size_t memoryOf(const Art&);

} // namespace platform

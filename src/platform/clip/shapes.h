#pragma once
#include "platform/clip/ClipDefinition.h"

namespace platform {

class Bits;
class ClipLibrary;

// `version` counts the kinds of shape, from 1 to 4: later ones can tell more.
SharedArt readShape(Bits, int version, ClipLibrary&);
MorphDefinition readMorph(Bits, int version, ClipLibrary&);
Path readGlyph(Bits, ClipLibrary&);

size_t memoryOf(const Art&);

} // namespace platform

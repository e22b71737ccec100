#pragma once
#include "platform/clip/ClipDefinition.h"

namespace platform {

class BitReader;
class ClipLibrary;

// Converts static text into the shapes of its glyphs.
SharedArt readStaticText(BitReader body, bool withAlpha, ClipLibrary&);
// Parses a dynamic or editable text field.
TextDefinition readEditText(BitReader body, ClipLibrary&);

} // namespace platform

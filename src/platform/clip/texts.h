#pragma once
#include "platform/clip/ClipDefinition.h"

namespace platform {

class Bits;
class ClipLibrary;

// Converts static text into the shapes of its glyphs.
SharedArt readStaticText(Bits body, bool withAlpha, ClipLibrary&);
// Parses a dynamic or editable text field.
TextDefinition readEditText(Bits body, ClipLibrary&);

} // namespace platform

#pragma once
#include "platform/clip/ClipDefinition.h"

namespace platform {

class Bits;
class ClipLibrary;

SharedArt readStaticText(Bits, bool alpha, ClipLibrary&);
TextDefinition readEditText(Bits, ClipLibrary&);

} // namespace platform

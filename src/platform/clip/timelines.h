#pragma once
#include "platform/clip/ClipDefinition.h"

namespace platform {

class Bits;
class ClipLibrary;

TimelineDefinition readTimeline(Bits tags, ClipLibrary&);
TimelineDefinition readButton(Bits, bool second, int id, ClipLibrary&); // `second`: the second kind, which tells more

} // namespace platform

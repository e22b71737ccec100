#pragma once
#include "platform/clip/ClipDefinition.h"

namespace platform {

class Bits;
class ClipLibrary;

// Replays the place and remove tags of a file or sprite into a display list for each frame.
TimelineDefinition readTimeline(Bits tags, ClipLibrary&);
// Parses a button as a timeline of four frames. Version 2 of the tag adds colours, filters and blend modes.
TimelineDefinition readButton(Bits, bool version2, int id, ClipLibrary&);

} // namespace platform

#pragma once
#include "platform/clip/ClipDefinition.h"

namespace platform {

class BitReader;
class ClipLibrary;

// Replays the place and remove tags of a file or sprite into a display list for each frame.
TimelineDefinition readTimeline(BitReader tags, ClipLibrary&);
// Parses a button as a timeline of four frames. Version 2 of the tag adds colours, filters and blend modes.
TimelineDefinition readButton(BitReader, bool version2, int id, ClipLibrary&);

} // namespace platform

#pragma once
#include "contentFiles.h"

namespace check {

// The first child of that name that a clip shows in any of its frames. Blanks in names don't count.
const platform::Placement* childNamed(const platform::TimelineDefinition&, std::string_view name);

// Commands in frame labels lead somewhere, and what lookups.md wants is there.
void examineClips(Content&);

} // namespace check

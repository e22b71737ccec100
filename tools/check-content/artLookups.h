#pragma once
#include "contentFiles.h"

namespace check {

// Returns the first child of that name in any frame. White space in names is ignored.
const platform::Placement* childNamed(const platform::TimelineDefinition&, std::string_view name);

// Checks that the commands in frame labels have targets, and that the clips hold what the code looks up.
void examineClips(Content&);

} // namespace check

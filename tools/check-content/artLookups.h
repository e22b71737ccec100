#pragma once
#include "contentFiles.h"

namespace check {

// Returns the first child of that name in any frame. White space in names is ignored.
const platform::Placement* childNamed(const platform::TimelineDefinition&, std::string_view name);

bool hasLabel(const platform::TimelineDefinition& clip, std::string_view label);

// Checks that the commands in frame labels have targets.
void examineClips(Content&);

} // namespace check

#pragma once
#include "check-content/contentFiles.h"

namespace check {

// Checks that an island's story hangs together: every event that something waits for is raised somewhere, every item
// can be got, and every scene can be reached from the first. The declarations must have been read.
void examineStory(Content& content, const std::string& island);

} // namespace check

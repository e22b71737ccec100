#pragma once
#include "rules.h"

namespace check {

// Of the data files that the game reads. A new one is a new entry.
extern const std::vector<Format> formats;

} // namespace check

#pragma once
#include <cstdint>

namespace platform {

double randomUnit();            // Returns a uniform random seed in [0, 1).
void seedRandom(uint64_t seed); // Makes the sequence reproducible, for tests and scripts.

} // namespace platform

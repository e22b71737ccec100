#pragma once
#include <cstdint>

namespace platform {

double chance();                  // a real in [0, 1), different at every start
void seedChance(uint64_t number); // the same reals every time: for tests

} // namespace platform

#pragma once
#include <cstdint>

int64_t allocations(); // of this thread since its start

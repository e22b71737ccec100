#define DOCTEST_CONFIG_IMPLEMENT_WITH_MAIN
#include <doctest/doctest.h>

#include <cstdlib>

// Tests play into nothing, unless a device is named.
[[maybe_unused]] static const int silent = setenv("SDL_AUDIODRIVER", "dummy", 0);

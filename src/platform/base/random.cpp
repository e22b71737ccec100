/*
 * Scales the top 53 bits of a shared generator's output, which a double holds exactly, into [0,
 * 1).
 */
#include "platform/base/random.h"

#include <random>

namespace platform {

namespace {
std::mt19937_64& generator() {
    static std::mt19937_64 engine{std::random_device{}()};
    return engine;
}
} // namespace

double randomUnit() { return static_cast<double>(generator()() >> 11) * 0x1p-53; }
void seedRandom(uint64_t seed) { generator().seed(seed); }

} // namespace platform

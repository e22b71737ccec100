/*
 * Draws reals from one shared generator, keeping 53 random bits so that the result stays below 1.
 */
#include "platform/base/chance.h"

#include <random>

namespace platform {

namespace {
std::mt19937_64& source() {
    static std::mt19937_64 generator{std::random_device{}()};
    return generator;
}
} // namespace

double chance() { return static_cast<double>(source()() >> 11) * 0x1p-53; }
void seedChance(uint64_t seed) { source().seed(seed); }

} // namespace platform

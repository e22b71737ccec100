#include "platform/base/chance.h"

#include <random>

namespace platform {

namespace {
std::mt19937_64& source() {
    static std::mt19937_64 numbers{std::random_device{}()};
    return numbers;
}
} // namespace

double chance() { return static_cast<double>(source()() >> 11) * 0x1p-53; }
void seedChance(uint64_t number) { source().seed(number); }

} // namespace platform

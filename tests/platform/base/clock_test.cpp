#include "platform/base/Clock.h"

#include "platform/base/random.h"

#include <doctest/doctest.h>
#include <set>

using namespace platform;

TEST_CASE("a held clock moves by steps only, and goes on from there") {
    const int64_t date = Clock::sinceEpoch();
    Clock::hold();
    const int64_t start = Clock::milliseconds();
    Clock::setDate(1'000'000);
    Clock::step(5000);
    CHECK(Clock::milliseconds() == start + 5000);
    CHECK(Clock::sinceEpoch() == 1'005'000);
    Clock::release();
    CHECK(Clock::milliseconds() >= start + 5000);
    Clock::step(5000);
    CHECK(Clock::milliseconds() >= start + 10'000);
    Clock::setDate(date);
}

TEST_CASE("a seed repeats the random numbers, and each element of a list gets its turn") {
    std::set<int> taken;
    seedRandom(7);
    const double first = randomUnit();
    for (int i = 0; i < 100; ++i) taken.insert(oneOf({1, 2, 3}));
    CHECK(taken.size() == 3);
    seedRandom(7);
    CHECK(randomUnit() == first);
}

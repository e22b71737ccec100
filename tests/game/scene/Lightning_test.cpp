/*
 * Strikes a short bolt repeatedly and a long one once, judging each by the lines in its drawing
 * and by its bounds.
 */
#include "game/scene/Lightning.h"

#include "platform/base/random.h"

#include <doctest/doctest.h>

#include <cmath>

using namespace platform;

namespace {
size_t strokes(game::Lightning& bolt) {
    size_t count = 0;
    for (const Figure& figure : bolt.drawing().art()->figures)
        for (const Path::Step step : figure.path.steps) count += step == Path::Line;
    return count;
}
} // namespace

TEST_CASE("a bolt branches more the longer it is, and each strike replaces the one before") {
    // A fixed seed makes the random branches repeatable.
    seedRandom(3);
    const Ref<game::Lightning> bolt = make<game::Lightning>(Point{0, 0}, Point{20, 0}, 2);
    // Two lines after each strike show that drawings do not pile up.
    for (int number = 0; number < 3; ++number) {
        bolt->strike();
        CHECK(strokes(*bolt) == 2);
    }
    // The next strike has to use the moved end point.
    bolt->B = {300, 0};
    bolt->strike();
    CHECK(strokes(*bolt) > 60);
    const Rectangle area = bolt->localBounds().box();
    CHECK(area.contains({1, 0}));
    CHECK(area.contains({299, 0}));
}

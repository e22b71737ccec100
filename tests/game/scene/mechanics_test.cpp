/*
 * Tries ready-made scene mechanics (a lift, a pulsing trap, a following animal, scattered papers)
 * on a full level with an avatar. Each test writes its art as SVG text, enters the level, wraps
 * the clips as things and hands them to the mechanic, then plays time and looks at positions,
 * components and visibility.
 */
#include "game/scene/mechanics.h"

#include "engine/components/Display.h"
#include "game/components/hit/hits.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "support/avatarLevel.h"

using namespace game;

namespace {

const std::string walkingDog = "<g id='dog' transform='translate(560 580)' data-frames='8' data-labels='1: stand, 5: walk'>"
                               "<rect x='-20' y='-20' width='40' height='20'/></g>";

Thing clipIn(const AvatarLevel& level, std::string_view name) {
    return clip(level.scene(), level.scene()->hitContainer(), name);
}

// The box lies above its origin, so y is its lower edge: spot("ledge", 700, 330) covers 680 to 720
// across and 310 to 330 down.
std::string spot(const std::string& id, int x, int y) {
    return "<g id='" + id + "' transform='translate(" + std::to_string(x) + " " + std::to_string(y) +
           ")'><rect x='-20' y='-20' width='40' height='20'/></g>";
}

} // namespace

TEST_CASE("a lift takes the player up, where he falls onto the floor, and down again") {
    AvatarLevel level;
    level.enter(spot("up0", 700, 560) + spot("down0", 700, 260) + spot("ledge", 700, 330));
    const Thing ledge = clipIn(level, "ledge");
    ledge.solid();
    lift(clipIn(level, "up0"), clipIn(level, "down0"));
    approach(clipIn(level, "up0"));
    // Passing 330 may happen in mid-air, so the test then waits for him to stand and looks at the
    // height again: a ledge that did not hold would let him drop below it.
    REQUIRE(level.within(8, [&] { return level.position().y < 330; }));
    REQUIRE(level.within(5, [&] { return level.state() == "stand"; }));
    CHECK(level.position().y < 330);
    approach(clipIn(level, "down0"));
    REQUIRE(level.within(8, [&] { return level.position().y > 550; }));
    CHECK(level.within(5, [&] { return level.state() == "stand"; }));
}

TEST_CASE("a trap is on and off in turn, with its pictures") {
    AvatarLevel level;
    level.enter(spot("laser", 1200, 560) + spot("beam", 1200, 500));
    const Thing laser = clipIn(level, "laser"), beam = clipIn(level, "beam");
    laser->add<hit::Hazard>();
    pulse(laser, {beam}, 2, 1, 0.5);
    std::vector<double> lengths{0};
    // Measures phases in steps of 0.05 s. A change of state opens a new entry, which then receives
    // the current step. The loop ends as the fifth entry opens, so the four before it are
    // complete.
    for (bool on = true; lengths.size() < 5; lengths.back() += 0.05) {
        level.play(0.05);
        REQUIRE(laser->has<hit::Hazard>() == beam->get<Display>()->visible);
        if (laser->has<hit::Hazard>() != on) lengths.push_back(0), on = !on;
    }
    // The trap starts on for 0.5 s, then is off for 1, on for 2 and off for 1. The margin of 0.11
    // allows for about two sampling steps.
    const double expected[] = {0.5, 1, 2, 1};
    for (int phase = 0; phase < 4; ++phase) CHECK(std::abs(lengths[phase] - expected[phase]) < 0.11);
}

TEST_CASE("an animal walks after the player, and stands when it is near") {
    AvatarLevel level;
    level.enter(walkingDog);
    const Thing dog = clipIn(level, "dog");
    walker(dog, level.player());
    level.player().put({1200, AvatarLevel::ground});
    level.play(0.5);
    CHECK(dog.x() > 600);
    level.play(6);
    CHECK(dog.x() > 1000);
    CHECK(dog.x() < 1200);
    CHECK(dog.y() == doctest::Approx(600).epsilon(0.05));
    const double rest = dog.x();
    level.play(1);
    CHECK(dog.x() == doctest::Approx(rest).epsilon(0.01));
}

TEST_CASE("papers fly up from somebody, and are hidden and back in their places afterwards") {
    AvatarLevel level;
    level.enter(spot("page", 900, 560));
    const std::vector<Thing> pages = copies(clipIn(level, "page"), 3);
    REQUIRE(pages.size() == 3);
    // Read before scattering, which moves the pages over to the player and has to bring them back
    // to exactly this x.
    const double home = pages[2].x();
    const Done gone = scatter(pages, level.player(), {.above = 300});
    level.play(0.2);
    CHECK(pages[1]->get<Display>()->visible);
    CHECK(std::abs(pages[1].x() - 500) < 100);
    REQUIRE(level.ends(gone));
    CHECK_FALSE(pages[1]->get<Display>()->visible);
    CHECK(pages[2].x() == home);
}

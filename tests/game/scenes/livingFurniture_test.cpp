/*
 * Rides a stool along a path of two points at 20, 60 and 144 frames a second, measuring the steps
 * and the whole time, so that movement tied to the number of frames instead of to time would show.
 */
#include "game/scenes/space/myHouse/livingFurniture.h"

#include "game/scene/staging.h"
#include "support/avatarLevel.h"

using namespace game;

TEST_CASE("furniture carries its rider along its path, smoothly and equally fast at every frame rate") {
    double slowest = 0, fastest = 100;
    for (const double rate : {20, 60, 144}) {
        CAPTURE(rate);
        AvatarLevel level(AvatarLevel::TOUCH, rate);
        level.enter("<rect id='stool' transform='translate(700 540)' x='-40' width='80' height='60'/>"
                    "<rect id='ledge' transform='translate(1300 500)' x='-200' width='400' height='10'/>");
        level.scene()->clip("ledge").solid();
        const Thing stool = level.scene()->clip("stool");
        space::enliven(level.scene(), stool, {.range = 0, .path = {{1000, 540}, {1250, 440}}});
        rideOn(level.player(), stool, {0, -38});
        const Done arrived = space::followPath(stool);

        double time = 0, last = stool.x();
        for (; !arrived.isOver() && time < 15; time += level.frameTime) {
            level.step();
            const double step = stool.x() - last;
            last = stool.x();
            // Away from the start at 700 and the corner at 1000 the speed is an even 200 a second:
            // 10 a frame at 20 frames, about 3.3 at 60.
            if (last > 750 && last < 950) CHECK(step == doctest::Approx(200 / rate).epsilon(0.15));
            CHECK(level.position().x == doctest::Approx(last).epsilon(0.02));
        }
        REQUIRE(arrived.isOver());
        CHECK(stool.y() < 460);
        slowest = std::max(slowest, time), fastest = std::min(fastest, time);
    }
    CHECK(slowest - fastest < 0.3);
}

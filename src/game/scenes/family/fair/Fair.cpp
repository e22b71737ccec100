/*
 * Sets the fair up from what is stored and leaves the rest to events and coroutines. paint()
 * stores PAINTING_BY_COLOR, and rideBalloon() gives up the token and stores FOUND_NEIL. On each
 * load these two decide whether the picture is coloured, whether Gloria holds a balloon and where
 * a player with a token stands.
 */
#include "game/scenes/family/fair/Fair.h"

#include "engine/util/Utils.h"
#include "game/dialog/TalkingEntityUtils.h"
#include "game/scene/asking.h"
#include "game/scenes/family/fair/PaintByColor.h"
#include "game/scenes/family/fair/balloons.h"
#include "platform/display/Container.h"

#include <fmt/core.h>

namespace game::family {

namespace {
// Y shrinks towards the top, so the ride lasts while the player's y is at least 450.
constexpr double stringIsCutAt = 450;
} // namespace

void Fair::loaded() {
    setUpBalloons();
    clip("painting").stop(stored(PAINTING_BY_COLOR) ? "color" : "blank");
    keepInSight(clip("painting"));
    FamilyScene::loaded();
    setupAnimalCard("panda", POLLY_THE_PANDA);
    for (const char* ride : {"horses", "bear", "slider"}) clip(ride).play();
    turnBigWheel();
    clip("fg").toFront();
    // This comes before the task below, so that it cannot take away the balloon of a ride which
    // that task starts.
    removeBalloon();

    on("open_painting", &Fair::paint);
    on("gotItem_baloon", &Fair::gloriaLetsGo);

    // Gloria holds a balloon from the time Neil is found until the player owns one himself.
    if (stored(FOUND_NEIL)) {
        if (!has(BALLOON)) balloons::give(character("gloria"));
    } else if (has(BALLOON_TOKEN)) {
        player().put(character("painter")); // A ride that was broken off starts again from the foot of the tower.
    }
    task("gotItem_token", FOUND_NEIL, &Fair::rideBalloon);
}

void Fair::setUpBalloons() {
    // There are as many colours as balloons, so no two balloons look alike, and each load deals
    // them out anew.
    const auto colors =
        Utils::shuffleArray<Color>({0xFFBF3C, 0xF13636, 0x5FCDE0, 0x8367D3, 0x73CA39, 0xE97E3F, 0xFFFFFF, 0xFF6666});
    for (int number = 1; number <= std::ssize(colors); ++number)
        balloons::tie(clip(fmt::format("balloon{}", number)), clip(fmt::format("end{}", number)), colors[number - 1]);
}

// Its cabins hang straight while it turns.
Story Fair::turnBigWheel() {
    // 0.2 degrees every thirtieth of a second make about 6 degrees per second, or one turn a
    // minute.
    constexpr double degreesPerStep = 0.2, step = 1. / 30;
    const Thing wheel = clip("bigWheel");
    // The loop has no other end than the wheel's removal.
    while (wheel) {
        wheel.setRotation(wheel.rotation() + degreesPerStep);
        for (int cabin = 1; cabin <= 8; ++cabin)
            if (const auto art = wheel.art()->child<DisplayObject>(fmt::format("cabin{}", cabin)))
                art->setRotation(-wheel.rotation());
        await(wait(step));
    }
}

void Fair::gloriaLetsGo() {
    if (stored(FOUND_NEIL)) balloons::takeFrom(character("gloria"));
}

Story Fair::paint() {
    const auto picture = open<PaintByColor>();
    const Done removed = awaited(picture->removed);
    // Whoever closes the popup early completes only `removed`. `complete` tells the two cases
    // apart, since it is set before `won` completes.
    await(any(picture->won, removed));
    if (!picture->complete) co_return;
    clip("painting").stop("color");
    // Stored at the win and not at the closing, so the picture counts even if the player leaves
    // while the popup is still open.
    store(PAINTING_BY_COLOR);
    await(removed);

    const auto locked = lockControls(); // The player must stay below the tower until the balloon takes over.
    await(Done::nextFrame());
    await(character("painter").sayCurrent());
}

Story Fair::rideBalloon() {
    ScopedLock locked = lockControls();
    await(cardsLanded());

    const Character rider = player();
    await(rider.walkTo(character("painter"), {.dropThrough = true})); // The tower is above him.
    balloons::give(rider);
    rider.toFront();
    sound("effects/balloon_rise.mp3");
    // The speed has to be set anew in each frame, hence a loop and not a single push.
    while (rider.y() >= stringIsCutAt) {
        balloons::lift(rider);
        await(Done::nextFrame());
    }

    clip("fg").toFront();
    // Gravity must come back before the player loses his balloon, or he would go on floating.
    balloons::letFall(rider);
    // Neil counts as found before the token goes, so at no moment is the player without both.
    store(FOUND_NEIL);
    take(BALLOON_TOKEN);
    removeBalloon();
    sound("effects/balloon_pop_01.mp3");
    balloons::give(character("gloria"));
    await(wait(0.7));
    const Character neil = character("neil");
    const Done talk = neil.say("found");
    // Waits for the end of one line only. `talk` is in the race too, so that the controls come
    // back even if the talk ends first.
    await(any(neil.lineEnds(), talk));
    locked.release(); // Then he sends the player down to Gloria.
    await(talk);
    if (!TalkingEntityUtils::somebodySpeaks(*this)) await(sendOn(neil)); // Else the player is already with Gloria.
}

void Fair::gotStar(const Thing& star) {
    constexpr double inView = 400; // He is on top of the tower.
    const Character neil = character("neil");
    // With Neil at y 300, he comments on a star won at y 650, 350 away, but not at y 700. The base
    // gets the star in both cases.
    if (neil && std::abs(neil.y() - player().y()) < inView) neil.say("completed");
    FamilyScene::gotStar(star);
}

void Fair::finishedActivity(const ActivityResult& result) {
    if (result.passed) celebrate();
}

} // namespace game::family

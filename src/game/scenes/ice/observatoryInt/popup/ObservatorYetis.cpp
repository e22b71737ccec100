/*
 * Shows five yetis who each repeat one pastime in a story without an end. build() lets the base
 * set up the view, and bringIn() then loads the characters, points the view at the chosen one,
 * starts all five stories and opens the popup.
 */
#include "game/scenes/ice/observatoryInt/popup/ObservatorYetis.h"

#include "game/group/CharacterGroup.h"

namespace game::ice {

ObservatorYetis::ObservatorYetis(int yeti)
    : LookAroundPopup(
          {.art = "scenes/ice/observatoryInt/popup/observatory_yetis", .size = {1800, 650}, .axis = Panorama::BOTH}),
      yeti_(yeti) {
    files = {"npcs.xml"};
    // bringIn() opens the popup itself, when the characters are in place.
    autoOpen = false;
}

void ObservatorYetis::build() {
    LookAroundPopup::build();
    bringIn();
}

Story ObservatorYetis::bringIn() {
    const auto cast = make<CharacterGroup>();
    cast->addToolTips = false;
    await(cast->setupGroup(*this, content->child<Container>("vector.chars"), {.npcXml = getData("npcs.xml")}));
    const Character watched = character("char" + std::to_string(yeti_));
    pointAt({watched.x(), watched.y()});
    // None of these is awaited: they loop for ever, and open() would not be reached.
    throwStones(character("char1"));
    playBall(character("char2"));
    kickStone(character("char3"));
    repeat(character("char4"), Anim::Pickaxe, 0);
    repeat(character("char5"), Anim::SledgeHammer, 1);
    open();
}

Story ObservatorYetis::throwStones(Character yeti) {
    const Thing stone = clip("vector.rock1");
    while (true) {
        yeti.animate(Anim::Throw);
        for (int half = 0; half < 2; ++half) { // The stone slides into the lake, and comes back.
            // Started before the stone moves, so each half takes at least 2 seconds, however short
            // its animation is.
            const Done rest = wait(2);
            stone.play();
            await(stone.reaches("ending"));
            stone.stop();
            await(rest);
        }
    }
}

Story ObservatorYetis::playBall(Character yeti) {
    constexpr double flight = 0.47, height = 188;
    const Thing ball = clip("vector.ball");
    // The height at which the ball starts is where it has to come back to.
    const double hand = ball.y();
    ball.hide();
    while (true) {
        yeti.animate(Anim::Tossup);
        await(yeti.reaches("trigger"));
        ball.show();
        // The ball in his hand and the flying clip take turns, so that only one is seen at a time.
        // It rises 188 in 0.47 seconds, slowing down, and falls just as long, getting faster.
        yeti.wear("item", "empty");
        await(ball.move(flight, {.y = hand - height, .ease = Ease::QuadOut}));
        await(ball.move(flight, {.y = hand, .ease = Ease::QuadIn}));
        ball.hide();
        yeti.wear("item", "basketball");
        await(wait(1));
    }
}

Story ObservatorYetis::kickStone(Character yeti) {
    constexpr double speed = 200;
    const Thing stone = clip("vector.rock2"), left = clip("vector.point1"), right = clip("vector.point2");
    for (bool toLeft = true;; toLeft = !toLeft) {
        const Thing& goal = toLeft ? left : right;
        stone.play(toLeft ? "kick1" : "kick2");
        yeti.face(goal);
        yeti.animate(Anim::Walk);
        // The time follows from the distance, so his pace is the same wherever he starts: 300 to
        // go take 300 / 200 = 1.5 seconds. On arrival the stone stops, and he turns to the other
        // point.
        await(yeti.move(std::abs(goal.x() - yeti.x()) / speed, {.x = goal.x(), .ease = Ease::Linear}));
        stone.stop();
    }
}

// The rest comes after the whole animation; with 0 the next one follows without a pause.
Story ObservatorYetis::repeat(Character yeti, Anim animation, double rest) {
    while (true) {
        await(yeti.animate(animation));
        await(wait(rest));
    }
}

} // namespace game::ice

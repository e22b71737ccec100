/*
 * Shows one of four moving scenes at a time in a popup that is fitted to the screen and masked.
 * build places the content and starts bringIn, which loads the characters, puts them into their
 * scenes and then opens the popup. Two endless stories run beside it: swim moves the swimmer to
 * and fro, and lookAround waits for the arrows.
 */
#include "game/scenes/film/beach/stunts/Stunts.h"

#include "engine/ShellApi.h"
#include "engine/components/Spatial.h"
#include "game/group/CharacterGroup.h"
#include "game/scene/staging.h"
#include "game/util/SkinUtils.h"

#include <fmt/core.h>

namespace game::film {

namespace {
constexpr Point drawnSize{640, 480};
constexpr int people = 4;
} // namespace

Stunts::Stunts() : Popup({.art = "scenes/film/beach/stunts/stunts", .darken = 1, .closeButton = true}) {
    files = {"npcs.xml"};
    // bringIn opens the popup itself, once everybody is in place.
    autoOpen = false;
}

void Stunts::build() {
    const Point screenSize = shellApi->viewport();
    const double scale = std::min(screenSize.x / drawnSize.x, screenSize.y / drawnSize.y);
    content->setScale(scale);
    content->setPosition((screenSize - drawnSize * scale) * 0.5);
    maskWith(clip("games"), clip("mask"));
    bringIn();
}

Story Stunts::bringIn() {
    const auto cast = make<CharacterGroup>();
    cast->addToolTips = false;
    await(cast->setupGroup(*this, content, {.npcXml = getData("npcs.xml")}));
    const Character rider = character("lester"), swimmer = character("phylis");
    const Thing games = clip("games");
    placeInside(rider, games, "game1.char");
    SkinUtils::hideSkinParts(rider, {"leg2", "foot2"}); // They are behind the horse.
    rider.animate(Anim::Ride);
    placeInside(swimmer, games, "game2.char");
    // Not awaited, because swim has no end and the lines below would not be reached.
    swim(swimmer);
    placeInside(character("angie"), games, "game3.board.b1.b2.char");
    placeInside(character("dan"), games, "game4.sailBoat.s1.s2.s3.char");
    lookAround();
    open();
}

Story Stunts::lookAround() {
    constexpr double seconds = 0.75, horizon = 2200;
    const Thing games = clip("games"), left = button("arr_l"), right = button("arr_r");
    // A random first scene: 0.6 gives 4 * 0.6 = 2.4, cut to 2, which is the clip "game3".
    for (int shown = static_cast<int>(people * randomUnit());;) {
        // Shifting the strip by the scene's own x brings that scene to the origin.
        games.put({-content->child<Container>(fmt::format("games.game{}", shown + 1))->x(), 0});
        const Race arrow = any(left.clicked(), right.clicked());
        await(arrow);
        const bool toRight = arrow.winner() == 1;
        // Wraps at both ends: right from 3 gives 4 % 4 = 0, left from 0 gives 3 % 4 = 3. Adding
        // people - 1 instead of subtracting 1 avoids a negative remainder.
        shown = (shown + (toRight ? 1 : people - 1)) % people;
        // The view flies past the horizon, which lies at the origin.
        games.put({toRight ? 0 : -horizon, 0});
        // To the right the strip slides from 0 to -2200, to the left from -2200 to 0. Then the
        // loop begins again and puts it at the chosen scene.
        await(games.move(seconds, {.x = toRight ? -horizon : 0, .ease = Ease::Linear}));
    }
}

Story Stunts::swim(Character swimmer) {
    constexpr double shore = 85, speed = 100; // She always stays in view.
    swimmer.animate(Anim::Swim);
    for (Facing ahead = Facing::Right;; ahead = ahead == Facing::Right ? Facing::Left : Facing::Right) {
        const double goal = ahead == Facing::Right ? shore : -shore;
        // Turns her by changing the sign of her scale and keeping its size: it is negative on the
        // way right, positive on the way left.
        await(
            swimmer.move(0.5, {.scaleX = std::copysign(swimmer->get<Spatial>()->scaleX, -goal), .ease = Ease::Linear}));
        // Time is distance divided by speed, so her pace stays the same: the full way from -85 to
        // 85 takes 170 / 100 = 1.7 seconds.
        await(swimmer.move(std::abs(goal - swimmer.x()) / speed, {.x = goal, .ease = Ease::Linear}));
    }
}

} // namespace game::film

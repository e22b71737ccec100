#include "game/scenes/space/foodBeamAway/FoodBeamAway.h"

#include "game/scene/asking.h"
#include "game/scene/taskSteps.h"

#include <fmt/core.h>

namespace game::space {

namespace {

constexpr int orders = 4;
constexpr char MADE_SANDWICH[] = "made_sandwich";
constexpr Point besideMachine{1500, 900};

} // namespace

void FoodBeamAway::loaded() {
    SpaceScene::loaded();
    for (const char* fan : {"fans.fan1", "fans.fan2", "fans.fan3", "fan1", "fan2", "fan3", "fan4"})
        clip(std::string(fan) + ".prop").play();
    setUpMachine();
    if (stored(foiled(DARK_GREEN_TRICKSTER))) hideFoods();

    setUpTrickster(DARK_GREEN_TRICKSTER, {.left = 200, .right = 2500, .hides = true});
    reportOn(FOOD);
    foilTricksterWith(DOUGHNUTS_AND_COFFEE);
    on("make_samiches", &FoodBeamAway::makeSandwiches);
    if (stepsDone(*this, MADE_SANDWICH) > 0 && !stored(foiled(DARK_GREEN_TRICKSTER)))
        character("ben").setCurrent("red_button"); // He doesn't ask for all four again.
    remindIndoors("ben", "got_silver_star_8");
}

Story FoodBeamAway::makeSandwiches() {
    if (stored(foiled(DARK_GREEN_TRICKSTER))) co_return;
    const Character ben = character("ben");
    const auto cooking = lockAvatar() + blockApproaches(); // Also until Ben has given his thanks.
    returnFoods();
    await(player().walkTo(besideMachine, {.face = Facing::Left}));
    useMachine(true);
    constexpr int fatalMistake = 3;
    int question = stepsDone(*this, MADE_SANDWICH), mistakes = 0;
    Done thanks;
    while (question < orders && mistakes < fatalMistake) {
        await(askUntil(fillSandwich(), ben, fmt::format("q{}", question)));
        hush();
        called_.clear(); // Foods that are tapped while he comments on a mistake come first in the next sandwich.
        const bool right = isRight(question);
        const Done closed = closeSandwich(right);
        if (right && question + 1 == orders) {
            // Doughnuts and coffee, which foil the trickster, are the player's while the machine still closes.
            thanks = reward(ben, "thanks", praise(closed));
            ++question;
        } else if (right) store(MADE_SANDWICH + std::to_string(question + 1));
        await(closed);
        if (question == orders || (!right && ++mistakes == fatalMistake)) break;
        const Race verdict = judge(ben.say(right ? "right" : "wrong"));
        await(verdict);
        if (verdict.winner() != 0) continue;
        ++question;
        called_.clear(); // Nobody knew yet what Ben would order.
    }
    useMachine(false);
    if (question == orders) {
        hideFoods();
        await(thanks);
    } else {
        forgetSteps(*this, MADE_SANDWICH);
        ben.say("again"); // Whoever talks to him at once is heard.
        returnFoods();
    }
}

Story FoodBeamAway::praise(Done closed) {
    await(closed);
    await(judge(character("ben").say("right")));
}

} // namespace game::space

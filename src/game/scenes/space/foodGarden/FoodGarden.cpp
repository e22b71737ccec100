/*
 * Runs a quiz on a machine: the player picks a plant, types an amount and presses start. The
 * buttons only change plant_ and display_, and growFood() reads both through isAnswer() when start
 * is clicked. Each question asks for the plant of the same position, and three mistakes end the
 * round. Questions answered are not stored, so every round begins with the first. The eyes in the
 * hedge run beside this in endless stories of their own.
 */
#include "game/scenes/space/foodGarden/FoodGarden.h"

#include "game/components/ui/Button.h"
#include "game/scene/afterwards.h"
#include "game/scene/asking.h"
#include "game/scene/reminding.h"
#include "game/scene/stars.h"
#include "game/scene/tapping.h"
#include "game/util/TextUtils.h"

#include <fmt/core.h>

namespace game::space {

namespace {

// How many Fran wants of each plant, in the order in which she asks.
constexpr int amounts[] = {40, 7, 49, 10, 2, 21, 17, 8};
// Once this is stored, the closed board no longer leads to Fran.
constexpr char GOT_STAR[] = "got_gold_star_8";
constexpr Point boardView{1200, 450};

double nextGlance() { return 2 + 2 * randomUnit(); } // In seconds.

} // namespace

void FoodGarden::loaded() {
    SpaceScene::loaded();
    // Comes before the task is offered, because growFood() waits for start_, which is made here.
    setUpBoard();
    for (const char* eye : {"eye1", "eye2", "eye3", "eye4", "eye5", "hiddenEye.eye"}) {
        lookAround(eye);
        blink(eye);
    }
    character("fran").stayAwake();
    on("grow_food", &FoodGarden::growFood);
    remind(*this, "fran");
}

Story FoodGarden::growFood() {
    constexpr int fatalMistake = 3;
    const Character fran = character("fran");
    int question = 0, mistakes = 0;
    {
        // Held for this block only, so the player is free again when Fran thanks him or offers
        // another try.
        const auto playing = lockAvatar() + blockApproaches() + lockCamera(boardView);
        useBoard(true);
        await(any(silence(*this, fran), start_.clicked())); // She explains it, and he may try it meanwhile.
        // Throws away what he typed while trying the machine, so that it doesn't count for the
        // first question.
        clearBoard();
        while (question < std::ssize(amounts) && mistakes < fatalMistake) {
            await(askUntil(start_.clicked(), fran, fmt::format("q{}", question)));
            hush();
            const bool right = isAnswer(question);
            sound(right ? "effects/ping01.mp3" : "effects/buzzer_02.mp3");
            // The third mistake skips the line "wrong", since "again" follows after the loop.
            if (!right && ++mistakes == fatalMistake) break;
            // The star shines when Fran gives thanks.
            if (right && question + 1 == std::ssize(amounts)) winStar(*this, true, 8);
            // A right answer stays on the board until the plant has grown and Fran has spoken. A
            // wrong one has nothing to wait for but her words.
            const Done growth = right ? Done(grow()) : Done::already();
            if (!right) clearBoard(); // Whoever knows better at once may type while she speaks.
            const Race verdict = judge(fran.say(right ? "right" : "wrong"));
            await(all(growth, verdict));
            // Repeats the question unless the first entry of the verdict wins.
            if (verdict.winner() != 0) continue;
            ++question;
            clearBoard();
        }
        useBoard(false);
    }
    if (mistakes < fatalMistake) {
        fran.say("thanks");
        co_return;
    }
    fran.say("again");
    prepareToAnimate(Anim::Grief);
}

// --- The machine

void FoodGarden::setUpBoard() {
    display_ = TextUtils::refreshText(field("foodGame.num"), "CreativeBlock BB");
    // The number is only for show and must not take taps.
    display_->setPointerEnabled(false);
    for (int plant = 1; plant <= std::ssize(amounts); ++plant) {
        clip(fmt::format("foodGame.plant{}", plant)).stop(0);
        // Plant 1 is at index 0 of plantButtons_, which choosePlant() relies on.
        plantButtons_.push_back(button(fmt::format("foodGame.btn{}", plant), &FoodGarden::choosePlant, plant));
        keepInSight(plantButtons_.back());
    }
    for (int digit = 0; digit < 10; ++digit) button(fmt::format("foodGame.b{}", digit), &FoodGarden::typeDigit, digit);
    button("foodGame.btnErase", &FoodGarden::erase);
    // Has no handler, as growFood() awaits its clicks itself.
    start_ = button("foodGame.btnStart");
    clip("foodGame").leadsTo(character("fran"));
    useBoard(false);
}

// Either the whole board takes taps or the buttons inside it do. It is cleared both ways, so
// nothing typed is carried over.
void FoodGarden::useBoard(bool on) {
    clearBoard();
    setTappable(clip("foodGame"), !on && !stored(GOT_STAR));
    setTappableInside(clip("foodGame"), on);
}

void FoodGarden::clearBoard() {
    erase();
    plant_ = 0;
    for (const Thing& plant : plantButtons_) {
        // The chosen button was made inactive by choosePlant() and has to be woken up again.
        plant->get<Button>()->active = true;
        plant->get<Button>()->setState(Button::UP);
    }
}

void FoodGarden::choosePlant(Entity& /*button*/, int plant) {
    // Clearing lights off the old plant but also empties the display, so the number is kept and
    // put back. Amount and plant can thus be given in either order.
    const std::string number = display_->text();
    clearBoard();
    display_->setText(number);
    plant_ = plant;
    const Thing& chosen = plantButtons_[plant - 1];
    chosen->get<Button>()->active = false; // It stays lit.
    chosen.stop(Button::OVER);
}

void FoodGarden::typeDigit(Entity& /*button*/, int digit) {
    display_->setText(display_->text() + std::to_string(digit));
}

void FoodGarden::erase() { display_->setText(""); }

bool FoodGarden::isAnswer(int question) const {
    const std::string typed = display_->text();
    // Leading zeros don't matter: "007" has 2 of them and counts as "7". If nothing or only zeros
    // were typed, the search finds no place, the size is taken instead, and the empty rest equals
    // no amount.
    const size_t zeros = std::min(typed.find_first_not_of('0'), typed.size());
    return plant_ == question + 1 && typed.substr(zeros) == std::to_string(amounts[question]);
}

Story FoodGarden::grow() {
    const Thing plant = clip(fmt::format("foodGame.plant{}", plant_));
    clip("foodGame.lightRays").play();
    await(plant.play());
    // Back to the first frame, so that it can grow again in another round.
    plant.stop(0);
}

// --- The eyes

Story FoodGarden::lookAround(std::string eye) {
    const Thing pupil = clip(eye + ".pupil");
    while (true) {
        // The pause is at least two seconds, so a turn is over before the next begins.
        pupil.move(0.5, {.rotation = 360 * randomUnit()});
        await(wait(nextGlance()));
    }
}

// Has its own random pauses, so lids and pupils don't move in step.
Story FoodGarden::blink(std::string eye) {
    const Thing lid = clip(eye + ".lid");
    while (true) {
        lid.play(oneOf({"blink1", "blink2"}));
        await(wait(nextGlance()));
    }
}

} // namespace game::space

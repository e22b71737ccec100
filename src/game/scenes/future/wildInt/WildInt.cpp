#include "game/scenes/future/wildInt/WildInt.h"

#include "game/scene/afterwards.h"
#include "game/scene/asking.h"
#include "game/scene/reminding.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"

namespace game::future {

namespace {

constexpr char GOT_GORILLA_MASK[] = "gotItem_gorilla_mask";
const std::string ANIMALS[] = {"elephant", "giraffe", "cheetah", "snake"};
constexpr Point exit{920, 605}, showView{520, 465}; // Lisa, all buttons and all children.

} // namespace

void WildInt::loaded() {
    FutureScene::loaded();
    lisa_ = character(LISA);
    for (const std::string& animal : ANIMALS) {
        buttons_.push_back(clip(animal + "Btn"));
        buttons_.back().setAlpha(0);
        buttons_.back().hide();
    }
    on("animal_quiz", &WildInt::quiz);
    task(ANSWERED_ANIMALS, GOT_GORILLA_MASK, &WildInt::giveMask);
    if (stored(GOT_GORILLA_MASK)) remove(lisa_); // She waits outside.
    remindOfMuseum(LISA);
    remind(*this, "childA");
}

// Lisa's greeting starts it. Her questions bring the buttons, and the first child's shout tells how it goes on.
Story WildInt::quiz() {
    constexpr int fatalMistake = 3; // Over all questions.
    const Thing video = clip("video");
    ScopedLock held = lockAvatar() + blockApproaches() + lockCamera(showView);
    await(lisa_.lineEnds());
    int mistakes = 0;
    for (size_t question = 0; question < std::size(ANIMALS);) {
        event(ANIMALS[question] + "_answer").then(this, &WildInt::showButtons, true);
        const Race answer = anyTapped(buttons_); // Who knows the animal needn't hear Lisa out.
        await(askUntil(answer, lisa_, ANIMALS[question] + "1"));
        video.stop(ANIMALS[answer.winner()]);
        showButtons(false);
        const bool right = answer.winner() == int(question);
        if (!right && ++mistakes == fatalMistake) {
            video.stop("none");
            held.release(); // Whoever talks to her at once is heard.
            lisa_.say("wrong");
            co_return;
        }
        const Done again = event("answered_wrong");
        await(shout(right ? ANIMALS[question] + "_correct" : "wrong"));
        if (!again.isOver()) ++question;
    }
}

Story WildInt::showButtons(bool show) {
    std::vector<Done> fades;
    for (const Thing& button : buttons_) {
        if (show) button.show();
        else setTappable(button, false);
        fades.push_back(button.move(0.75, {.alpha = show ? 1.0 : 0.0}));
    }
    await(all(fades));
    for (const Thing& button : buttons_) {
        if (show) setTappable(button);
        else button.hide();
        removeHint(button); // The hand must not point at a wrong answer.
    }
}

Story WildInt::shout(std::string line) {
    std::vector<Done> words;
    for (const char* child : {"childA", "childB", "childC", "childD"}) words.push_back(character(child).say(line));
    await(all(words));
}

Story WildInt::giveMask() {
    {
        const auto locked = lockControls();
        await(silence(*this)); // The children still shout.
        await(sayInView(lisa_, "completed"));
        await(give(GORILLA_MASK));
    }
    await(walkOff(lisa_, exit, {.speed = 250}));
}

} // namespace game::future

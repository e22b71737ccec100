#include "game/scenes/family/myHouseExt/MyHouseQuiz.h"

#include "platform/display/TextField.h"

namespace game::family {

namespace {
constexpr std::array truths{false, true, true, false, true, true, false, false, true, false};
constexpr int fatalMistake = 3;
} // namespace

MyHouseQuiz::MyHouseQuiz() : RoredorPopup("scenes/family/shared/popups/myHouseQuiz/myHouseQuiz") {
    addSpeaker({"rita", {250, 250}});
}

void MyHouseQuiz::build() {
    button("btn_true", &MyHouseQuiz::answer, true);
    button("btn_false", &MyHouseQuiz::answer, false);
    showStatement();
}

void MyHouseQuiz::showStatement() {
    field("question.tf")->setText(mainSpeaker().lineText("tf" + std::to_string(question_ + 1)));
    clip("progress").stop(question_);
}

Story MyHouseQuiz::answer(bool isTrue) {
    if (mainSpeaker().isSpeaking() || complete || mistakes_ == fatalMistake) co_return;
    if (isTrue != truths[question_]) {
        mainSpeaker().say(WRONG);
        if (++mistakes_ < fatalMistake) co_return;
        await(wait(2));
        close();
        co_return;
    }
    sound("effects/ping01.mp3");
    complete = ++question_ == std::ssize(truths);
    if (complete) close();
    else showStatement();
}

} // namespace game::family

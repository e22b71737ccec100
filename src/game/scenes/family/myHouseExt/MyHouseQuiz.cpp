/*
 * Asks ten true-or-false questions in a fixed order and closes itself after the last right answer
 * or the third mistake. The caller reads the outcome from complete.
 */
#include "game/scenes/family/myHouseExt/MyHouseQuiz.h"

#include "game/scene/tapping.h"
#include "platform/display/TextField.h"

namespace game::family {

namespace {
// The entry at index 0 answers the line "tf1".
constexpr std::array truths{false, true, true, false, true, true, false, false, true, false};
constexpr int fatalMistake = 3;
} // namespace

MyHouseQuiz::MyHouseQuiz() : RoredorPopup("scenes/family/shared/popups/myHouseQuiz/myHouseQuiz") {
    resolution = {960, 640};
    addSpeaker({"rita", {182, 236}});
}

Story MyHouseQuiz::play() {
    const std::vector<Thing> buttons{button("btn_true"), button("btn_false")};
    int mistakes = 0;
    // No increment here: a wrong answer leaves the same question standing.
    for (int question = 0; question < std::ssize(truths);) {
        field("question.tf")->setText(mainSpeaker().lineText("tf" + std::to_string(question + 1)));
        clip("progress").stop(question);
        const Race answer = anyTapped(buttons);
        await(answer);
        // Index 0 in buttons is "btn_true", so their order matters. For the first statement, which
        // is false, "btn_false" wins with index 1, and false == false counts as right.
        if (truths[question] == (answer.winner() == 0)) {
            sound("effects/ping01.mp3");
            ++question;
        } else {
            await(mainSpeaker().say(WRONG)); // Until then, no answer counts.
            if (++mistakes == fatalMistake) break;
        }
    }
    // Mistakes add up over the whole quiz, so two still pass.
    complete = mistakes < fatalMistake;
    close();
}

} // namespace game::family

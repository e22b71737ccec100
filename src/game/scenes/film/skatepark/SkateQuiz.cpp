/*
 * Runs a quiz as a popup: play() reads the questions from a file in the player's language and puts
 * them one by one, each in a race between answer() and the clock. The answers add to the score,
 * and the popup closes after the last question or as soon as the clock wins. The opener reads
 * score and complete once the popup is removed.
 */
#include "game/scenes/film/skatepark/SkateQuiz.h"

#include "engine/ShellApi.h"
#include "game/activity/QuestionsData.h"
#include "game/scene/tapping.h"
#include "platform/display/TextField.h"

#include <fmt/core.h>

namespace game::film {

namespace {
constexpr size_t questionCount = 7, answerCount = 3;
constexpr int points = 100;
} // namespace

SkateQuiz::SkateQuiz() : Popup({.art = "scenes/film/skatepark/skateQuiz"}) { pauseParent = false; }

void SkateQuiz::init(Container* parent) {
    questionsFile_ = "quiz/" + shellApi->preferredLanguage() + "/skateboard.xml";
    files = {questionsFile_};
    Popup::init(parent);
}

void SkateQuiz::preparePopup() {
    Popup::preparePopup();
    // The smaller ratio wins, so that the quiz fits both ways: in a view of 960 by 640, content of
    // 1200 by 400 gives 0.8 and 1.6, and is scaled by 0.8.
    const Point view = shellApi->viewport();
    const double scale = std::min(view.x / content->width(), view.y / content->height());
    content->setPosition({view.x / 2, view.y}); // Its origin is the middle of its lower edge.
    content->setScale(scale);
    container->addAt(groupContainer, 0); // The HUD stays in front of it.
}

void SkateQuiz::build() {
    for (const char* comment : {"right_txt", "notright_txt"}) clip(comment).stop();
    // The clips count from 1, but buttons_ from 0: answer1Text is choice 0 for isCorrectAnswer().
    for (size_t number = 1; number <= answerCount; ++number)
        buttons_.push_back(clip(fmt::format("answer{}Text", number)));
    play();
}

Story SkateQuiz::play() {
    const std::vector<QuestionData> questions = QuestionsData(getData(questionsFile_), "title").questions;
    // This also guards the index below, which runs up to questionCount - 1.
    if (questions.size() < questionCount) { // The story goes on without them.
        complete = true;
        close();
        co_return;
    }
    const Thing clock = clip("clock_mc");
    bool inTime = true;
    for (size_t number = 0; inTime && number < questionCount; ++number) {
        speak(fmt::format("film/skatepark/question{}.mp3", number + 1));
        clock.play("start");
        const Story answered = answer(questions[number]);
        const Race end = any(answered, clock.reaches("outOfTime"));
        await(end);
        // The winner is 0 for the answer, which is named first in the race, and 1 for the clock.
        inTime = end.winner() == 0;
    }
    // Five right answers make 500 points and beat the 450; four make 400 and do not.
    complete = inTime && score > record;
    close();
}

Story SkateQuiz::answer(QuestionData question) {
    field("question")->setText(question.text);
    for (size_t index = 0; index < answerCount; ++index)
        field(buttons_[index].name() + ".title_txt")->setText(question.answers.at(index));
    const Race choice = anyTapped(buttons_);
    await(choice);
    const bool right = question.isCorrectAnswer(choice.winner());
    sound(right ? "effects/activity_right.mp3" : "effects/activity_wrong.mp3");
    const Thing comment = clip(right ? "right_txt" : "notright_txt");
    for (int index = 0; index < std::ssize(buttons_); ++index) // The right one stands out.
        if (!question.isCorrectAnswer(index)) buttons_[index].setAlpha(0.3);
    await(comment.play());
    comment.stop(0);
    for (const Thing& button : buttons_) button.setAlpha(1);
    if (right) score += points;
}

} // namespace game::film

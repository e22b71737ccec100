/*
 * Asks the questions in random order and scores each one. The story in startActivity() draws a
 * question, ask() shows it and starts the clock, and the story then sleeps on `answered_`. A tap
 * and the end of the time both go through answer(), which closes the question, stores the choice
 * in `chosen_` and wakes the story for points and feedback.
 */
#include "game/activity/quizgame/Quizgame.h"

#include "game/data/animation/Anim.h"
#include "game/group/CharacterGroup.h"
#include "platform/display/Clip.h"
#include "platform/display/Stage.h"
#include "platform/display/TextField.h"

namespace game {

Quizgame::Quizgame(Container* container, const std::string& lessonPrefix, const std::string& lessonSuffix)
    : Activity(kind, container, lessonPrefix, lessonSuffix) {
    timerProperty = "questionTimer";
    passingScore = 0;
}

void Quizgame::parse(const Xml& set) {
    Activity::parse(set);
    questions_ = readQuestions(set);
    // These are copies, because startActivity() takes the questions out of `questions_` one by
    // one.
    assetData.assign(questions_.begin(), questions_.end());
}

void Quizgame::setupActivity() {
    fitBoard({640, 480});
    clockText = field("timer.time");
    questionText_ = FittedText(field("question.text"));
    for (int i = 0; i < maxAnswers; ++i) {
        const std::string name = "answer" + std::to_string(i);
        answers_.push_back({button(name, &Quizgame::answerClicked, i), clip(name + ".correct"), clip(name + ".wrong"),
                            FittedText(field(name + ".text"))});
    }

    const auto characters = make<CharacterGroup>();
    characters->setupGroup(*this, layer("playerContainer"));
    avatar_ = createAvatar(*characters, {510, 400}, 0.5);
}

Story Quizgame::startActivity() {
    await(avatar_.loaded());
    avatar_.face(Facing::Left);
    // The story keeps its own copy of the question, since answer() has emptied `question_` by the
    // time the choice is judged.
    while (const std::optional<QuestionData> question = takeRandom(questions_)) {
        ask(*question);
        await(answered_);
        const bool isRight = question->isCorrectAnswer(chosen_);
        if (!isRight && chosen_ != noAnswer) // Whoever was wrong sees what is right.
            for (int i = 0; i < std::ssize(answers_); ++i)
                if (question->isCorrectAnswer(i)) answers_[i].correct.play("show");
        addPoints(isRight); // It counts even if the game is closed during the feedback.
        await(showFeedback(isRight));
        field("podium.score")->setText(std::to_string(score().raw));
    }
    endActivity();
}

void Quizgame::ask(const QuestionData& question) {
    question_ = question;
    // The Done of the previous question is already finished, and waiting for it again would skip
    // this question.
    answered_ = Done();
    questionText_.show(question.text);
    for (size_t i = 0; i < answers_.size(); ++i) {
        // A question with two answers hides the third button; of more than three answers, only the
        // first three are shown.
        answers_[i].button.show(i < question.answers.size());
        if (i < question.answers.size()) answers_[i].text.show(question.answers[i]);
    }
    // The previous picture would mislead, so a question without one shows the board's question mark.
    const Ref<Container> picture = layer("imageContainer");
    picture->removeAll();
    showPicture(question, *picture);
    layer("noPicture")->setVisible(picture->numChildren() == 0);
    startClock();
}

// Whoever goes on tapping at one place has not read the next question.
void Quizgame::answerClicked(Entity&, int index) {
    if (!screen->stage()->press().repeats()) answer(index);
}

void Quizgame::answer(int index) {
    // Only the first of a tap and the end of the time counts. Whatever comes later finds
    // `question_` empty and changes nothing.
    if (!question_ || isOver()) return;
    question_.reset();
    stopClock();
    // This has to be set before `answered_` finishes, because the story reads it as soon as it
    // goes on.
    chosen_ = index;
    answered_.finish();
}

Done Quizgame::showFeedback(bool isRight) {
    effect(isRight ? "right" : "wrong");
    avatar_.animate(isRight ? Anim::Proud : Anim::Grief);
    if (chosen_ != noAnswer) {
        const AnswerButton& chosen = answers_[static_cast<size_t>(chosen_)];
        return (isRight ? chosen.correct : chosen.wrong).play("show");
    }
    // Nobody chose in time, so every button plays its cross, and the result completes with the
    // last of them.
    std::vector<Done> crosses;
    for (const AnswerButton& each : answers_) crosses.push_back(each.wrong.play("show"));
    return all(std::move(crosses));
}

} // namespace game

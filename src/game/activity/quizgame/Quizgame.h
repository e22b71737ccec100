#pragma once
#include "game/activity/Activity.h"
#include "game/activity/FittedText.h"

namespace game {

// The Quiz: multiple-choice questions on a game-show stage, each with a countdown of its own.
class Quizgame : public Activity {
public:
    static constexpr char kind[] = "quizgame";
    explicit Quizgame(Container* container = nullptr, const std::string& lessonPrefix = "",
                      const std::string& lessonSuffix = "");

    // The question that waits for an answer; empty while feedback is shown.
    const std::optional<QuestionData>& questionData() const { return question_; }

private:
    struct AnswerButton {
        Thing button, correct, wrong;
        FittedText text;
    };
    static constexpr int maxAnswers = 3, noAnswer = -1;

    void parse(const Xml& set) override;
    void setupActivity() override;
    Story startActivity() override;
    void timeUp() override { answer(noAnswer); }
    void ask(const QuestionData& question);
    void answerClicked(Entity&, int index);
    void answer(int index);
    Done showFeedback(bool isRight);

    std::vector<QuestionData> questions_; // Those still to be asked.
    std::optional<QuestionData> question_;
    std::vector<AnswerButton> answers_;
    FittedText questionText_;
    Character avatar_;
    Done answered_;
    int chosen_ = noAnswer;
};

} // namespace game

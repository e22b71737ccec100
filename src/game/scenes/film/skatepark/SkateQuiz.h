#pragma once
#include "game/activity/QuestionData.h"
#include "game/ui/popup/Popup.h"

namespace game::film {

// Seven questions against the clock, at the lower edge of the screen. The ride goes on above them.
class SkateQuiz : public Popup {
public:
    SkateQuiz();
    void init(Container* parent = nullptr) override;

    static constexpr int record = 450; // Zarava's.
    int score = 0;
    bool complete = false; // All questions have been answered, and the record is broken.

private:
    void preparePopup() override;
    void build() override;
    void artIsMissing() override { complete = true; }

    Story play();
    Story answer(QuestionData question);

    std::string questionsFile_;
    std::vector<Thing> buttons_;
};

} // namespace game::film

#pragma once
#include "game/activity/QuestionData.h"
#include "game/ui/popup/RoredorPopup.h"

namespace game::future {

// The panel outside the station. Natalie names two colors, the player joins them with a wire, and answers a question.
// Three mistakes are too many.
class ControlPanel : public RoredorPopup {
public:
    ControlPanel();

private:
    void build() override;
    void closing() override { play_.cancel(); }
    void setUpHand();
    Story play();
    Story answer(QuestionData question);
    Story madeAMistake();

    void pickUp();
    void letGo();
    int connectorAtHand() const; // Returns -1 where there is none.
    std::string request() const { return "q" + std::to_string(turn_ + 1); }

    Character natalie_;
    Thing hand_; // Follows the pointer.
    Thing wire_; // Hangs on the hand.
    std::vector<Thing> connectors_;
    std::vector<std::string> colors_; // Of each connector; none once it has been used.
    int turn_ = 0, start_ = -1, mistakes_ = 0;
    bool joining_ = false;
    Done joined_;
    Story play_;
};

} // namespace game::future

#pragma once
#include "game/ui/popup/RoredorPopup.h"

namespace game::family {

// Ten statements about a picture of the house, each true or false. The third mistake ends the quiz.
class MyHouseQuiz : public RoredorPopup {
public:
    MyHouseQuiz();

private:
    void build() override;
    void showStatement();
    Story answer(bool isTrue);

    int question_ = 0, mistakes_ = 0;
};

} // namespace game::family

#pragma once
#include "game/ui/popup/RoredorPopup.h"

namespace game::family {

// Ten statements about a picture of the house, each true or false. The third mistake ends the quiz.
class MyHouseQuiz : public RoredorPopup {
public:
    MyHouseQuiz();

private:
    void build() override { play(); }
    Story play();
};

} // namespace game::family

#pragma once

#include "game/ui/popup/RoredorPopup.h"

namespace game::family {

// The park through a pair of binoculars. The guard asks three questions about it, each until it is answered right. An
// answer announces "correct" or "wrong".
class Binoculars : public RoredorPopup {
public:
    Binoculars();

private:
    void build() override;
    void shuffleView();
    Story quiz();
    void showAnswers(int question);
};

} // namespace game::family

#pragma once

#include "game/ui/popup/RoredorPopup.h"

namespace game::family {

// The park through a pair of binoculars. The guard asks three questions about it, each until it is answered right. An
// answer announces "correct" or "wrong".
class Binoculars : public RoredorPopup {
public:
    Binoculars();

    const Done won; // Completes with the last right answer. The view closes when the guard has commented on it.

private:
    void build() override;
    void shuffleView();
    Story quiz();
    void showAnswers(int question);
};

} // namespace game::family

#pragma once
#include "game/ui/popup/OneShotPopup.h"

namespace game::future {

// Wendy's compass. It shows what lies in which direction, and closes when the player has found the sea.
class Compass : public OneShotPopup {
public:
    Compass();

private:
    void build() override { play(); }
    Story play();
};

} // namespace game::future

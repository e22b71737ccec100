#pragma once
#include "game/ui/popup/Popup.h"

namespace game::family {

// The slides that show how to play.
class HelpFamily : public Popup {
public:
    HelpFamily();

private:
    void build() override;
    void turn(int step);

    int slide_ = 0;
};

} // namespace game::family

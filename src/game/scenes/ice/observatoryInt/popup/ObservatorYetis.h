#pragma once
#include "game/scene/Character.h"
#include "game/ui/popup/LookAroundPopup.h"

namespace game::ice {

// The valley, seen through binoculars, which first point at one of the yetis. Five of them pass the time.
class ObservatorYetis : public LookAroundPopup {
public:
    explicit ObservatorYetis(int yeti); // Counts from 1.

private:
    void build() override;
    Story bringIn();

    // What they do, until the popup closes.
    Story throwStones(Character yeti);
    Story playBall(Character yeti);
    Story kickStone(Character yeti);
    Story repeat(Character yeti, Anim animation, double rest);

    int yeti_;
};

} // namespace game::ice

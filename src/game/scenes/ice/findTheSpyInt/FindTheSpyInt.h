#pragma once
#include "game/scenes/ice/shared/SpyScene.h"

namespace game::ice {

// The café of Sally Snow, who is the spy. Whoever can prove it gets an ice cream, so as not to tell anybody.
class FindTheSpyInt : public SpyScene {
public:
    void loaded() override;

private:
    void closedPda(const PDA& pda) override;
    void letPlayerChoose();
    Story confess();
    Story leaveInTears();
};

} // namespace game::ice

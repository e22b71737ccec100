#pragma once
#include "game/scenes/ice/IceScene.h"

namespace game::ice {

// The observatory. Stella asks what each of the yetis in the valley is doing, and the player looks through her
// binoculars to find out.
class ObservatoryInt : public IceScene {
public:
    void loaded() override;

private:
    Story lookUnasked();
    Story look();
    Story askNext();
    void offerPresents();
    void removeBounce();

    size_t yeti_ = 0;       // The one whom Stella asks about,
    bool hasAsked_ = false; // and whether she has.
};

} // namespace game::ice

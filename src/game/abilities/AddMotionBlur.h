#pragma once
#include "game/abilities/SpecialAbility.h"

namespace game {

// Leaves a trail of fading copies behind the holder. Parameters: lifeTime, blursPerSecond, quality, color.
class AddMotionBlur : public SpecialAbility {
public:
    void activate() override;
    void deactivate() override;
};

} // namespace game

#pragma once
#include "game/abilities/SpecialAbility.h"

namespace platform {
class Clip;
}

namespace game {

// Gives the holder a balloon on a string, which may slow its fall and burst at a tap. Deactivating it ends the ability
// for good. Parameters: file, gravityDampening, stringColor, stringThickness, directional, offsetX, offsetY, knotX,
// knotY, rate, clickable.
class AddBalloon : public SpecialAbility {
public:
    void init() override;
    void activate() override;
    void deactivate() override;
    void update(double time) override;

private:
    void createBalloon(const Content& file);
    void animate(Clip& art);
    void burst();

    double fallGravity_ = notGiven;
    Weak<Entity> balloon_;
};

} // namespace game

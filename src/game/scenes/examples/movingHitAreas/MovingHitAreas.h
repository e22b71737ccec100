#pragma once
#include "game/scenes/examples/ExampleScene.h"

namespace game::examples {

// Shows moving hits that are steered while they run.
// Tap the water to stop or start it, the upper platform to send it back, and the cart to drive or brake it.
class MovingHitAreas : public ExampleScene {
public:
    MovingHitAreas() { showHits = true; }
    void loaded() override;

protected:
    void addCollisions(AudioGroup* audioGroup) override;

private:
    void toggleLiquid(Entity& liquid);
    void sendBack(Entity& platform);
    void driveOrBrake(Entity& cart);
};

} // namespace game::examples

#pragma once
#include "game/scenes/future/FutureScene.h"

namespace game::future {

// The food court. Each of six guests says what he would like, and the player carries the dishes to them. Then Dee asks
// him upstairs.
class FoodInt : public FutureScene {
public:
    void loaded() override;

private:
    Story serveGuests();
    void startServing() { serving_ = true; }
    void pickUp(const Thing& dish);
    void serve(int guest); // His dish stands before him.
    Story offer(int guest);

    Thing carried_;        // The dish in the player's hand.
    bool serving_ = false; // Dee has told what to do.
    int served_ = 0;
    Done everybodyServed_;
};

} // namespace game::future

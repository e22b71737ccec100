#pragma once
#include "game/scenes/tropical/TropicalScene.h"

namespace game::tropical {

// The hideout inside the weather station. Lasers, angry balls and three blocks that only open for a password stand
// between the player and the police chief, who knows about the lift to the weather machine.
class WeatherInt : public TropicalScene {
public:
    void loaded() override;

private:
    void setUpBlock(int number);
    Story unlock(int number);
    void raiseAlarm();

    Story flickerLasers();
    Story push(int number);
    Story carry(Thing cloud);

    void openLift();
    Story freeChief();
    Story rideUp();

    bool liftIsOpen_ = false;
};

} // namespace game::tropical

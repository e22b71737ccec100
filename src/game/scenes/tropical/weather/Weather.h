#pragma once
#include "game/scenes/tropical/TropicalScene.h"

namespace game::tropical {

// The top of the weather station. Bob-a-Job calls five weathers, and the player answers by jumping onto the machine's
// buttons. Whoever wins with both levers on stops the machine for good.
class Weather : public TropicalScene {
public:
    void load() override;
    void loaded() override;

private:
    Story arrive();
    void flip(int lever);

    Story playGame();
    bool stopsMachine() const; // Whether a won game stops it: then it is the last one.
    Story landOnButton();
    Story jumpOnto(std::string weather);
    void raise(const std::string& weather);
    Story sink(std::string weather);
    Story lose();
    void sendBack(); // To the hideout, where a new game begins.

    Story stopMachine();
    Story strikeBob();
    Story unlockElevator();
    Story arrestBob();

    std::vector<std::string> weathers_{"snowy", "rainy", "cloudy", "windy"}; // In the order in which they are called.
    std::string chosen_;                                                     // The weather of the button pressed last.
    bool switch1On_ = false, switch2On_ = false;
};

} // namespace game::tropical

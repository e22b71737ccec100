#pragma once
#include "game/scenes/examples/ExampleScene.h"

namespace game {
class TimedEvent;
}

namespace game::examples {

// Compares a system with a fixed timestep to one that runs once per frame.
// Lower the frame rate and launch boxes, with fixed steps on and off. Both settings outlast the scene.
class FixedTimestepDemo : public ExampleScene {
public:
    void loaded() override;

private:
    Story toggleFixedSteps();
    void cycleFrameRate();
    void toggleErraticRate();
    void chooseErraticRate();
    void setFrameRate(int rate);
    void resetCounters();

    void launchBox();
    Story launchManyBoxes();
    Story createBox(Ref<Clip> box);

    Ref<Group> boxes_;
    Ref<TimedEvent> erraticTimer_;
    size_t rateIndex_ = 0;
};

} // namespace game::examples

#pragma once
#include "game/scenes/examples/ExampleScene.h"

namespace game::examples {

// Shows clips that run as timelines: one wired by hand, the others converted, at 16, 32 and 64 frames a second.
// Compare how fast the balls bounce.
class TimelineAnimation : public ExampleScene {
public:
    void loaded() override;

private:
    void convertByHand(Clip& clip);
};

} // namespace game::examples

#pragma once
#include "game/gameNamespace.h"
#include "vessa/Component.h"

namespace game {

// Makes an entity's Timeline run at 32 frames per second. A Timeline without a master does not run.
class TimelineMaster : public Component {};

// Makes an entity's Timeline run at its own frame rate.
class TimelineMasterVariable : public Component {
public:
    explicit TimelineMasterVariable(int frameRate = 32) : frameRate(frameRate) {}
    int frameRate;
    // Carries the remainder of a frame's time over. Without this the achieved rate is a little lower.
    bool precise = false;

    double timePerFrame() const { return 1. / frameRate; }
    double timeAccumulator = 0; // Seconds not yet consumed by a frame.
};

} // namespace game

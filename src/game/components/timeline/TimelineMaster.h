#pragma once
#include "game/gameNamespace.h"
#include "vessa/Component.h"

namespace game {

// A Timeline runs only with one of these.

// At 32 frames a second.
class TimelineMaster : public Component {};

// At a rate of its own.
class TimelineMasterVariable : public Component {
public:
    explicit TimelineMasterVariable(int frameRate = 32) : frameRate(frameRate) {}
    int frameRate;
    bool precise = false; // keeps the time beyond the last whole frame; else the rate achieved is a little lower

    double timePerFrame() const { return 1. / frameRate; }
    double timeAccumulator = 0; // seconds not yet spent
};

} // namespace game

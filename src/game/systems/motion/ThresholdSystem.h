/*
 * Declares two systems that test a property against a limit, one for Spatial and one for Motion.
 * They differ in when they run as well as in what they read.
 */
#pragma once
#include "game/components/motion/Threshold.h"
#include "vessa/ListIteratingSystem.h"

namespace game {

struct ThresholdNode : Node {
    Slot<Spatial> spatial;
    Slot<Threshold> threshold;
};
struct MotionThresholdNode : Node {
    Slot<Motion> motion;
    Slot<MotionThreshold> motionThreshold;
};

// Both threshold systems also check sleeping entities.
class ThresholdSystem : public ListIteratingSystem<ThresholdNode> {
public:
    ThresholdSystem() : ListIteratingSystem(SystemPriorities::update) {}

private:
    void updateNode(ThresholdNode&, double time) override;
};

class MotionThresholdSystem : public ListIteratingSystem<MotionThresholdNode> {
public:
    // Motion is tested on the fixed motion timestep, not once per frame, so that a frame with
    // several steps does not hide a value passed in between.
    MotionThresholdSystem() : ListIteratingSystem(SystemPriorities::moveComplete, FixedTimestep::motion) {}

private:
    void updateNode(MotionThresholdNode&, double time) override;
};

} // namespace game

/*
 * Names the components that make an entity a slider, and has it updated at the movement priority
 * with the motion timestep.
 */
#pragma once
#include "engine/components/Edge.h"
#include "engine/components/Motion.h"
#include "engine/components/Spatial.h"
#include "game/components/motion/Draggable.h"
#include "game/components/ui/Ratio.h"
#include "game/components/ui/Slider.h"
#include "vessa/GameSystem.h"

namespace game {

struct SliderNode : Node {
    Slot<Slider> slider;
    Slot<Ratio> ratio;
    Slot<Spatial> spatial;
    Slot<Draggable> draggable;
    Slot<MotionBounds> bounds;
    // Without an edge the knob counts as a point, so its position can reach both ends of the
    // track.
    Maybe<Edge> edge;
};

class SliderSystem : public GameSystem<SliderNode> {
public:
    SliderSystem() : GameSystem(SystemPriorities::move, FixedTimestep::motion) {}

private:
    void updateNode(SliderNode& node, double time) override;
};

} // namespace game

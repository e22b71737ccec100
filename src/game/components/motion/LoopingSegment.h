#pragma once
#include "engine/components/Display.h"
#include "engine/components/Sleep.h"
#include "game/components/motion/Looper.h"
#include "game/components/motion/MotionWrap.h"
#include "vessa/Node.h"

namespace game {

// One arrangement of the obstacles in a looping segment, as parallel lists.
class SegmentPattern : public Component {
public:
    std::vector<Ref<Spatial>> obstacleSpatials;
    std::vector<Point> obstaclePlacements;
    std::vector<Ref<Sleep>> obstacleSleeps;
    std::vector<Ref<Display>> obstacleDisplays;
    std::vector<Ref<Looper>> obstacleLoopers;
};

// Groups wrapping layers and looping obstacles into a repeating segment, for the scene that scrolls them.
class LoopingSegment : public Component {
public:
    double patternNumber = 0;
    Ref<SegmentPattern> staticHitPattern;
    std::vector<Ref<SegmentPattern>> obstaclePattern;
    // Segments form a ring, so these links do not own.
    std::vector<Weak<MotionWrap>> nextWrap;
    std::vector<Weak<Sleep>> nextSleep;
    std::vector<Weak<LoopingSegment>> nextSegment;
    std::vector<Weak<Spatial>> nextSpatial;
    std::vector<Weak<Motion>> nextMotion;
};

struct MotionWrapNode : Node {
    Slot<Motion> motion;
    Slot<MotionWrap> motionWrap;
    Slot<Sleep> sleep;
    Slot<Spatial> spatial;
    Maybe<LoopingSegment> loopingSegment;
};

} // namespace game

#pragma once
// Tells when a thing has passed a line. The first look tells on which side it is.
//
//     player->add<Threshold>(&Spatial::x, ">", 730)->entered.addOnce(this, &Caves::collapse);
//     rock->add<Threshold>(&Spatial::x, ">", door, -20);                                 // 20 before the door
//     rocket->add<MotionThreshold>(&Motion::velocity, &Point::y, ">", 100);              // it falls

#include "engine/components/Motion.h"
#include "engine/components/Spatial.h"
#include "game/gameNamespace.h"
#include "platform/base/Signal.h"
#include "vessa/Entity.h"

namespace game {

class Comparison {
public:
    Comparison() = default;
    Comparison(const char* sign); // == > < >= <=, or <> for "no further away than the offset"
    enum Kind : uint8_t { None, Equal, Greater, Less, GreaterOrEqual, LessOrEqual, Within } kind = None;
};

// What both have in common.
class ThresholdBase : public Component {
public:
    Signal<> entered, exitted;
    bool isInside = false;

    Comparison comparison; // may change at any time, like the rest
    double threshold = notGiven;
    double offset = 0;

    void test(double own, double limit);

protected:
    ThresholdBase(Comparison comparison, double threshold, double offset)
        : comparison(comparison), threshold(threshold), offset(offset) {}

private:
    bool firstCheck_ = true;
};

// Of a thing's place, turn or size.
class Threshold : public ThresholdBase {
public:
    using Property = Watched Spatial::*;
    Threshold(Property property, Comparison comparison, double threshold, double offset = 0)
        : ThresholdBase(comparison, threshold, offset), property(property) {}
    Threshold(Property property, Comparison comparison, Entity* target, double offset = 0);

    Property property;
    Ref<Spatial> target; // whose value counts instead of a fixed one
};

// Of its speed, say.
class MotionThreshold : public ThresholdBase {
public:
    using Property = Point Motion::*;
    using Axis = double Point::*;
    MotionThreshold(Property property, Axis axis, Comparison comparison, double threshold, double offset = 0)
        : ThresholdBase(comparison, threshold, offset), property(property), axis(axis) {}
    MotionThreshold(Property property, Axis axis, Comparison comparison, Entity* target, double offset = 0);

    Property property;
    Axis axis;
    Ref<Motion> target;
};

} // namespace game

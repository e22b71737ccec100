#pragma once
// A Threshold signals when a property crosses a limit. The first check always signals the current side.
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
    Comparison(const char* sign); // Accepts == > < >= <=, and <> for "within the offset".
    enum Kind : uint8_t { None, Equal, Greater, Less, GreaterOrEqual, LessOrEqual, Within } kind = None;
};

// The state shared by Threshold and MotionThreshold.
class ThresholdBase : public Component {
public:
    Signal<> entered, exitted;
    bool isInside = false;

    Comparison comparison; // This and the limits below may be changed at any time.
    double threshold = notGiven;
    double offset = 0;

    void test(double value, double limit);

protected:
    ThresholdBase(Comparison comparison, double threshold, double offset)
        : comparison(comparison), threshold(threshold), offset(offset) {}

private:
    bool firstCheck_ = true;
};

// A threshold on an entity's position, rotation or scale.
class Threshold : public ThresholdBase {
public:
    using Property = Watched Spatial::*;
    Threshold(Property property, Comparison comparison, double threshold, double offset = 0)
        : ThresholdBase(comparison, threshold, offset), property(property) {}
    Threshold(Property property, Comparison comparison, Entity* target, double offset = 0);

    Property property;
    Ref<Spatial> target; // If set, its value is the limit in place of `threshold`.
};

// A threshold on one axis of an entity's velocity or acceleration.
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

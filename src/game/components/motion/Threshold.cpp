/*
 * Reduces the comparison of a value with a limit to signals for crossing it. A Comparison is
 * parsed once from its sign, and test() evaluates it against the limit plus the offset. The last
 * result stays in isInside, so after the first check a signal is sent when the side changes, not
 * at each test.
 */
#include "game/components/motion/Threshold.h"

#include "platform/base/trace.h"
#include "vessa/Entity.h"

#include <cmath>

namespace game {

Comparison::Comparison(const char* sign) {
    // In the order of Comparison::Kind, because the index is cast to it. An empty sign gives None
    // without a trace.
    constexpr std::string_view signs[] = {"", "==", ">", "<", ">=", "<=", "<>"};
    for (size_t i = 0; i < std::size(signs); ++i)
        if (signs[i] == sign) kind = static_cast<Kind>(i);
    if (kind == None && *sign) trace("Error :: Threshold : unknown comparison {}", sign);
}

Threshold::Threshold(Property property, Comparison comparison, Entity* target, double offset)
    : ThresholdBase(comparison, notGiven, offset),
      property(property),
      target(target ? target->get<Spatial>() : nullptr) {}

MotionThreshold::MotionThreshold(Property property, Axis axis, Comparison comparison, Entity* target, double offset)
    : ThresholdBase(comparison, notGiven, offset),
      property(property),
      axis(axis),
      target(target ? target->get<Motion>() : nullptr) {}

void ThresholdBase::test(double value, double limit) {
    bool inside = false;
    switch (comparison.kind) {
    case Comparison::None: return;
    case Comparison::Equal: inside = value == limit + offset; break;
    case Comparison::Greater: inside = value > limit + offset; break;
    case Comparison::Less: inside = value < limit + offset; break;
    case Comparison::GreaterOrEqual: inside = value >= limit + offset; break;
    case Comparison::LessOrEqual: inside = value <= limit + offset; break;
    case Comparison::Within:
        if (value == 0 && limit == 0) return; // Neither entity has been positioned yet.
        // The bound is exclusive: with limit 300 and offset 50, 251 is inside and 250 is not.
        inside = std::abs(limit - value) < offset;
    }
    // The early returns above leave firstCheck_ set, so the first real comparison still signals.
    if (inside == isInside && !firstCheck_) return;
    firstCheck_ = false;
    isInside = inside;
    (inside ? entered : exitted).dispatchInTurns();
}

} // namespace game

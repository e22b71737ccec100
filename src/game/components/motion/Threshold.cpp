#include "game/components/motion/Threshold.h"

#include "platform/base/trace.h"
#include "vessa/Entity.h"

#include <cmath>

namespace game {

Comparison::Comparison(const char* sign) {
    constexpr std::string_view signs[] = {"", "==", ">", "<", ">=", "<=", "<>"};
    for (size_t i = 0; i < std::size(signs); ++i)
        if (signs[i] == sign) kind = static_cast<Kind>(i);
    if (kind == None && *sign) trace("Error :: Threshold : {} compares nothing", sign);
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

void ThresholdBase::test(double own, double limit) {
    bool inside = false;
    switch (comparison.kind) {
    case Comparison::None: return;
    case Comparison::Equal: inside = own == limit + offset; break;
    case Comparison::Greater: inside = own > limit + offset; break;
    case Comparison::Less: inside = own < limit + offset; break;
    case Comparison::GreaterOrEqual: inside = own >= limit + offset; break;
    case Comparison::LessOrEqual: inside = own <= limit + offset; break;
    case Comparison::Within:
        if (own == 0 && limit == 0) return; // neither has been placed yet
        inside = std::abs(limit - own) < offset;
    }
    if (inside == isInside && !firstCheck_) return;
    firstCheck_ = false;
    isInside = inside;
    (inside ? entered : exitted).dispatchInTurns();
}

} // namespace game

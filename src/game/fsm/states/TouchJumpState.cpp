#include "game/fsm/states/TouchJumpState.h"

#include "game/util/MotionUtils.h"

namespace game {

// Of the two angles at which the throw passes through the point, this is the higher. The absolute value keeps the root
// real for a point that is out of reach.
Point TouchJumpState::takeOffVelocity(double dampener) {
    constexpr double g = MotionUtils::GRAVITY;
    const double x = std::abs(toTarget().x) + node->edge->rectangle.right(), y = -toTarget().y;
    const double v = launchSpeed(x, y) * dampener;
    const double root = std::sqrt(std::abs(std::pow(v, 4) - g * (g * x * x + 2 * y * v * v)));
    const double angle = std::atan2(v * v + root, g * x);
    aimed_ = true;
    return {std::cos(angle) * (toTarget().x < 0 ? -v : v), -std::sin(angle) * v};
}

double TouchJumpState::launchSpeed(double distance, double height) const {
    const double aboveFeet = height + node->edge->rectangle.bottom();
    const double slope = aboveFeet / distance, reach = std::hypot(distance, aboveFeet) / 300;
    const double share = slope < -1  ? 0.65
                         : slope < 0 ? 0.3 + (1 + slope) * 0.3 + reach * 0.2
                                     : 0.6 + std::min(1.0, slope) * 0.2 + reach * 0.2;
    return std::trunc(control().jumpTargetVelocity * std::min(1.0, share));
}

void TouchJumpState::rising() {
    if (inputHeld()) aimed_ = false;
}

void TouchJumpState::touchDown() {
    if (aimed_) node->motion->velocity.x = 0;
}

} // namespace game

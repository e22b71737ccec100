/*
 * Steers hits by setting their velocity only, apart from the correction when a target is reached.
 * Each step first stops the axes that have arrived. Once the remaining speed is below the resting
 * speed, the index advances or wraps, and a new velocity is aimed at the point it now names.
 */
#include "game/systems/hit/MovingHitSystem.h"

#include "game/util/EntityUtils.h"
#include "platform/base/trace.h"

namespace game {

namespace {

bool canFollow(const MovingHitData& path) {
    // A NaN or an infinity in either coordinate carries over into the sum, so one test covers
    // both.
    const auto finite = [](Point point) { return std::isfinite(point.x + point.y); };
    return std::isfinite(path.velocity) && !path.points.empty() && std::ranges::all_of(path.points, finite);
}

// Returns the point being approached, or null if the index lies outside the path.
const Point* currentPoint(const MovingHitData& path) {
    const bool valid = path.pointIndex >= 0 && path.pointIndex < std::ssize(path.points);
    return valid ? &path.points[static_cast<size_t>(path.pointIndex)] : nullptr;
}

// Each axis stops by itself. With a target of 100, a position of 103 and a velocity of 60, the
// position becomes 100 and the velocity 0, which removes the overshoot of the last step.
void snapIfPassed(Watched& position, double& velocity, double target) {
    if (!(velocity > 0 && position >= target) && !(velocity < 0 && position < target)) return;
    velocity = 0;
    position = target;
}

} // namespace

void MovingHitSystem::updateNode(MovingHitNode& node, double) {
    constexpr double restingSpeed = 0.1;
    MovingHitData& path = *node.path;
    Motion& motion = *node.motion;
    if (path.pause || std::isnan(motion.x + motion.y)) return;
    if (!canFollow(path)) {
        // An empty path with a NaN velocity is accepted silently. Any other unusable path is
        // reported once, as the exchange sets the flag on the first report.
        const bool drivenByCode = path.points.empty() && std::isnan(path.velocity);
        if (!drivenByCode && !std::exchange(path.faultReported, true))
            warning("moving hit \"{}\" rests, since it lacks a speed or a complete path", getIdName(node.entity));
        return;
    }

    if (const Point* target = currentPoint(path)) {
        snapIfPassed(motion.x, motion.velocity.x, target->x);
        snapIfPassed(motion.y, motion.velocity.y, target->y);
    }
    if (motion.velocity.length() >= restingSpeed) return;

    if (currentPoint(path) && path.pointIndex + 1 < std::ssize(path.points)) {
        ++path.pointIndex;
        path.reachedPoint.dispatchInTurns();
    } else if (path.loop) path.pointIndex = 0;
    else return path.reachedFinalPoint.dispatchInTurns();

    // The pointer is fetched again because the index has changed and the points may have been
    // replaced.
    const Point* target = currentPoint(path); // A listener may have changed the path.
    if (!target || !canFollow(path)) return;
    const double angle = std::atan2(target->y - motion.y, target->x - motion.x);
    // The speed is the same in every direction: from (0, 0) to (30, 40) at a speed of 50, the
    // velocity is (30, 40).
    motion.velocity = Point{std::cos(angle), std::sin(angle)} * path.velocity;
}

void MovingHitSystem::removeFromEngine(Engine& engine) {
    for (MovingHitNode& node : nodeList) {
        node.path->reachedPoint.removeAll();
        node.path->reachedFinalPoint.removeAll();
    }
    ListIteratingSystem::removeFromEngine(engine);
}

} // namespace game

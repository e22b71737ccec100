/*
 * Moves the HUD's menu buttons between the place where they hide and the place where they rest.
 * While a run is active, an update gives each button that is not hidden one step, which sets its
 * speed and scale. Once all have arrived, the direction flips and the run stops before the
 * listeners are told, so a listener may start the next run, which goes the other way.
 */
#include "game/ui/hud/HUDIconSystem.h"

#include "game/util/MotionUtils.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace game {

void HUDIconSystem::reset() {
    spillFlag_ = true;
    onComplete.removeAll();
}

void HUDIconSystem::update(double) {
    if (!isActive_) return;
    // `&=` does not short-circuit, so a button that is still under way does not keep the later
    // ones from taking their step.
    bool arrived = true;
    for (HUDIconNode& node : *icons_)
        if (!node.icon->hidden) arrived &= spillFlag_ ? spill(node) : retract(node);
    if (!arrived) return;
    reverse();
    stop();
    onComplete.dispatchInTurns();
}

bool HUDIconSystem::spill(HUDIconNode& node) {
    constexpr double glideRate = 3, restitution = 0.85, growthRate = 1. / 8;
    HUDIcon& icon = *node.icon;
    Spatial& spatial = *node.spatial;
    Motion& motion = *node.motion;
    const double distance = icon.targetX - spatial.x;
    if (distance == 0) return true;

    if (!std::exchange(icon.isSpillStart, true)) {
        icon.isRetractStart = false;
        motion.zeroMotion();
        motion.velocity.y = icon.vyStart;
        spatial.setScale(HUDIcon::MIN_SCALE);
    }
    motion.velocity.x = glideRate * distance;
    motion.acceleration.y = MotionUtils::GRAVITY;
    if (motion.y > icon.ground) {
        spatial.y = icon.ground;
        motion.velocity.y *= -restitution;
    }
    if (spatial.scale() < 1) spatial.setScale(spatial.scale() + (1 - spatial.scale()) * growthRate);
    if (std::abs(distance) >= 1) return false;

    motion.zeroMotion();
    spatial.setPosition({icon.targetX, icon.ground});
    spatial.setScale(1);
    icon.isSpillStart = false;
    return true;
}

bool HUDIconSystem::retract(HUDIconNode& node) {
    constexpr double shrinkRate = 0.03, sinkRate = 0.2;
    HUDIcon& icon = *node.icon;
    Spatial& spatial = *node.spatial;
    Motion& motion = *node.motion;
    if (!std::exchange(icon.isRetractStart, true)) {
        icon.isSpillStart = false;
        motion.zeroMotion();
    }
    if (spatial.x == icon.startX) {
        node.display->visible = false; // It may never have left.
        return true;
    }

    motion.acceleration.x = icon.retractYAccel;
    // Grows from 0 at the resting place to 1 at the hiding place. With startX 900, maxDeltaX 400
    // and x 700 it is 1 - 200 / 400 = 0.5, so this step takes 0.015 off the scale.
    const double covered = 1 - (icon.startX - motion.x) / icon.maxDeltaX;
    spatial.setScale(std::max(HUDIcon::MIN_SCALE, spatial.scale() - shrinkRate * covered));
    if (const double height = icon.ground - motion.y; height > 0.5) motion.y += sinkRate * height;
    else if (height != 0) spatial.y = icon.ground;
    if (motion.x < icon.startX) return false;

    motion.zeroMotion();
    spatial.setPosition({icon.startX, icon.ground});
    node.display->visible = false;
    icon.isRetractStart = false;
    return true;
}

} // namespace game

/*
 * Turns an entity towards an angle, at a given speed or by easing. targetAngle returns the manual
 * angle or measures one between origin and target; updateNode cuts it to whole degrees, mirrors it
 * for a flipped origin and lets turnTowards take one step. The parent's rotation may then flip the
 * result.
 */
#include "game/systems/motion/RotateToTargetSystem.h"

#include "engine/util/GeomUtils.h"
#include "engine/util/entityLookup.h"

namespace game {

namespace {

// Returns the next rotation on the shorter way to the target.
double turnTowards(const RotateControl& control, double current, double target, double time) {
    // The remainder lies between -180 and 180: from 350 to 10 the gap is -20, so a step of 5 leads
    // to 355 and not back to 345.
    double gap = std::remainder(current - target, 360);
    // An exact half turn can come out with either sign; fixing it gives one direction of turning.
    if (gap == 180) gap = -180;
    if (std::abs(control.velocity) > 0) {
        const double step = control.velocity * time;
        return std::abs(gap) > step ? current - std::copysign(step, gap) : target;
    }
    // The ease is both the share of the gap closed per update and the gap, in degrees, at which
    // the rotation snaps to the target. At 0.1, a gap of 40 closes by 4.
    return control.ease != 0 && std::abs(gap) > control.ease ? current - gap * control.ease : target;
}

} // namespace

double RotateToTargetSystem::targetAngle(const RotateToControlNode& node, const Spatial& origin) const {
    const RotateControl& control = *node.rotateControl;
    if (!std::isnan(control.manualTargetRotation)) return control.manualTargetRotation;
    if (!node.target->target) return notGiven;
    Point from = origin.position(), to = node.target->target->position();
    // Both points must be in one space before they are subtracted.
    if (control.targetInLocal) from = shellApi->sceneToGlobal(from);
    else if (control.originInLocal) to = shellApi->sceneToGlobal(to);
    const Point direction = control.fromTargetToOrigin ? to - from : from - to;
    return control.rotationRange.clamp(GeomUtils::radianToDegree(std::atan2(direction.y, direction.x)));
}

void RotateToTargetSystem::updateNode(RotateToControlNode& node, double time) {
    const RotateControl& control = *node.rotateControl;
    if (control.lock) return;
    Spatial& spatial = *node.spatial;
    const Spatial& origin = control.origin ? *control.origin : spatial;
    double angle = std::trunc(targetAngle(node, origin));
    if (!std::isfinite(angle)) return;
    // A mirrored origin turns 30 into 150.
    if (origin.scaleX < 0) angle = 180 - angle;
    spatial.rotation = turnTowards(control, spatial.rotation, angle, time);

    const Ref<Entity> parent = control.syncHorizontalFlipping ? getParent(node.entity) : nullptr;
    if (!parent || !parent->has<Spatial>()) return;
    const bool flipped = std::abs(parent->get<Spatial>()->rotation) > 90;
    spatial.scaleX = flipped ? -1 : 1;
    // This replaces the gradual turn above: an angle of 30 gives -30 at once.
    if (flipped) spatial.rotation = -angle;
}

} // namespace game

/*
 * Turns shares of the viewport into pixel distances, which stay notGiven until viewportChanged()
 * runs, and holds one facing request, a side or a point.
 */
#include "game/components/motion/CharacterMotionControl.h"

#include "engine/components/Viewport.h"
#include "game/components/motion/physics.h"

namespace game {

CharacterMotionControl::CharacterMotionControl() : gravity(MotionUtils::GRAVITY) {}

void CharacterMotionControl::viewportChanged(Viewport& viewport) {
    inputDeadzone_ = {viewport.width() * inputXPercent, viewport.height() * inputYPercent};
    moveFactorX_ = viewport.width() * moveXPercent;
    climbMinXDistance_ = viewport.width() * 0.15;
}

void CharacterMotionControl::setDirectionFace(std::string_view face) {
    // Any other word clears the side but leaves a point target in place.
    directionFace_ = face == "left" || face == "right" ? face : "";
    if (!directionFace_.empty()) directionTarget_.reset();
}

void CharacterMotionControl::setDirectionTarget(Point target) {
    directionTarget_ = target;
    directionFace_.clear();
}

} // namespace game

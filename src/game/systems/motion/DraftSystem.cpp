/*
 * Turns an entity towards the heading of another Motion, faster the further it has to turn.
 */
#include "game/systems/motion/DraftSystem.h"

#include "engine/util/GeomUtils.h"

namespace game {

void DraftSystem::updateNode(DraftNode& node, double) {
    const Draft& draft = *node.draft;
    if (!draft.motion) return;
    const Point velocity = draft.motion->velocity;
    // Rotation 0 points up: a velocity of 0, -1 has an angle of -90, which becomes 0.
    const double target = velocity == Point{} ? 0 : GeomUtils::radianToDegree(std::atan2(velocity.y, velocity.x)) + 90;
    // Takes the shorter way round: from 350 to 10 the difference of -340 becomes 20.
    const double speed = std::remainder(target - node.spatial->rotation, 360) * draft.gravityDampening;
    if (std::isfinite(speed)) node.motion->rotationVelocity = speed;
}

} // namespace game

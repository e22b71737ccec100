/*
 * Seats a rider by stopping any leftover motion, freezing him and tying him to the chair. getOff
 * undoes the tie and the freeze, but sets no new pose.
 */
#include "game/scenes/family/shared/gondola.h"

#include "engine/components/Motion.h"
#include "game/util/EntityUtils.h"

namespace game::family::gondola {

Done sitDown(const Character& rider, const Thing& chair) {
    if (const Ref<Motion> motion = rider ? rider->get<Motion>() : nullptr) motion->zeroMotion();
    EntityUtils::freeze(rider);
    EntityUtils::followTarget(rider, chair);
    rider.setRotation(0);
    rider.face(Facing::Left);
    return rider.animate(Anim::Sit);
}

void getOff(const Character& rider) {
    EntityUtils::stopFollowTarget(rider);
    EntityUtils::freeze(rider, false);
}

} // namespace game::family::gondola

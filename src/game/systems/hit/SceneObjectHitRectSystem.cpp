/*
 * Tests two boxes for overlap, sets the pusher back to the side on which it stands, and pushes
 * only while it still moves towards the object. A push also sets the wall flags and plays a sound,
 * even if the object is anchored and gains no speed.
 */
#include "game/systems/hit/SceneObjectHitRectSystem.h"

#include "engine/data/sound/SoundNames.h"
#include "game/util/EntityUtils.h"
#include "game/util/MotionUtils.h"

namespace game {

bool SceneObjectHitRectSystem::collide(Pusher& pusher, SceneObjectHitNode& object) const {
    Motion& motion = *pusher.motion;
    const Rectangle own = extentsOf(pusher.edge), other = extentsOf(object.edge);
    const Point center = MotionUtils::positionOf(object), delta = positionOf(motion) - center;
    const double reachRight = own.right() - other.left(), reachLeft = other.right() - own.left();

    const bool overlaps = delta.x > -reachLeft && delta.x < reachRight && delta.y > own.top() + other.top() &&
                          delta.y < own.bottom() + other.bottom();
    // Feet above the object's origin still count as contact, so the caller records the hit.
    if (!overlaps || delta.y + own.bottom() < 0) return overlaps; // Nothing is pushed from above.

    if (delta.x < 0 && -delta.x < reachRight) {
        motion.x = center.x - reachLeft;
        if (motion.velocity.x > 0) push(pusher, object);
    } else if (delta.x > 0 && delta.x < reachLeft) {
        motion.x = center.x + reachRight;
        if (motion.velocity.x < 0) push(pusher, object);
    }
    return true;
}

void SceneObjectHitRectSystem::push(Pusher& pusher, SceneObjectHitNode& object) {
    if (!object.hit->anchored) {
        // At speed 100, with pusher mass 3 and object mass 1, the resistance is -25: the object
        // gets 75, and the pusher's parentVelocity loses 25. If either has no mass, the object
        // takes the full speed.
        const double speed = pusher.motion->velocity.x, mass = pusher.mass && object.mass ? object.mass->mass : 0;
        const double resistance = mass > 0 ? -speed * mass / (mass + pusher.mass->mass) : 0;
        pusher.motion->parentVelocity.x += resistance;
        if (object.motion) object.motion->velocity.x = speed + resistance;
    }
    setPushFlags(pusher, object);
    EntityUtils::playAudioAction(object.hitAudio, object.hitAudioData, SoundAction::PUSH);
}

} // namespace game

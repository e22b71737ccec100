/*
 * Runs the small behaviours of worn parts: a dress that tilts with speed, clips whose frame
 * follows the character's direction or tribe, falling drops, and items that spin or point at the
 * shoulder. The systems read the character through the parent or the joints of the rig, and mostly
 * write to the part's own rotation or clip. A behaviour that is finished or cannot work removes
 * its component, which ends its updates.
 */
#include "game/systems/skin/partSystems.h"

#include "engine/components/Motion.h"
#include "engine/group/Group.h"
#include "engine/util/DisplayUtils.h"
#include "engine/util/GeomUtils.h"
#include "game/components/timeline/TimelineClip.h"
#include "game/effects/Drip.h"
#include "game/util/EmitterCreator.h"
#include "game/util/EntityUtils.h"
#include "game/util/TribeUtils.h"
#include "platform/base/random.h"
#include "platform/display/Clip.h"
#include "platform/particles/counters.h"

namespace game {

namespace {

template <class Behaviour> Ref<Clip> innerClip(const PartBehaviourNode<Behaviour>& node) {
    const Ref<InstanceData>& path = node.behaviour->instanceData;
    // Null if there is no path or if it does not lead to a Clip, so callers have to check.
    const Ref<Clip> clip =
        path ? dynamic_cast<Clip*>(path->getInstanceFrom(node.display->displayObject).get()) : nullptr;
    // The behaviour chooses this clip's frame, so the part's timeline must not play it.
    if (const Ref<TimelineClip> played = node.entity->template get<TimelineClip>(); played && played->mc == clip)
        played->mc = nullptr;
    return clip;
}

void spin(ItemMotion& motion, Spatial& spatial) {
    const double direction = motion.isSpinForward ? -1 : 1;
    spatial.rotation = spatial.rotation + direction * motion.spinSpeed;
    if (motion.spinCount > 0 && direction * spatial.rotation >= 180) --motion.spinCount;
    // Steps may jump over the upright position, so anything within one and a half steps will do:
    // at a speed of 20, a remainder below 30 degrees. A negative count meets neither test, and the
    // item spins on.
    if (motion.spinCount == 0 && std::abs(std::fmod(spatial.rotation, 360)) < 1.5 * std::abs(motion.spinSpeed))
        motion.state = ItemMotion::ROTATE_TO_SHOULDER;
}

} // namespace

void DressSystem::updateNode(DressNode& node, double) {
    // A speed of 300 to either side gives -3 degrees.
    constexpr double degreesPerSpeed = -0.01;
    if (!node.rig->getJoint("foot1")) node.entity->remove<Dress>();
    else if (const Ref<Motion> motion = node.parent->parent->get<Motion>())
        node.addition->rotation = std::abs(motion->velocity.x) * degreesPerSpeed;
}

void FlipPartSystem::updateNode(PartBehaviourNode<FlipPart>& node, double) {
    if (const Ref<Clip> clip = innerClip(node))
        clip->gotoAndStop(node.parent->parent->get<Spatial>()->scaleX < 0 ? 2 : 1);
}

void DripPartSystem::updateNode(PartBehaviourNode<DripPart>& node, double time) {
    DripPart& drip = *node.behaviour;
    drip.timeToNextDrip -= time;
    const Ref<Entity> character = node.parent->parent.get();
    Container* container = character->get<Display>()->container;
    // The countdown goes on without a container, so a drop that is due falls as soon as there is
    // one.
    if (drip.timeToNextDrip >= 0 || !container) return;
    drip.timeToNextDrip = 0.5 + randomUnit() * 2;

    const Ref<Group> group = EntityUtils::getOwningGroup(character);
    // The previous emitter goes first, so a part has at most one at a time.
    if (drip.emitter) group->removeEntity(drip.emitter);
    const Ref<Motion> motion = character->get<Motion>();
    // The emitter lives in the character's container, so the point is converted from the space of
    // the part.
    const Point start = DisplayUtils::localToLocalPoint(drip.location, node.display->displayObject, container);
    const auto drops = preset<Drip>(make<BlastCounter>(2).get(), 2.5, drip.dripColor,
                                    Rectangle{start.x, start.y, 500, 130}, motion ? -motion->velocity.x / 2 : 0);
    drip.emitter = EmitterCreator::create(group, container, drops, {.parent = character}).get();
}

void TribePartSystem::updateNode(PartBehaviourNode<TribePart>& node, double) {
    const Ref<Clip> clip = innerClip(node);
    // The component stays while the clip is not found, so the next update tries again.
    if (!clip) return;
    const Ref<TribeData> tribe = TribeUtils::getTribeByEntity(node.parent->parent.get());
    // Frames count from 1, so tribe 0 shows frame 1. Without a tribe the frame after the last one
    // is shown: with 8 tribes, frame 9.
    clip->gotoAndStop((tribe ? tribe->index : TribeUtils::tribeTotal) + 1);
    node.entity->remove<TribePart>();
}

void ItemMotionSystem::updateNode(ItemMotionNode& node, double) {
    ItemMotion& motion = *node.itemMotion;
    Spatial& spatial = *node.spatial;
    if (motion.state == ItemMotion::SPIN) return spin(motion, spatial);
    if (motion.state != ItemMotion::ROTATE_TO_SHOULDER) return;
    // An angle of 90 to the shoulder gives 360, which is upright. Without the joint the rotation
    // stays as it is.
    if (const Ref<Entity> shoulder = node.rig->getJoint(motion.isFront ? "arm1" : "arm2"))
        spatial.rotation = GeomUtils::degreesBetweenPts(spatial.position(), shoulder->get<Spatial>()->position()) + 270;
}

} // namespace game

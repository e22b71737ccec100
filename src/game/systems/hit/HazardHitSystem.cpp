/*
 * Decides for each collider whether a hazard strikes it in this step. Cool-down and animation are
 * checked first and end the update early. Then the sampled colour is compared with painted
 * hazards, and only after that are the clips tried in order. The first strike ends the search: it
 * sets velocity, timers and current hit, which the following steps read.
 */
#include "game/systems/hit/HazardHitSystem.h"

#include "game/fsm/FSMControl.h"
#include "game/fsm/states/CharacterState.h"
#include "game/util/EntityUtils.h"
#include "game/util/MotionUtils.h"

#include <algorithm>

namespace game {

namespace {

// Turns the hazard's velocity into a throw away from it. For (300, 400) and a collider straight
// above, the fixed form gives (300, -400), while the form by angle keeps only the length and gives
// (0, -500).
Point knockBack(const hit::Hazard& hazard, Point away) {
    if (!hazard.velocityByHitAngle) return {away.x < 0 ? -hazard.velocity.x : hazard.velocity.x, -hazard.velocity.y};
    const double angle = std::atan2(away.y, away.x);
    return Point{std::cos(angle), std::sin(angle)} * hazard.velocity.length();
}

// Knocks the collider away from `source`, seen from the point `at` of its way.
template <class HazardNode>
void strike(HazardCollisionNode& node, const HazardNode& hazardNode, Point source, Point at) {
    hit::Hazard& hazard = *hazardNode.hit;
    Motion& motion = *node.motion;
    const Point velocity = knockBack(hazard, at - source);
    // A position that is not finite would spoil the throw, so the old velocity stays. The rest of
    // the strike still counts.
    if (std::isfinite(velocity.x + velocity.y)) motion.velocity = velocity;
    motion.acceleration = {};

    node.collider->isHit = hazard.collided = true;
    node.collider->coolDown = hazard.coolDown;
    node.collider->interval = hazard.interval;
    node.currentHit->hit = hazardNode.entity;
    if (hazardNode.hits) hazardNode.hits->add(*node.entity); // The base ground may yet replace the current hit.
    EntityUtils::playAudioAction(node.hitAudio, hazardNode.hitAudioData);
}

} // namespace

void HazardHitSystem::beginStep() {
    clips_.collect(space());
    // The list covers one step only. Entries left over would keep a hazard marked as collided
    // after contact has ended.
    strikers_.clear();
}

void HazardHitSystem::updateNode(HazardCollisionNode& node, double time) {
    HazardCollider& collider = *node.collider;
    const Ref<FSMControl> machine = node.entity->get<FSMControl>();
    // Whoever has been thrown is left alone until he stands, and has a moment to get away.
    constexpr double headStart = 0.5;
    // Tops the cool-down up on every step in the HURT state once the interval is over, so it
    // cannot run out before that state ends. After that, less than half a second remains.
    if (machine && machine->stateType() == CharacterState::HURT && collider.interval <= 0)
        collider.coolDown = std::max(collider.coolDown, headStart);
    if (collider.coolDown > 0) {
        collider.coolDown -= time;
        collider.isHit = false;
        return;
    }
    // The interval does not count down during the cool-down, because that branch returns earlier.
    if (collider.interval > 0) collider.interval -= time;
    // Whoever plays an animation would not tumble but float away.
    if (machine && !machine->active()) {
        collider.isHit = false;
        return;
    }

    // The sampled point serves as the source, so the throw leads away from the spot that was
    // touched, not from the hazard's origin.
    if (const BitmapCollider* sample = node.bitmapCollider; sample && sample->color)
        for (const auto& hazard : colors_)
            if (hazard.bitmapHit->color == sample->color && hazard.hit->active)
                return strike(node, hazard, {sample->hitX, sample->hitY}, positionOf(*node.motion));

    const Motion& motion = *node.motion;
    const Point position = positionOf(motion);
    for (const auto& clip : clips_) {
        const auto& hazard = *clip.node;
        // An entity can be hazard and collider at once, and must not strike itself.
        if (hazard.entity == node.entity || !hazard.hit->active) continue;
        std::optional<Point> touch;
        // Tests the way since the previous position, so a fast collider cannot jump over a thin
        // hazard. The other branch compares only the boxes at the current position.
        if (!hazard.hit->boundingBoxOverlapHitTest)
            touch = clip.firstOnWay({motion.previousX, motion.previousY}, position);
        else if (MotionUtils::checkOverlap({position, extentsOf(node.edge), node.entity}, MotionUtils::boxOf(hazard)))
            touch = position;
        if (touch) {
            strikers_.push_back(hazard.hit);
            return strike(node, hazard, settledPosition(*hazard.spatial, hazard.motion), *touch);
        }
        collider.isHit = false;
        // A miss clears the mark unless this hazard struck an earlier collider in the same step.
        // If it hits the first of two and misses the second, it stays marked.
        hazard.hit->collided = std::ranges::find(strikers_, hazard.hit.get()) != strikers_.end();
    }
}

} // namespace game

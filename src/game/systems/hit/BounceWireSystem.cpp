/*
 * Moves a collider through landing on a wire, riding it and leaving it. Landing stores the wire in
 * the rider, and from then on only that wire is considered until contact with its line ends. While
 * riding, each step sets a spring acceleration from the depth of the feet and redraws the line,
 * and the next contact test measures the redrawn line. Leaving straightens the wire, plays a sound
 * and clears the rider's state.
 */
#include "game/systems/hit/BounceWireSystem.h"

#include "engine/components/Audio.h"
#include "engine/data/sound/SoundNames.h"
#include "game/util/MotionUtils.h"
#include "platform/display/Clip.h"
#include "platform/display/Drawing.h"

#include <algorithm>

namespace game {

namespace {

using Wire = ClipHitNode<hit::BounceWire>;

// Returns the child in which the line is drawn, or null if the wire cannot be drawn.
Container* lineOf(const Wire& wire) {
    const Container* art = wire.display->object<Container>();
    // Both callers that draw rely on this check: without a finite radius the line would have no
    // usable end points.
    const bool valid = art && !wire.hit->hitChild.empty() && std::isfinite(wire.hit->radius);
    return valid ? art->child<Container>(wire.hit->hitChild).get() : nullptr;
}

// Puts the clips that hang on the wire onto its two straight halves, which meet at `dip`.
void hangClips(const Wire& wire, const Container& line, Point dip) {
    for (const Ref<DisplayObject>& child : wire.display->object<Container>()->children()) {
        // The line itself is skipped, since moving it would shift the wire that is being drawn.
        if (child == &line || !dynamic_cast<Clip*>(child.get())) continue;
        // Each half is a straight line from its end of the wire to the dip. With radius 100 and a
        // dip at (20, 30), a clip at x = -40 hangs on the left half: the slope is 30 / 120 = 0.25,
        // so y is 15 and the rotation about 14 degrees.
        const double anchor = child->x() < dip.x ? -wire.hit->radius : wire.hit->radius;
        const double slope = dip.y == 0 ? 0 : dip.y / (dip.x - anchor);
        if (!std::isfinite(slope)) continue;
        child->setY(slope * (child->x() - anchor));
        child->setRotation(std::atan(slope) * 180 / std::numbers::pi);
    }
}

Drawing& beginLine(const Wire& wire, Container& line) {
    return line.drawing().clear().lineStyle(wire.hit->lineSize, wire.hit->lineColor).moveTo(-wire.hit->radius, 0);
}

void drawStraight(const Wire& wire, Container& line) { beginLine(wire, line).lineTo(wire.hit->radius, 0); }

// The straight parts end halfway to the control points of the curves, so line and curve join
// without a kink. With radius 100, spread 20 and a dip at (0, 30), the left part ends at (-60, 16)
// and its curve has the control point (-20, 32).
void drawBent(const Wire& wire, Container& line, Point dip, double spread) {
    const double radius = wire.hit->radius, low = dip.y + 2;
    beginLine(wire, line)
        .lineTo((dip.x - spread - radius) / 2, low / 2)
        .curveTo(dip.x - spread, low, dip.x, low)
        .curveTo(dip.x + spread, low, (dip.x + spread + radius) / 2, low / 2)
        .lineTo(radius, 0);
    hangClips(wire, line, dip);
}

// Returns the band above a falling collider's feet. It covers a whole step's fall, so that no thin line is skipped.
Rectangle sweptFeet(const BounceWireCollisionNode& node, double time) {
    constexpr double minDepth = 20;
    const Rectangle& extents = node.edge->rectangle;
    const Point position = settledPosition(*node.spatial, node.motion);
    // At a speed of 1800 and a step of 1/60 the band is 30 deep. Slower falls get the minimum of
    // 20.
    const double depth = std::max(minDepth, node.motion->velocity.y * time);
    return {position.x + extents.left(), position.y + extents.bottom() - depth, extents.width, depth};
}

void rideWire(BounceWireCollisionNode& node, const Wire& wire, Container& line) {
    constexpr double stiffness = 60; // The acceleration per pixel of depth.
    const Point feet = settledPosition(*node.spatial, node.motion) + Point{0, node.edge->rectangle.bottom()};
    // The dip is relative to the wire's own position, the space in which the line is drawn. This
    // assumes that the wire is neither scaled nor rotated.
    const Point dip = feet - settledPosition(*wire.spatial, wire.motion);
    if (!std::isfinite(dip.x + dip.y)) return;
    node.platformCollider->isHit = true;
    // The pull grows with the depth and turns the fall around: a dip of 10 contributes -600. It
    // replaces the acceleration, so nothing accumulates from step to step.
    node.motion->acceleration.y = -dip.y * stiffness - MotionUtils::GRAVITY;
    drawBent(wire, line, dip, node.collider->spread);
}

// Plays the impact sound directly instead of requesting it, taking it from the entity that the
// collider's HitAudio last remembered. A missing link in that chain means silence.
void playReleaseSound(const BounceWireCollisionNode& node) {
    const Entity* source = node.hitAudio ? node.hitAudio->hitEntity.get() : nullptr;
    if (!source || !source->has<HitAudioData>() || !node.entity->has<Audio>()) return;
    if (const Ref<SoundData>* sound = source->get<HitAudioData>()->currentActions.find(SoundAction::IMPACT))
        node.entity->get<Audio>()->playFromSoundData(**sound);
}

} // namespace

void BounceWireSystem::addToEngine(Engine& engine) {
    // Wires already in the list are drawn here, and later ones through the signal, so each starts
    // straight before a rider touches it.
    for (WireNode& wire : wires_) wireAdded(wire);
    wires_->nodeAdded.add(this, &BounceWireSystem::wireAdded);
    HitSystem::addToEngine(engine);
}

void BounceWireSystem::wireAdded(WireNode& wire) {
    if (Container* line = lineOf(wire)) drawStraight(wire, *line);
}

// The wire must have a line, since the result of lineOf is dereferenced unchecked. Callers test
// that first.
bool BounceWireSystem::touchesLine(const BounceWireCollisionNode& node, const WireNode& wire) const {
    return space().boxOf(node).intersects(space().measure(*lineOf(wire), *wire.spatial, wire.motion).box);
}

// Returns the wire that the collider rides or lands on, or null.
BounceWireSystem::WireNode* BounceWireSystem::findWire(const BounceWireCollisionNode& node, double time) const {
    // A rider keeps its wire whatever its direction, because the spring also pushes it upward. The
    // search for a new wire below needs a falling collider.
    if (node.collider->colliding) {
        for (WireNode& wire : wires_)
            if (wire.entity == node.collider->collider.get() && lineOf(wire)) return &wire;
        return nullptr;
    }
    if (node.motion->velocity.y <= 0) return nullptr;
    // The swept band is compared with the whole wire before the line itself is measured. Both must
    // match, and the first wire in the list wins.
    for (WireNode& wire : wires_)
        if (lineOf(wire) && space().boxOf(wire).intersects(sweptFeet(node, time)) && touchesLine(node, wire))
            return &wire;
    return nullptr;
}

void BounceWireSystem::updateNode(BounceWireCollisionNode& node, double time) {
    BounceWireCollider& rider = *node.collider;
    const WireNode* wire = findWire(node, time);
    // Runs once per landing, so the bounce sound is not requested again on every step of the ride.
    if (wire && !rider.colliding) {
        rider.colliding = true;
        rider.collider = node.currentHit->hit = wire->entity;
        if (node.hitAudio) node.hitAudio->request(SoundAction::WIRE_BOUNCE);
    }
    if (!rider.colliding) return;

    if (wire) { // It is null if the wire was removed under its rider.
        Container& line = *lineOf(*wire);
        // While the line is still touched, the early return keeps the rider attached. Everything
        // after it is the release.
        if (touchesLine(node, *wire)) return rideWire(node, *wire, line);
        drawStraight(*wire, line);
        // An empty dip gives slope 0, which puts the hanging clips back to y = 0 without rotation.
        hangClips(*wire, line, {});
        node.currentHit->hit = wire->entity;
        playReleaseSound(node);
    }
    // Reached after a release and also when the wire is gone. Without this reset the rider would
    // go on looking for the old wire and could never land on another.
    node.platformCollider->isHit = rider.colliding = false;
    rider.collider = nullptr;
}

} // namespace game

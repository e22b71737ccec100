/*
 * Runs a requested morph as two scale tweens and shifts the entity to hold one edge in place.
 * startMorph raises morphing, so the tweens are not started again on the next update, and
 * deformed, which keeps holdAnchor running until the scale is back at its base.
 */
#include "game/systems/motion/StretchSquashSystem.h"

namespace game {

namespace {

void startMorph(StretchSquashNode& node) {
    StretchSquash& morph = *node.stretchSquash;
    Spatial* spatial = node.spatial;
    const Point scale = morph.factors() * spatial->scale();
    morph.morphing = morph.deformed = true;
    // The sign of scaleX is kept so that a mirrored entity stays mirrored. Both tweens last
    // equally long, so this one alone reports completion.
    node.tween->to(spatial, morph.duration, {{"scaleX", spatial->scaleX < 0 ? -scale.x : scale.x}},
                   {.ease = morph.transition, .done = {&morph, &StretchSquash::stateComplete}}, "xTween");
    node.tween->to(spatial, morph.duration, {{"scaleY", scale.y}}, {.ease = morph.transition}, "yTween");
}

// Returns the fraction of its base size that the entity has lost on each axis.
Point shrinkageOf(const Spatial& spatial) {
    // At a base scale of 2, a scaleY of 1.5 has lost 0.25; a stretched axis gives a negative
    // value.
    return {1 - std::abs(spatial.scaleX) / spatial.scale(), 1 - spatial.scaleY / spatial.scale()};
}

void holdAnchor(StretchSquashNode& node) {
    const Point shrinkage = shrinkageOf(*node.spatial);
    // A base scale of 0 gives no finite fraction, so the last offset stays.
    if (!std::isfinite(shrinkage.x + shrinkage.y)) return;
    const Rectangle& edge = node.edge->rectangle;
    SpatialOffset& offset = *node.spatialOffset;
    switch (node.stretchSquash->anchorEdge) {
    // A bottom edge at 40 rises by 10 when a quarter of the height is lost, and an offset of 10
    // brings it back.
    case StretchSquash::ANCHOR_BOTTOM: offset.y = shrinkage.y * edge.bottom(); break;
    case StretchSquash::ANCHOR_TOP: offset.y = shrinkage.y * edge.top(); break;
    case StretchSquash::ANCHOR_LEFT: offset.x = shrinkage.x * edge.left(); break;
    case StretchSquash::ANCHOR_RIGHT: offset.x = shrinkage.x * edge.right(); break;
    case StretchSquash::ANCHOR_CENTER: break;
    }
}

} // namespace

void StretchSquashSystem::updateNode(StretchSquashNode& node, double) {
    StretchSquash& morph = *node.stretchSquash;
    if (morph.active() && !morph.morphing) startMorph(node);
    if (!morph.deformed) return;
    holdAnchor(node);
    // Checked after holdAnchor, so the offset is brought back to about 0 before the work stops.
    // The tolerance absorbs rounding.
    morph.deformed = morph.morphing || shrinkageOf(*node.spatial).length() > 1e-9;
}

} // namespace game

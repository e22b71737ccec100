/*
 * Keeps scrolling entities within their box. scroll() gives an entity its velocity, its
 * MotionBounds and the two systems that work on them. From then on, each update takes an edge flag
 * from the MotionBounds and either carries the entity to the opposite edge or sends it back along
 * that axis. A reversal with turnAround is a tween that outlasts the update, and turningAround
 * keeps the entity from being handled again until the tween is done.
 */
#include "game/activity/hungryshark/scrollingAssetsSystem/ScrollingAssetSystem.h"

#include "engine/group/OwningGroup.h"
#include "engine/util/TweenUtils.h"
#include "game/systems/motion/BoundsCheckSystem.h"

namespace game {

namespace {

struct ReachedEdge {
    bool horizontal; // Whether the entity travels along the x axis.
    double reached, opposite;
};

// Clears the flags of the edges that lie ahead. One that lies behind is ignored, so that nothing is turned twice.
std::optional<ReachedEdge> takeReachedEdge(MotionBounds& bounds, Point velocity) {
    std::optional<ReachedEdge> edge;
    const auto test = [&](bool& flag, bool isAhead, ReachedEdge candidate) {
        // A later candidate replaces an earlier one although both flags are cleared, so in a
        // corner only one axis is handled.
        if (isAhead && std::exchange(flag, false)) edge = candidate;
    };
    const Rectangle& box = *bounds.box;
    test(bounds.right, velocity.x > 0, {true, box.right(), box.left()});
    test(bounds.left, velocity.x < 0, {true, box.left(), box.right()});
    test(bounds.bottom, velocity.y > 0, {false, box.bottom(), box.top()});
    test(bounds.top, velocity.y < 0, {false, box.top(), box.bottom()});
    return edge;
}

void turnAround(ScrollingNode& node, bool horizontal) {
    constexpr double seconds = 0.5;
    const auto continueOn = [](Ref<ScrollingAsset>& asset, Ref<Motion>& motion, bool& horizontal, double& speed) {
        asset->turningAround = false;
        (horizontal ? motion->velocity.x : motion->velocity.y) = -speed;
    };
    const Ref<ScrollingAsset> asset = &*node.scrollingAsset;
    const Ref<Motion> motion = &*node.motion;
    // Read before zeroMotion() wipes it. With a speed of 200 and a scale of 1, the scale runs to
    // -1 and the speed is then -200.
    const double speed = horizontal ? motion->velocity.x : motion->velocity.y;
    const double scale = horizontal ? node.spatial->scaleX : node.spatial->scaleY;
    asset->turningAround = true;
    motion->zeroMotion(horizontal ? Motion::X : Motion::Y);
    TweenUtils::entityTo<Spatial>(
        node.entity, seconds, {{horizontal ? "scaleX" : "scaleY", -scale}},
        {.ease = Ease::Linear, .done = {asset.get(), continueOn, asset, motion, horizontal, speed}});
}

} // namespace

void ScrollingAssetSystem::updateNode(ScrollingNode& node, double time) {
    if (node.scrollingAsset->turningAround || !node.motionBounds->box) return;
    Motion& motion = *node.motion;
    const std::optional<ReachedEdge> edge = takeReachedEdge(*node.motionBounds, motion.velocity);
    if (!edge) return;

    Watched& position = edge->horizontal ? node.spatial->x : node.spatial->y;
    if (node.scrollingAsset->type == ScrollingAsset::WRAP) {
        // Keeps the overshoot, so that evenly spaced entities stay evenly spaced. In a box from
        // -100 to 740, an entity at 743 goes to -100 - (740 - 743) = -97.
        position = edge->opposite - (edge->reached - (edge->horizontal ? motion.x : motion.y));
        return;
    }
    double& velocity = edge->horizontal ? motion.velocity.x : motion.velocity.y;
    // Takes back the distance of one update before the entity turns: at a speed of 200 and 0.02
    // seconds, that is 4.
    position = position - velocity * time;
    if (node.scrollingAsset->turnAround) turnAround(node, edge->horizontal);
    else velocity = -velocity;
}

Ref<ScrollingAsset> scroll(const Ref<Entity>& entity, const Rectangle& box, Point velocity, ScrollingAsset::Type type) {
    entity->get<Motion>()->velocity = velocity;
    entity->add<MotionBounds>(box);
    runFor<BoundsCheckSystem>(entity);
    runFor<ScrollingAssetSystem>(entity);
    return entity->add<ScrollingAsset>(type);
}

} // namespace game

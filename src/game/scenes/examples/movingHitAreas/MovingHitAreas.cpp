/*
 * Makes the cart before the base class adds its collisions, and then ties presses to the cart, the
 * water and the platform. The handlers keep no state of their own: they read it from the entity's
 * Motion and change Motion or the path in place.
 */
#include "game/scenes/examples/movingHitAreas/MovingHitAreas.h"

#include "engine/components/Motion.h"
#include "game/creators/scene/HitCreator.h"
#include "game/data/scene/hit/HitData.h"
#include "game/data/scene/hit/HitType.h"
#include "game/util/EntityUtils.h"
#include "platform/display/Clip.h"

#include <algorithm>

namespace game::examples {

// The cart comes first: the template would make a mover of each clip whose name contains that word, but it passes over
// those that have an entity already.
void MovingHitAreas::addCollisions(AudioGroup* audioGroup) {
    const auto data = make<MovingHitData>();
    data->visible = "customMoverArt";
    const Ref<Entity> cart = HitCreator{.showHits = true}.createHit(art("customMover"), HitType::MOVING_PLATFORM,
                                                                    {.data = data, .group = this});
    cart->get<Motion>()->friction = {};
    cart->get<Motion>()->maxVelocity = {400, 400};
    EntityUtils::onPress(cart, {this, &MovingHitAreas::driveOrBrake}, false);
    ExampleScene::addCollisions(audioGroup);
}

void MovingHitAreas::loaded() {
    // The water starts at rest, and the first press sets it moving.
    thing("movingLiquid")->get<Motion>()->pause = true;
    EntityUtils::onPress(thing("movingLiquid"), {this, &MovingHitAreas::toggleLiquid}, false);
    EntityUtils::onPress(thing("sideways"), {this, &MovingHitAreas::sendBack}, false);
    ExampleScene::loaded();
}

void MovingHitAreas::toggleLiquid(Entity& liquid) { liquid.get<Motion>()->pause = !liquid.get<Motion>()->pause; }

void MovingHitAreas::sendBack(Entity& platform) {
    // A platform under way ignores the press.
    if (platform.get<Motion>()->velocity != Point{}) return;
    const Ref<MovingHitData> path = platform.get<MovingHitData>();
    std::ranges::reverse(path->points);
    // The reversed path is followed from its start: A, B, C becomes C, B, A, and index 0 now means
    // C.
    path->pointIndex = 0;
}

void MovingHitAreas::driveOrBrake(Entity& cart) {
    const Ref<Motion> motion = cart.get<Motion>();
    // The acceleration tells the two states apart. From 0 it becomes 100 without friction; the
    // next press sets it back to 0, and a friction of 500 slows the cart.
    const bool drive = motion->acceleration.x == 0;
    motion->acceleration.x = drive ? 100 : 0;
    motion->friction.x = drive ? 0 : 500;
}

} // namespace game::examples

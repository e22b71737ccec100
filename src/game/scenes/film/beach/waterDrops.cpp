/*
 * Drops water on a moving target until the caller cancels the story. spitAt makes the drops and
 * aims them, and hands each to its own fall, which watches it until it hits the player or reaches
 * the sea. All drops share `splashed`, through which the caller learns of a hit.
 */
#include "game/scenes/film/beach/waterDrops.h"

#include "engine/components/Motion.h"
#include "engine/data/display/BitmapWrapper.h"
#include "engine/group/OwningGroup.h"
#include "game/components/motion/RotateToVelocity.h"
#include "game/effects/WaterSplash.h"
#include "game/scene/Scene.h"
#include "game/scene/sceneEffects.h"
#include "game/systems/motion/RotateToVelocitySystem.h"
#include "game/util/EntityUtils.h"
#include "platform/display/Clip.h"

namespace game::film {

namespace {

constexpr double flight = 3;
// For a player who stands still: in 3 seconds a drop goes 600 to the left and falls 100 * 9 / 2 =
// 450 of the 500, so it comes within reach of him shortly afterwards.
constexpr Point farAway{600, -500}, velocity{-200, 0}, acceleration{0, 100}; // A drop falls in a wide arc.

Story fall(Scene& scene, Thing drop, Character player, Done splashed) {
    constexpr double reach = 35, sea = 1200;
    const auto isNear = [&] { return (Place(drop) - Place(player)).length() < reach; };
    while (drop.y() < sea && !isNear()) await(Done::nextFrame());
    // The loop also ends at the sea, so nearness is tested again before it counts as a hit.
    if (isNear()) {
        burst(&scene, drop, preset<WaterSplash>(2));
        splashed.finish();
    }
    scene.remove(drop);
}

} // namespace

Story spitAt(Scene& scene, Character player, Thing vehicle, Done splashed) {
    const Ref<BitmapWrapper> art =
        scene.convertToBitmapSprite(scene.getAsset("drop.swf").clip()->child<Container>("content"), {.swap = false});
    await(scene.wait(2));
    while (true) {
        const Thing drop(EntityUtils::createMovingEntity(&scene, art->duplicate()->sprite, scene.hitContainer()));
        // Leads the target by the way it makes during the flight: at a speed of 150 the drop
        // starts 450 further on.
        drop.put(Place(player) + farAway + Point{flight * vehicle->get<Motion>()->velocity.x, 0});
        Motion& motion = *drop->get<Motion>();
        motion.velocity = velocity;
        motion.acceleration = acceleration;
        drop->add<RotateToVelocity>(-90); // Its art falls down.
        runFor<RotateToVelocitySystem>(drop);
        // Not awaited, so the pause until the next drop, 3 to 5 seconds, runs while this one
        // falls.
        fall(scene, drop, player, splashed);
        await(scene.wait(flight + 2 * randomUnit()));
    }
}

} // namespace game::film

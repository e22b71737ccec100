/*
 * Flaps the wings and moves the bird towards a point that circles the blimp. Both phases advance
 * with time, but the point itself only moves on while the bird is near enough, so a bird left
 * behind chases a fixed spot beside the blimp until it has caught up.
 */
#include "game/scenes/map/map/BirdSystem.h"

#include "engine/util/GeomUtils.h"
#include "platform/display/Container.h"

#include <algorithm>
#include <numbers>

namespace game::map {

void BirdSystem::updateNode(BirdNode& node, double time) {
    Bird& bird = *node.bird;
    const auto advance = [&](double phase, double rate) {
        // The remainder lies between -pi and pi, so the phases stay small without a visible jump.
        return std::remainder(phase + rate * time, 2 * std::numbers::pi);
    };
    bird.flapTime = advance(bird.flapTime, bird.flapRate);
    bird.flockTime = advance(bird.flockTime, bird.flockRate);
    bird.wing1->setRotation(45 * std::sin(bird.flapTime));
    bird.wing2->setRotation(-bird.wing1->rotation());

    const Point blimp = node.display->displayObject->parent()->fromStage(bird.blimp->toStage({}));
    const Point gap = blimp + bird.offset - node.spatial->position();
    // A gap of 100 closes at 50 per second; one of 1000 is cut to 500 and gives 250, the top speed
    // along an axis.
    node.spatial->x += std::clamp(gap.x, -500.0, 500.0) * 0.5 * time;
    node.spatial->y += std::clamp(gap.y, -500.0, 500.0) * 0.5 * time;

    if (GeomUtils::distPoint(node.spatial->position(), blimp) <= bird.radius) bird.tempTime = bird.flockTime;
    // Used in the next update, since the gap above was measured with the old offset.
    bird.offset = {bird.radius * std::cos(bird.tempTime), bird.radius * std::sin(bird.tempTime) * 0.5};
}

} // namespace game::map

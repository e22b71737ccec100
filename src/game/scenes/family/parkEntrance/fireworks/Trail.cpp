/*
 * Draws each particle's streak in a layer of its own, found again by name on later runs, and
 * measures all streaks from one shared origin.
 */
#include "game/scenes/family/parkEntrance/fireworks/Trail.h"

#include "platform/display/Container.h"

namespace game::family {

namespace {

Container& trailLayer(Particle& particle) {
    Container& display = particle.container();
    if (const Ref<Container> layer = display.child<Container>("trail")) return *layer;
    const auto layer = make<Container>();
    layer->setName("trail");
    display.addAt(layer, 0);
    return *layer;
}

} // namespace

void Trail::operator()(std::span<Particle> particles, double) {
    for (Particle& particle : particles) {
        if (!origin_) origin_ = particle.position;
        const Point half = (particle.position - *origin_) * 0.5;
        Container& layer = trailLayer(particle);
        // For a particle 40 to the right of the origin, half.x is 20. The layer sits at -20, so
        // the line's end at 20 falls on the particle.
        layer.setPosition(half * -1);
        layer.drawing().lineStyle(thickness_ * particle.age / particle.lifetime, color_).lineTo(half.x, half.y);
    }
}

} // namespace game::family

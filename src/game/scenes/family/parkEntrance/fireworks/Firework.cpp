/*
 * Sets up the particles of a burst in one of two forms, chosen by whether a trail thickness is
 * given. Both share the ageing, gravity and fading; the counter, the image and the way the
 * particles spread differ.
 */
#include "game/scenes/family/parkEntrance/fireworks/Firework.h"

#include "game/scenes/family/parkEntrance/fireworks/Trail.h"
#include "platform/particles/actions.h"
#include "platform/particles/initializers.h"

namespace game::family {

void Firework::init(Color color, double size, double gravity, double lifetime, double trailThickness,
                    bool scaleEffect) {
    using namespace particles;
    // A lifetime of 1 lets particles live between 1 and 3 seconds.
    addInitializers(Lifetime{lifetime, lifetime + 2}, Scale{1, 2});
    addActions(Age{}, particles::Move{}, Accelerate{0, gravity}, Fade{});

    // NaN stands for "not given". It needs isnan(), as NaN is unequal even to itself.
    if (std::isnan(trailThickness)) {
        counter = make<BlastCounter>(40);
        addInitializers(Image{star(3, color)}, Position{DiscZone{{}, size}});
        if (scaleEffect) addActions(ScaleAll{2, 0});
        addActions(RandomDrift{gravity, gravity});
    } else {
        counter = make<BlastCounter>(20);
        addInitializers(Image{star(1 + trailThickness, color)}, Velocity{DiscZone{{}, size}});
        addActions(Trail(color, trailThickness));
        if (scaleEffect) addActions(Friction{size}, ScaleImage{3, 0});
    }
}

} // namespace game::family

/*
 * Drives particle emitters by hand, with fixed time steps, and compares the particles or the
 * picture drawn from them with values worked out beforehand. An emitter gets its counter first,
 * then its initializers and actions, and releases nothing before start(). Drawing goes through a
 * renderer that the emitter was added to, onto a transparent surface of 100 by 100, so an
 * untouched pixel reads as 0.
 */
#include "platform/display/Shape.h"
#include "platform/display/snapshot.h"
#include "platform/particles/BitmapParticleRenderer.h"
#include "platform/particles/actions.h"
#include "platform/particles/initializers.h"

#include <doctest/doctest.h>
#include <numbers>

using namespace platform;
using namespace particles;

namespace {

Ref<ParticleEmitter> emitterWith(ParticleCounter* counter) {
    const auto emitter = make<ParticleEmitter>();
    emitter->counter = counter;
    return emitter;
}

Ref<Surface> pictureOf(const DisplayObject& object) {
    const auto surface = make<Surface>(100, 100, true, 0);
    drawInto(*surface, object);
    return surface;
}

} // namespace

TEST_CASE("counters release the same number of particles at any frame rate") {
    Turn turn;
    for (const int frameRate : {10, 30, 60}) {
        // In two seconds a rate of 20.25 gives 40.5, so 40 whole particles; the odd quarter keeps
        // rounding errors of the summed frames away from a whole number. The pulses come at 0, 0.9
        // and 1.8 seconds, 3 times 5. No lifetime or ageing is set, so the particle count equals
        // the number released.
        const std::pair<Ref<ParticleCounter>, size_t> cases[] = {{make<SteadyCounter>(20.25), 40},
                                                                 {make<RandomCounter>(20.25, 20.25), 40},
                                                                 {make<BlastCounter>(7), 7},
                                                                 {make<PulseCounter>(5, 0.9), 15}};
        for (const auto& [counter, expected] : cases) {
            const auto emitter = emitterWith(counter);
            emitter->runAhead(5); // It has not started yet.
            emitter->start();
            for (int i = 0; i < 2 * frameRate; ++i) emitter->update(1. / frameRate);
            CHECK(emitter->particles().size() == expected);
        }
    }
}

TEST_CASE("a zone contains its own random points, and not what lies beside it") {
    // The outside points are near misses. (6, 6) lies in the hole of a ring around (5, 5), and (0,
    // 5) has a distance that fits the sector, 2 to 10, but an angle beyond its range. The second
    // disc has a negative inner radius, which must not spoil its random points.
    const std::pair<Zone2D, Point> cases[] = {
        {LineZone{{0, 0}, {10, 10}}, {5, 6}}, {DiscZone{{5, 5}, 10, 4}, {6, 6}},
        {DiscZone{{0, 0}, 10, -10}, {11, 0}}, {DiscSectorZone{{0, 0}, 10, 2, -std::numbers::pi, 0}, {0, 5}},
        {EllipseZone{{0, 0}, 50, 5}, {0, 6}}, {RectangleZone{10, 10, 0, -5}, {11, 0}}};
    for (const auto& [zone, outside] : cases) {
        CHECK_FALSE(zone.contains(outside));
        int inside = 0;
        for (int i = 0; i < 100; ++i) inside += zone.contains(zone.randomPoint());
        CHECK(inside == 100);
    }
}

TEST_CASE("particles start with the emitter's transform, move, age and die") {
    Turn turn;
    const auto emitter = emitterWith(make<BlastCounter>(1));
    emitter->position = {100, 100};
    emitter->rotation = 90;
    // The quarter turn applies to both vectors: the particle starts at (100, 100) + (0, 10) and
    // moves by (0, 20) a second.
    emitter->addInitializers(Position{PointZone{{10, 0}}}, Velocity{PointZone{{20, 0}}}, Lifetime{1});
    emitter->addActions(Age{Age::QuadOut}, Move{}, Fade{0.8, 0}, ColorChange{0xFF0000, 0x0000FF});
    emitter->start();
    emitter->runAhead(0.4);
    emitter->update(60); // A long frame counts as 0.1 s.
    const Particle& particle = emitter->particles()[0];
    // The age is 0.4 + 0.1 = 0.5 of a lifetime of 1, so y is 110 + 20 * 0.5 = 120. Eased by
    // QuadOut, a quarter of the way remains: alpha is 0.8 * 0.25 = 0.2, red 255 * 0.25 = 0x40 and
    // blue 255 * 0.75 = 0xBF.
    CHECK(particle.position.x == doctest::Approx(100));
    CHECK(particle.position.y == doctest::Approx(120));
    CHECK(particle.alpha == doctest::Approx(0.2));
    CHECK(particle.color == 0xFF4000BF);
    emitter->runAhead(0.6);
    CHECK(emitter->particles().empty());
}

TEST_CASE("negative, infinite and NaN settings neither hang an emitter nor let it grow without bound") {
    Turn turn;
    for (const double bad : {-5., 1e18, double(INFINITY), double(NAN)}) {
        // The bad value goes into the counters as well as the image, lifetime, scale, velocity and
        // frame time. The last counter has an ordinary rate, so that the other settings are tried
        // with a sound counter too.
        const Ref<ParticleCounter> counters[] = {make<SteadyCounter>(bad), make<RandomCounter>(bad, bad),
                                                 make<BlastCounter>(bad), make<PulseCounter>(bad, 1 / bad),
                                                 make<SteadyCounter>(50)};
        for (const Ref<ParticleCounter>& counter : counters) {
            const auto emitter = emitterWith(counter);
            emitter->addInitializers(Image{dot(bad)}, Lifetime{bad}, Scale{bad}, Velocity{DiscZone{{0, 0}, bad}});
            emitter->addActions(Age{}, Move{});
            const auto renderer = make<ParticleRenderer>();
            renderer->addEmitter(emitter);
            emitter->start();
            emitter->update(bad);
            emitter->runAhead(0.2);
            CHECK(emitter->particles().size() <= ParticleEmitter::maxParticles);
            CHECK_FALSE(pictureOf(*renderer)->anythingVisible());
        }
    }
}

TEST_CASE("a particle looks like its image drawn as a shape with the same transform and tint") {
    Turn turn;
    // The origin is off the rectangle's centre, so a turn around the wrong point would show.
    const SharedArt art = Drawing().beginFill(0xFFFFFF).rectangle(-15, -5, 40, 10).art();
    for (const double radians : {0., 1.1, std::numbers::pi / 2, -2.5}) {
        CAPTURE(radians);
        const auto emitter = emitterWith(make<BlastCounter>(1));
        emitter->position = {50, 50};
        emitter->addInitializers(Image{make<ParticleImage>(make<Shape>(art).get())}, AbsoluteRotation{radians},
                                 Scale{1.5}, Alpha{0.5}, ColorBetween{0xFF0000});
        const auto renderer = make<ParticleRenderer>();
        renderer->addEmitter(emitter);
        emitter->start();
        const auto shapes = make<Container>();
        Shape* shape = shapes->add(make<Shape>(art));
        // Read from right to left: the art is scaled, turned, then moved. The matrix takes
        // degrees, the particle radians.
        shape->setMatrix(Matrix::moved(50, 50) * Matrix::turned(radians * 180 / std::numbers::pi) *
                         Matrix::scaled(1.5, 1.5));
        shape->setAlpha(0.5);

        const auto actual = pictureOf(*renderer), expected = pictureOf(*shapes);
        // Only alpha is compared, as the shape stays white while the particle is red. The
        // tolerance of 40 in 255 leaves room for differences in smoothing along the edges.
        int worst = 0;
        for (int y = 0; y < 100; ++y)
            for (int x = 0; x < 100; ++x)
                worst = std::max(worst,
                                 std::abs(int(alphaOf(actual->pixel32(x, y))) - int(alphaOf(expected->pixel32(x, y)))));
        CHECK(worst < 40);
        CHECK(actual->pixel32(50, 50) == 0x80FF0000);
    }
}

TEST_CASE("a bitmap renderer clips to its canvas, and a particle's own display object goes with the particle") {
    Turn turn;
    const auto emitter = emitterWith(make<BlastCounter>(1));
    emitter->position = {50, 50};
    emitter->addInitializers(Image{dot(20)}, Lifetime{1});
    // An action may be a plain lambda. Asking for the container gives the particle its own display
    // object, which becomes a child of the renderer.
    emitter->addActions(Age{}, [](Batch batch, double) { batch[0].container(); });
    const auto renderer = make<BitmapParticleRenderer>(Rectangle{45, 0, 55, 100});
    renderer->addEmitter(emitter);
    emitter->start();
    // In the first round no update has run yet, so there is no child; the update at its end
    // creates one. The dot covers x 30 to 70 and the canvas starts at 45, so 60 shows and 40 is
    // cut off in both rounds.
    for (const int children : {0, 1}) {
        CHECK(renderer->numChildren() == children);
        CHECK(pictureOf(*renderer)->pixel32(60, 50) == 0xFFFFFFFF);
        CHECK(pictureOf(*renderer)->pixel32(40, 50) == 0);
        emitter->update(0.1);
    }
    emitter->runAhead(1);
    CHECK(renderer->numChildren() == 0);
    CHECK_FALSE(pictureOf(*renderer)->anythingVisible());
}

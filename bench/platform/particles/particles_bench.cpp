// Particles and darkness on a screen of 1138 × 640, each beside the general way to draw the same.

#include "allocations.h"
#include "platform/display/Darkness.h"
#include "platform/display/Shape.h"
#include "platform/display/Stage.h"
#include "platform/paint/DrawList.h"
#include "platform/particles/ParticleRenderer.h"
#include "platform/particles/actions.h"
#include "platform/particles/initializers.h"

#include <benchmark/benchmark.h>

using namespace platform;

namespace {

// A screen with a tree of its own. The list and the painter stay from frame to frame, so their
// memory can be used again.
struct EffectScreen {
    Ref<Container> root = make<Container>();
    Pixels pixels{1138, 640, 0xFF406080};
    DrawList list;
    Painter painter;

    void paint() {
        // Without this the commands of earlier frames would still be in the list.
        list.commands.clear();
        root->render(list, {}, {});
        painter.paint(list, pixels);
    }
};

Ref<ParticleEmitter> steadyCloud(double live) {
    using namespace particles;
    const auto emitter = make<ParticleEmitter>();
    // With a lifetime of 1, the number emitted in a second is also about the number alive.
    emitter->counter = make<SteadyCounter>(live);
    emitter->addInitializers(Image{dot(3)}, Position{RectangleZone{50, 50, 1088, 590}}, Velocity{DiscZone{{0, 0}, 50}},
                             Lifetime{1});
    emitter->addActions(Move{}, Age{}, Fade{}, ScaleImage{1.5, 0.5});
    emitter->start();
    // Runs for two lifetimes, so the cloud is full before the first measured frame.
    emitter->runAhead(2);
    return emitter;
}

template <class Frame> void countAllocations(benchmark::State& state, Frame frame) {
    // Ten frames go ahead uncounted, so buffers that grow at the start do not show up as
    // allocations of a steady frame.
    for (int i = 0; i < 10; ++i) frame();
    const int64_t before = allocations();
    for (auto _ : state) frame();
    // An average for one frame, which need not be a whole number.
    state.counters["allocations"] = double(allocations() - before) / double(state.iterations());
}

void updateParticles(benchmark::State& state) {
    const auto emitter = steadyCloud(double(state.range(0)));
    const auto renderer = make<ParticleRenderer>();
    // The emitter has a renderer as it would on a screen, though nothing is painted here.
    renderer->addEmitter(emitter);
    countAllocations(state, [&] { emitter->update(1. / 60); });
}

void paintParticles(benchmark::State& state) {
    EffectScreen screen;
    // The emitter is not updated, so the same particles are painted each time. The run with 0
    // particles shows what the screen alone costs.
    screen.root->add(make<ParticleRenderer>())->addEmitter(steadyCloud(double(state.range(0))));
    countAllocations(state, [&] { screen.paint(); });
}

void paintParticlesAsShapes(benchmark::State& state) {
    EffectScreen screen;
    const auto emitter = steadyCloud(1000);
    // One drawing for all the shapes, with the same radius as the dots of the cloud.
    const SharedArt dot = Drawing().beginFill(0xFFFFFF).circle(0, 0, 3).art();
    // Takes over position, scale and alpha once; afterwards the shapes keep their places within
    // the root.
    for (const Particle& particle : emitter->particles()) {
        Shape* shape = screen.root->add(make<Shape>(dot));
        shape->setPosition(particle.position);
        shape->setScale(particle.scale);
        shape->setAlpha(particle.alpha);
    }
    countAllocations(state, [&] {
        // A shift by a fraction gives the shapes new positions on the screen in each frame; it
        // starts over at 40.
        screen.root->setX(std::fmod(screen.root->x() + 0.37, 40));
        screen.paint();
    });
}

// Light 1 in frame 60 is at 220 + 350 + 10 = 580 and 320 + 29 = 349. The periods 50 and 31 let the
// path repeat only after 1550 frames.
Point lightAt(int light, int frame) { return {220. + 350 * light + frame % 50, 320. + frame % 31}; }

void paintDarkness(benchmark::State& state) {
    EffectScreen screen;
    Darkness* darkness = screen.root->add(make<Darkness>(Point{1138, 640}, 0));
    int frame = 0;
    countAllocations(state, [&] {
        std::vector<Darkness::Hole> lights;
        // The frame number advances with each light, so by three for one painted frame.
        for (int i = 0; i < 3; ++i) lights.push_back({lightAt(i, ++frame), 200, true, 0, 0xE6000000});
        // An alpha of 0xE6 is 230 of 255, the 0.9 of the vector variant.
        darkness->set(0xE6000000, std::move(lights));
        screen.paint();
    });
}

void paintDarknessAsVectorArt(benchmark::State& state) {
    EffectScreen screen;
    int frame = 0;
    countAllocations(state, [&] {
        // The circles belong to the same fill as the rectangle and so cut holes in it, which the
        // gradients then fill.
        Drawing& pen = screen.root->drawing().clear().beginFill(0, 0.9).rectangle(0, 0, 1138, 640);
        ++frame;
        for (int i = 0; i < 3; ++i) pen.circle(lightAt(i, frame).x, lightAt(i, frame).y, 200);
        for (int i = 0; i < 3; ++i) {
            const auto [x, y] = lightAt(i, frame);
            // Goes from clear in the middle to 0.9 at the rim, where it meets the darkness around
            // it.
            pen.beginFill(radialGradient({x - 200, y - 200, 400, 400}, {{0, 0, 0}, {0, 0.9, 255}})).circle(x, y, 200);
        }
        screen.paint();
    });
}

} // namespace

BENCHMARK(updateParticles)->Arg(1000)->Arg(10'000)->Unit(benchmark::kMillisecond);
BENCHMARK(paintParticles)->Arg(0)->Arg(1000)->Arg(10'000)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime();
BENCHMARK(paintParticlesAsShapes)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime();
BENCHMARK(paintDarkness)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime();
BENCHMARK(paintDarknessAsVectorArt)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime();

/*
 * Measures collisions in a generated level: a step of 200 bodies among a varying number of clip
 * hits, and the setup of the hits themselves. CollisionLevel composes an SVG and parses it once,
 * in its constructor. From that definition build makes a new layer and scene, as often as it is
 * called. It must come before addColliders, which puts bodies into that scene. The step benchmark
 * sends hits to sleep between the two calls, so the bodies stay awake.
 */
#include "art-compiler/svg/svg.h"
#include "engine/ShellApi.h"
#include "engine/components/Edge.h"
#include "engine/components/Id.h"
#include "engine/managers/GroupManager.h"
#include "engine/systems/MotionSystem.h"
#include "game/components/hit/colliders.h"
#include "game/group/CollisionGroup.h"
#include "game/systems/motion/PositionSmoothingSystem.h"
#include "game/systems/motion/SceneObjectMotionSystem.h"
#include "game/util/EntityUtils.h"
#include "game/util/MotionUtils.h"
#include "platform/display/Clip.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>

using namespace game;

namespace {

// A level of 4000 by 2000 with painted floors, walls and a pool, and clip hits of five kinds.
struct CollisionLevel {
    explicit CollisionLevel(int64_t clipHits) {
        std::string svg = "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 4000 2000'><g id='bitmapHits'>"
                          "<path d='M0 1900C900 1700 2000 2000 4000 1800V2000H0zM300 1200H1700V1240H300z' fill='#0f0'/>"
                          "<path d='M0 0H40V1850H0zM3960 0H4000V1780H3960z' fill='#00f'/>"
                          "<rect x='2500' y='1500' width='600' height='300' fill='#0ff'/></g>";
        const char* kinds[] = {"platform", "platform", "platform", "wall", "ceiling", "bounce", "zone"};
        // The remainders scatter the hits over the level and cycle through the kinds: hit 10
        // becomes wall10 at x 3970, y 510.
        for (int64_t i = 0; i < clipHits; ++i)
            svg += fmt::format(
                "<g id='{}{}' transform='translate({} {})'><rect x='-60' y='-20' width='120' height='40'/></g>",
                kinds[i % 7], i, i * 397 % 4000, 200 + i * 631 % 1500);
        definition = art::readSvg(svg + "</svg>");
    }

    void build() {
        layer = make<Clip>(definition);
        scene = groups->create<Group>();
        make<CollisionGroup>()->setupScene(scene, hits, layer);
    }

    void addColliders(int count) {
        scene->addSystem<MotionSystem>();
        scene->addSystem<SceneObjectMotionSystem>();
        for (int i = 0; i < count; ++i) {
            const auto art = make<Clip>();
            art->drawing().beginFill(0).rectangle(-10, -20, 20, 40).endFill();
            // Spreads the bodies over the width, with heights that wrap after 1500: body 30 starts
            // at x 670, y 190.
            art->setPosition({100. + 19 * i, 100. + i * 53 % 1500});
            const Ref<Entity> body = EntityUtils::createMovingEntity(scene, art, layer);
            body->add<Id>(std::to_string(i));
            body->add<Edge>(-10, -20, 20, 40);
            body->add<SceneObjectMotion>(false, 0);
            body->add<MotionBounds>(Rectangle{0, 0, 4000, 2000});
            body->get<Motion>()->maxVelocity = {800, 1000};
            MotionUtils::addColliders(body);
            body->add<ZoneCollider>();
            body->get<WaterCollider>()->ignoreSplash = true;
            bodies.push_back(body->get<Motion>());
        }
    }

    Ref<Engine> engine = make<Engine>();
    Ref<ShellApi> shell = make<ShellApi>();
    // Uses the shell and the engine, so it has to be declared after both.
    Ref<GroupManager> groups = shell->addManager(make<GroupManager>(engine));
    // The colours tie these hits to the fills under bitmapHits in the constructor: #0f0 is the
    // floor, #00f the rock and #0ff the pool. Change them together.
    Xml hits = Xml::read("<hits><hit id='floor' color='0x00FF00' platform='true'><c type='platform'/></hit>"
                         "<hit id='rock' color='0x0000FF'><c type='wall'/></hit>"
                         "<hit id='pool' color='0x00FFFF'><c type='water'/></hit></hits>");
    decltype(art::readSvg("")) definition;
    Ref<Clip> layer;
    Ref<Group> scene;
    std::vector<Ref<Motion>> bodies;
};

} // namespace

// One frame with one motion step, in which 200 colliders run and jump. The arguments are the number of clip hits, and
// how many of them are awake.
static void collisionStep(benchmark::State& state) {
    Turn turn;
    CollisionLevel level(state.range(0));
    level.build();
    // Counts just the entities with a Spatial. With 100 as the second argument, the first hundred
    // of them stay awake and the others sleep.
    int64_t index = 0;
    for (const Ref<Entity>& entity : level.engine->entities())
        if (entity->has<Spatial>()) entity->sleeping = index++ >= state.range(1);
    level.addColliders(200);

    size_t step = 0;
    for (auto _ : state) {
        // Kicks every fortieth body, five of the 200 in a step, so each gets a new velocity once
        // in 40 steps. As step / 80 changes after two such rounds, body 0 is sent left at steps 0
        // and 40, and right at 80 and 120.
        for (size_t i = step % 40; i < level.bodies.size(); i += 40)
            level.bodies[i]->velocity = {(step / 80 + i) % 2 ? 800. : -800., -900};
        ++step;
        level.engine->update(1. / 30);
    }
}
BENCHMARK(collisionStep)
    ->Args({0, 0})
    ->Args({100, 100})
    ->Args({1000, 1000})
    ->Args({1000, 100})
    ->Unit(benchmark::kMicrosecond);

// Times building and removing together. The SVG is parsed before the loop and stays out of the
// result.
static void collisionSetup(benchmark::State& state) {
    CollisionLevel level(100);
    for (auto _ : state) {
        Turn turn;
        level.build();
        level.scene->remove();
    }
}
BENCHMARK(collisionSetup)->Unit(benchmark::kMillisecond);

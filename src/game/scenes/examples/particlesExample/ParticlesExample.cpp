/*
 * Builds each effect from the same three pieces: a counter decides how many particles appear,
 * initializers give a new particle its look and starting values, and actions change it while it
 * lives. The finished emitter goes to emit() with a position in the scene, or to EmitterCreator
 * where it needs a renderer of its own or covers the whole scene. Positive y points down, so a
 * negative y velocity rises and a positive acceleration acts as gravity.
 */
#include "game/scenes/examples/particlesExample/ParticlesExample.h"

#include "engine/ShellApi.h"
#include "engine/data/display/SharedBitmap.h"
#include "engine/util/BitmapUtils.h"
#include "game/scene/sceneEffects.h"
#include "game/scenes/examples/particlesExample/particles/ParticleExample1.h"
#include "game/util/EmitterCreator.h"
#include "platform/display/Clip.h"
#include "platform/particles/BitmapParticleRenderer.h"
#include "platform/particles/actions.h"
#include "platform/particles/initializers.h"

#include <numbers>

namespace game::examples {

using namespace particles;
using std::numbers::pi;

void ParticlesExample::loaded() {
    PlatformerGameScene::loaded();
    basicEmitter();
    customEmitter();
    bitmapEmitter();
    bitmapRendererEmitter();
    externalAssetEmitter();
    viewportEmitter();
}

void ParticlesExample::basicEmitter() {
    // An emitter holds its own particles, so each place gets a separate preset.
    emit(this, {500, 800}, preset<ParticleExample1>());
    emit(this, {600, 800}, preset<ParticleExample1>());
}

void ParticlesExample::customEmitter() {
    const auto dots = make<ParticleEmitter>();
    dots->counter = make<RandomCounter>(10, 30);
    // A dot rises at 60 and is pulled down at 200, so it turns after 0.3 seconds and falls for the
    // rest of its life. Sideways it moves at anything from -50 to 50.
    dots->addInitializers(Image{dot(2, 0xFF00FF)}, Position{DiscZone{{0, 0}, 20}},
                          Velocity{LineZone{{-50, -60}, {50, -60}}}, Lifetime{1, 1.25});
    dots->addActions(Age{Age::QuadIn}, particles::Move{}, Accelerate{0, 200});
    emit(this, {800, 800}, dots);

    const auto stars = make<ParticleEmitter>();
    stars->counter = make<SteadyCounter>(10);
    stars->addInitializers(Image{star(8)}, ColorBetween{0x990011, 0x4400FF}, Alpha{1, 2},
                           Position{RectangleZone{-25, -25, 25, 25}}, Velocity{LineZone{{-50, -120}, {50, -80}}},
                           Lifetime{1, 2});
    // Age ends a star when its lifetime is over, and its progress also drives Fade and ScaleImage,
    // which shrinks the star to a fifth.
    stars->addActions(Age{Age::QuadIn}, particles::Move{}, Accelerate{0, 200}, RandomDrift{15, 15}, Fade{},
                      ScaleImage{1, 0.2});
    emit(this, {900, 800}, stars);
}

void ParticlesExample::bitmapEmitter() {
    const Ref<Clip> art = getAsset("shard.swf").clip();
    // Without the picture this effect is left out, and loaded() goes on with the others.
    if (!art) return;
    const auto shards = make<ParticleEmitter>();
    shards->counter = make<PulseCounter>(20, 3);
    shards->addInitializers(Image{picture(BitmapUtils::createBitmapData(*art)->pixels())}, Lifetime{12, 15},
                            Velocity{DiscZone{{0, 0}, 200, -10}}, Scale{0.1, 0.7});
    shards->addActions(Age{}, particles::Move{}, RotateToDirection{}, Accelerate{0, 620});
    emit(this, {1100, 700}, shards);
}

void ParticlesExample::bitmapRendererEmitter() {
    const auto spray = make<ParticleEmitter>();
    spray->counter = make<RandomCounter>(50, 500);
    // The sector runs from 0 to 15 degrees, so the drops leave to the right and slightly
    // downwards, at a speed between 100 and 200.
    spray->addInitializers(Image{dot(4, 0x1878A8)}, Velocity{DiscSectorZone{{0, 0}, 200, 100, 0, pi / 12}},
                           Lifetime{0.25, 1});
    spray->addActions(Age{}, particles::Move{}, ScaleAll{1, 0}, RandomDrift{150, 150}, Accelerate{0, 500});
    // The canvas spans 1290 to 1490 across and 790 to 1040 down. The emitter at (1300, 800) lies
    // just inside its upper left corner, and drops that leave the canvas are not drawn.
    const auto canvas = make<BitmapParticleRenderer>(Rectangle{1290, 790, 200, 250});
    EmitterCreator::createBitmapRenderer(this, hitContainer(), canvas, spray, {.offset = {1300, 800}});
}

void ParticlesExample::externalAssetEmitter() {
    const auto skulls = make<ParticleEmitter>();
    skulls->counter = make<PulseCounter>(5, 2);
    // Angles from -pi to 0 are the upper half of the circle, so the skulls are thrown upwards.
    skulls->addInitializers(Choice{{Image{EmitterCreator::externalImage(this, "particles/skull.swf")}}},
                            Lifetime{12, 30}, Velocity{DiscSectorZone{{0, 0}, 200, 10, -pi, 0}},
                            Position{DiscZone{{0, 0}, 4}}, Rotation{0, 2 * pi}, Scale{0.4, 0.5});
    skulls->addActions(Age{}, particles::Move{}, Accelerate{0, 320}, LinearDrag{2}, AntiGravity{100, {100, 100}, 4},
                       CircularAcceleration{100, 3}, RandomDrift{300, 0});
    emit(this, {1500, 700}, skulls);
}

void ParticlesExample::viewportEmitter() {
    const auto [width, height] = shellApi->viewport();
    const auto snow = make<ParticleEmitter>();
    snow->counter = make<RandomCounter>(1, 5);
    snow->addInitializers(Image{blob(2)}, Position{RectangleZone{0, 0, width, 1}},
                          Velocity{LineZone{{-100, 50}, {100, 200}}}, Scale{0.75, 1.25});
    // A flake has no lifetime, so the zone has to end it. It reaches one viewport beyond the
    // edges: at a width of 960, x may run from -960 to 1920, and a flake that drifts out of sight
    // can come back.
    snow->addActions(particles::Move{}, RandomDrift{300, -25},
                     DeathZone{RectangleZone{-width, -height, 2 * width, 2 * height}, DeathZone::SafeInside});
    EmitterCreator::createSceneWide(this, snow, false);
}

} // namespace game::examples

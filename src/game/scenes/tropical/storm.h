#pragma once
// The weather that Bob-a-Job makes:
//
//     addStorm(this, layer, {-width / 2, -height / 2, width, height});
//     emit(clip("exit.rainContainer"), downpour({0, 0, 200, 300}));

#include "game/gameNamespace.h"
#include "platform/base/geometry.h"
#include "platform/particles/ParticleEmitter.h"

namespace platform {
class Container;
}
namespace game {
class Scene;
}

namespace game::tropical {

// Rain over an area, as dense as the device can draw.
Ref<ParticleEmitter> downpour(const Rectangle& area);

constexpr double veilAlpha = 0.4; // How dark the rain makes the island.
// Adds rain and a dark veil over an area of the layer, behind everything else in it. They let taps through.
void addStorm(Scene* scene, Container* layer, const Rectangle& area);

} // namespace game::tropical

#pragma once
#include "game/scene/template/PlatformerGameScene.h"

namespace platform {
class ParticleEmitter;
}

namespace game::examples {

// Demonstrates the ways to build a particle effect, from left to right: from a preset, assembled in place, with a
// bitmap image, with a bitmap renderer, with an image from a file, and across the whole screen.
class ParticlesExample : public PlatformerGameScene {
public:
    void loaded() override;

private:
    void basicEmitter();
    void customEmitter();
    void bitmapEmitter();
    void bitmapRendererEmitter();
    void externalAssetEmitter();
    void viewportEmitter();
};

} // namespace game::examples

#pragma once
#include "engine/components/Spatial.h"
#include "game/components/Emitter.h"
#include "vessa/GameSystem.h"

namespace engine {
class CameraSystem;
}

namespace game {

struct ParticleMovementNode : Node {
    Slot<Spatial> spatial;
    Slot<Emitter> emitter;
    Slot<ParticleMovement> particleMovement;
};

// Shifts the live particles of screen-wide effects against the camera, so that they stay in place in the scene.
class ParticleMovementSystem : public System {
public:
    explicit ParticleMovementSystem(CameraSystem* camera);
    ~ParticleMovementSystem() override;
    void update(double time) override;

private:
    Nodes<ParticleMovementNode> nodes_{this};
    Ref<CameraSystem> camera_;
    Point lastOffset_;
};

} // namespace game

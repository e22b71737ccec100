#pragma once
#include "game/gameNamespace.h"
#include "game/scene/Scene.h"
#include "platform/files/Content.h"

namespace game {
class Input;
}

namespace game::examples {

// Demonstrates three ways to move an entity: tweens, waves and velocity. A press throws another ball into the room.
class StandaloneMotion : public Scene {
public:
    void load() override;
    void loaded() override;

private:
    void addSystems();
    Ref<Entity> addBall(const Content& art, Point place);
    void addTweenBall(const Content& art, Point place);
    Story applyTween(Thing ball);
    void addWaveBall(const Content& art, Point place, double radians);
    void addVelocityBall(const Content& art, Point place);
    void handleInputDown(Input&);
};

} // namespace game::examples

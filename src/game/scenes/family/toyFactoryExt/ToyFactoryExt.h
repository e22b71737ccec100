#pragma once
#include "game/scenes/family/FamilyScene.h"

namespace game::family {

// The toy factory from outside. Paloma Blanca lets nobody through the gate who has not passed the matching game.
class ToyFactoryExt : public FamilyScene {
public:
    ToyFactoryExt() : FamilyScene(FOUND_AMBER) {}
    void loaded() override;

private:
    void finishedActivity(const ActivityResult& result) override;
    Story openGate();

    Story guard_;
};

} // namespace game::family

#pragma once
#include "game/scenes/family/FamilyScene.h"

namespace game::family {

// The factory's conveyor belt. Three toys ride past, and the player must name all of them in a row.
class ToyFactoryConveyor : public FamilyScene {
public:
    ToyFactoryConveyor() : FamilyScene(FOUND_AMBER) {}
    void loaded() override;

private:
    Story playGame();
    Story bringToy(int toy);
    Story askAbout(int toy, Done answered);
    void writeOnSign(std::string question);

    Thing belt_, toy_;
    bool toyIsOut_ = false; // A toy rests in the middle of the belt.
};

} // namespace game::family

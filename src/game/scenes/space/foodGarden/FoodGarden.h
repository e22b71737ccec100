#pragma once
#include "game/scenes/space/SpaceScene.h"

namespace game::space {

// Fran's garden, where a machine grows as many fruits and vegetables as one asks it for. The hedge is watching.
class FoodGarden : public SpaceScene {
public:
    void loaded() override;

private:
    Story growFood();

    // --- The machine. Plants are numbered from 1.
    void setUpBoard();
    void useBoard(bool on); // A closed board leads whoever taps it to Fran.
    void clearBoard();
    void choosePlant(Entity&, int plant);
    void typeDigit(Entity&, int digit);
    void erase();
    bool isAnswer(int question) const;
    Story grow();

    std::vector<Thing> plantButtons_;
    Thing start_;
    Ref<TextField> display_;
    int plant_ = 0; // The chosen one, or 0.

    // --- The eyes
    Story lookAround(std::string eye);
    Story blink(std::string eye);
};

} // namespace game::space

#pragma once
#include "game/scenes/space/SpaceScene.h"

namespace game::space {

// Ben's kitchen. The dark green trickster plays with the food, which flies about until the player has made sandwiches
// of it: a machine catches one food after another, and presses it if the player taps the button in time.
class FoodBeamAway : public SpaceScene {
public:
    void loaded() override;

private:
    Story makeSandwiches();

    // --- The machine. Foods are numbered from 1.
    void setUpMachine();
    void useMachine(bool on); // One that is switched off leads whoever taps it to Ben.
    Story fillSandwich();
    Story catchFood(int food);
    int nextFood();
    void callFood(Entity& food, int number);
    bool isRight(int question) const;
    Story closeSandwich(bool right);
    Story praise(Done closed);
    Thing food(int number) const { return foods_[number - 1]; }
    Story sendHome(int food);
    void returnFoods();
    void hideFoods();

    std::vector<Thing> foods_;
    std::vector<int> inPlay_, queue_, sandwich_; // Which foods fly about, are caught next, and have been pressed.
    std::vector<int> called_;                    // The foods that the player has tapped. They come first.
    int caught_ = 0;                             // The food that the machine holds, or 0.
    Done call_;
    Thing button_;
};

} // namespace game::space

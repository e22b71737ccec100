#pragma once
#include "game/scenes/tropical/TropicalScene.h"

namespace game::tropical {

// The supermarket. The player fetches what Granny Smith would like, one thing after another, and puts it on the belt.
class FoodSupermarket : public TropicalScene {
public:
    void loaded() override;

private:
    void setUpProduce();
    void openShelves(bool open);
    void talkToGrannySmith();
    Story shop();
    void askFor(int item);
    Story grabProduce();
    Story checkOut(Thing produce);

    std::vector<Thing> produce_, shelves_; // Each shelf holds the produce with its index.
    int carriedItem_ = -1;
    Signal<> broughtItem_;
};

} // namespace game::tropical

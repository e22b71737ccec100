#pragma once
#include "game/scenes/start/startScreen/groups/SlidingPanel.h"

namespace game::start {

// Asks for the player's age, with a button for each from 5 to 13.
class AgeGroup : public SlidingPanel {
public:
    explicit AgeGroup(Container* container = nullptr);

    Signal<int> clicked; // The age, or -1 for a player who is older.

    void loaded() override;

private:
    void choose(int age);
};

} // namespace game::start

#pragma once
#include "game/scenes/future/FutureScene.h"

namespace game::future {

// The city under the sea. Trevor used to build sandcastles, and has lost the plans of his first house.
class Atlantis : public FutureScene {
public:
    void loaded() override;

private:
    Story losePlans();
    Story orderPlans();
    Story layOutCity();

    Character trevor_;
};

} // namespace game::future

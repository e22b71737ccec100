#pragma once
#include "game/scenes/future/FutureScene.h"

namespace game::future {

// The studio, where four children shout for the animals that they would like to see.
class WildInt : public FutureScene {
public:
    void loaded() override;

private:
    Story quiz();
    Story showButtons(bool show);
    Story shout(std::string line);
    Story giveMask();

    Character lisa_;
    std::vector<Thing> buttons_;
};

} // namespace game::future

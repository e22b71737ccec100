#pragma once
#include "game/scenes/future/FutureScene.h"

namespace game::future {

// Lisa used to be afraid of cats. Now she films lions, and needs help with her film.
class WildExt : public FutureScene {
public:
    void loaded() override;

private:
    Story editVideo();
    void friendIsSafe() override { goHome(); }
    Story goHome();

    Character lisa_;
};

} // namespace game::future

#pragma once
#include "game/scenes/future/FutureScene.h"

namespace game::future {

// The garden before the arts centre. One walks into a trumpet to get inside.
class ArtsExt : public FutureScene {
public:
    void loaded() override {
        FutureScene::loaded();
        if (!stored(std::string(SAVED) + ZARAVA)) showWay("painter");
        remindOfMuseum(ZARAVA);
    }
};

} // namespace game::future

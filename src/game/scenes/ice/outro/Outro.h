#pragma once
#include "game/scenes/ice/IceScene.h"

namespace game::ice {

// The morning after: the sun comes out, and the professor and his friends go home.
class Outro : public IceScene {
public:
    void loaded() override;

private:
    Story sayGoodbye();
    void endPopupRemoved() override;
};

} // namespace game::ice

#pragma once
#include "game/scenes/ice/IceScene.h"

namespace game::ice {

// The lab, where all wear coats but one: the man who works for Professor Ice.
class ScienceLab : public IceScene {
public:
    void loaded() override;

private:
    void openWay() { clip("skiStop").stop("on"); }
    Story arrest();
};

} // namespace game::ice

#pragma once
#include "game/scenes/ice/IceScene.h"

namespace game {
class Input;
}

namespace game::ice {

// The harbour, where the player lands in a rowing boat. Finn and Dylan are frozen in a block of ice, until the player
// has pushed a heater up to it and put a battery in.
class ZeroExt : public IceScene {
public:
    void init(Container* parentContainer = nullptr) override;
    void loaded() override;

private:
    Story arrive();

    void freezeChildren();
    Story thaw();

    void setUpHeater();
    Story letHeaterBePushed();
    Story useBattery();

    Thing heaterBox_; // The invisible crate that the heater's art follows.
};

} // namespace game::ice

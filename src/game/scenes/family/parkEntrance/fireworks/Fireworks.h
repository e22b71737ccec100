#pragma once

#include "game/ui/popup/Popup.h"
#include "platform/paint/color.h"

namespace game::family {

// The show that ends the island: a night sky with 21 rockets, which come ever faster. The player cannot close it.
class Fireworks : public Popup {
public:
    static constexpr double slideSeconds = 2; // How long the sky takes to come down.

    Fireworks() { pauseParent = false; }

    void load() override;

private:
    void build() override;
    void closing() override;
    Story show();
    Story launchFireWork();
    Story bloom(Point centre, Color color);
    Story lightUp(double x, Color color); // A burst lights up the children below it.

    Thing audience_;
};

} // namespace game::family

#pragma once

#include "game/ui/popup/Popup.h"

namespace game::family {

// The show that ends the island: a night sky with 21 rockets, which come ever faster. The player cannot close it.
class Fireworks : public Popup {
public:
    Fireworks() { pauseParent = false; }

    void load() override;

private:
    void build() override { show(); }
    void closing() override;
    Story show();
    Story launchFireWork();
};

} // namespace game::family

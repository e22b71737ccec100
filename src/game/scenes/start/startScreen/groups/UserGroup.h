#pragma once
#include "game/scenes/start/startScreen/groups/SlidingPanel.h"

namespace game::start {

// Asks whether the player is new or has played on this device before.
class UserGroup : public SlidingPanel {
public:
    explicit UserGroup(Container* container = nullptr);

    Signal<bool> clicked; // True for a new player.

    void loaded() override;

private:
    void choose(bool isNew);
};

} // namespace game::start

#pragma once
#include "game/scenes/ice/IceScene.h"

namespace game::ice {

// The rescue station, where three explorers wait for the warm clothes that they have left all over the island.
class ToTheRescueInt : public IceScene {
public:
    void loaded() override;

private:
    void askedBy(const std::string& explorer) { explorer_ = explorer; }
    Story beginSearch();
    Story offer(std::string item);
    void chooseLines();

    std::string explorer_; // The one whom the player has walked up to last.
};

} // namespace game::ice

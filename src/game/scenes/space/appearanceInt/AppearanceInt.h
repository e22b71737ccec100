#pragma once
#include "game/scenes/space/SpaceScene.h"

namespace game::space {

// A photo studio full of tourists, one of whom is the light green trickster in disguise. The player talks to the one
// whom Shirley describes, and uses the detector on it.
class AppearanceInt : public SpaceScene {
public:
    void loaded() override;

private:
    Story carryDetector();
    Story explainDetector();
    Story useCard(std::string card) override;
    void useDetector() { announce(DETECTOR); }
    Story detect();
    Story unmask();
    void suspect(Entity& player, Entity& reached, const std::string& tourist);

    Thing suspect_; // Whom the player has walked up to last.
};

} // namespace game::space

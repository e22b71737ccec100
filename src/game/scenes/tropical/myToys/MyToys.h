#pragma once
#include "game/scenes/tropical/TropicalScene.h"

namespace game::tropical {

// The toy castle. Princess Emily gives the player the Rainbow Key, and the king, who loses everything, opens the gate
// for whoever finds his two shields.
class MyToys : public TropicalScene {
public:
    void loaded() override;

private:
    Story arrive();
    Story giveItems(std::string giver);
    void letKingSay(const std::string& line);
    Story returnShields();
    void becomeKnight(); // Whoever gets the king's costume has opened the gate.
    void askForWay();
    void finishedActivity(const ActivityResult&) override;
};

} // namespace game::tropical

#pragma once
#include "game/scene/Companion.h"
#include "game/scenes/space/SpaceScene.h"

namespace game::space {

// The ship in which Hip and Hop are locked up. Three robots must wake its computer, one after the other.
class Spaceship : public SpaceScene {
public:
    void loaded() override;

private:
    Story sendToHop();
    Story wakeComputer();
    Story freeEverybody();
    void follow(const std::string& robot);
    void goHome(const Character& robot, Point home);

    Companion companion_{{this, &Spaceship::goHome}};
};

} // namespace game::space

#pragma once
#include "game/scenes/space/SpaceScene.h"

namespace game::space {

// The ship in which Hip and Hop are locked up. Three robots must wake its computer, one after the other.
class Spaceship : public SpaceScene {
public:
    void loaded() override;

private:
    Story wakeComputer();
    Story freeEverybody();
    void follow(const std::string& robot);
    void sendHome();

    Character follower_; // The robot that walks behind the player, if any.
    Place home_{0, 0};   // Where it stood before.
};

} // namespace game::space

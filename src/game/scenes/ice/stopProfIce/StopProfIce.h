#pragma once
#include "game/scenes/ice/IceScene.h"

namespace game::ice {

// Professor Ice's laboratory. Downstairs his machines guard four costumes. Three children need one each, and then open
// the way up to his party, where the player cuts the cord of his laser.
class StopProfIce : public IceScene {
public:
    void loaded() override;

protected:
    Story usePda(PdaTalk talk) override;

private:
    // --- downstairs
    Story findCostume(std::string costume);
    Story runPress(Thing press);
    Story flatten();

    // --- the elevator
    Story goToParty();
    bool isDownstairs() const;
    void answerFromAbove(const std::string& guest);
    Story runElevator(Thing door);
    void callElevator(Entity* caller, Entity& door);
    Story ride(Thing from, Thing to);
    Story openDoor(Thing door);
    Story closeDoor(Thing door);

    // --- the party
    Story presentGame();
    Story findJenny();
    Story giveScissors();
    void setUpLaser();
    Story cutCord();
    void tease();
    Story teaseOn();
    void stopTeasing();
    Story teasing_;
};

} // namespace game::ice

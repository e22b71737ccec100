#pragma once
#include "game/scenes/future/FutureScene.h"

namespace game::future {

// The recycling park, where the player meets himself, sixty years older. They feed the caterpillar and wake the frog.
// Then Zendell comes for the last one of the eight, and meets himself, too.
class Environment : public FutureScene {
public:
    void loaded() override;

private:
    Character createOlderPlayer();

    Story recycle();
    Story receive(std::string item);
    Story refuse();
    void updateRequest();

    Story followInstructions();
    Story instruct();
    Story followInstruction(int step, std::vector<Thing> choices);
    Story runMachine();

    Story addToExhibition(Character zendell, bool tooLate) override;
    void reply(const std::string& line);
    Story respond(Character zendell, bool tooLate) override;
    Story endIsland();

    Character olderPlayer_;
    std::string wanted_; // What he asks for.
    Thing crusher_;      // In the frog's belly.
    Ref<Clip> energy_;   // In the lamp on its head.
};

} // namespace game::future

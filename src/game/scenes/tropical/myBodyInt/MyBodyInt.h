#pragma once
#include "game/scenes/tropical/TropicalScene.h"

namespace game::tropical {

// The ruins inside the stone head. First three guardians want an answer each before the sand has run through. Then, on
// three floors, the player taps the stones whose actions Grandpa calls, and each floor opens the way to the next.
// Whoever fails falls out of the ruins and may come back.
class MyBodyInt : public TropicalScene {
public:
    void load() override;
    void loaded() override;

private:
    static std::string passedChallenge(int number) { return PASSED_CHALLENGE + std::to_string(number); }
    Story landOutside();
    Story stopAtGaps();
    void stopAt(double left, double right);
    static void fall(const Thing& thing, Point velocity, double rotationVelocity);
    Story completeRuins();

    // --- the guardians, in MyBodyIntGuardians.cpp
    Story meetGuardians();
    Done turnHourglass();
    Story askGuardian(int number, Done answered);
    void crumbleFloor();
    Story lowerSecondFloor();
    Story crossOver();
    Story waitOnSecondFloor();

    // --- Grandpa's calls, in MyBodyIntCodes.cpp
    void setUpCodes();
    Story callGrandad(std::string floor, Point place);
    Story playCode(std::string challenge);
    void openWay(int challenge);
    Story showWay(Thing next);
    Story raiseTotem();
    Story giveUnderFeet(Thing star);
    Story dropBoulders();

    Thing sand_;    // What falls inside the hourglass.
    Story landing_; // Of whoever has fallen. It ends with the scene.
    bool sawGap_ = false;
};

} // namespace game::tropical

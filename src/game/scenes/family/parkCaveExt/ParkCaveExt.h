#pragma once

#include "game/scenes/family/FamilyScene.h"

namespace game::family {

// The foot of the cliff, where the guard gives a glow stick for a look through her binoculars, and its top, from which
// the chair lift runs down to the park's entrance.
class ParkCaveExt : public FamilyScene {
public:
    ParkCaveExt() : FamilyScene(FOUND_TRACY) {}

    void loaded() override;

private:
    void setUpBinoculars();
    void enableBinoculars();
    Story lookInBinoculars();
    void findGuard();
    void askForRide();
    Story rideGondola();
};

} // namespace game::family

#pragma once
#include "game/scenes/family/FamilyScene.h"
#include "game/scenes/family/schoolStationary/popups/StationaryPopup.h"
#include "game/scenes/family/schoolStationary/stationery.h"

namespace game::family {

// The stationery room, where the player collects from ten boxes exactly what Miss Campbell's list asks for.
class SchoolStationary : public FamilyScene {
public:
    SchoolStationary() : FamilyScene(FOUND_RITA, 270) {}
    void loaded() override;

private:
    void fillBoxes();
    void startCollecting();
    Story resumeCollecting();
    void setCollecting(bool collecting);
    Story takePiece(Thing box, int index);
    Story putBack(int index, Thing box);
    Story deliver();

    // Shows a piece of that kind flying between two points of the overlay.
    Story fly(int index, Point from, Point to, double seconds, Ease ease);
    Point onScreen(const Thing& thing) const;
    Point bagCorner() const;

    std::vector<Thing> boxes_;
    Thing piece_;
    std::array<int, allStationery.size()> collected_{}; // Indexed like allStationery.
};

} // namespace game::family

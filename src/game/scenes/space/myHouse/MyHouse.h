#pragma once
#include "game/scenes/space/SpaceScene.h"

namespace game::space {

// A house that is moving in. The player looks into eight boxes with x-ray glasses. Then the pink trickster makes the
// furniture run away, and the player rides each piece to its place.
class MyHouse : public SpaceScene {
public:
    void loaded() override;

private:
    struct Piece;
    static const Piece pieces[];

    Story labelBoxes();
    Story lookInto(Thing box);
    Story showBox(Thing box);
    Thing drawGlow(const Thing& box);
    Story zapBoxes();
    Story dissolve(Thing box);
    void removeBoxes();

    Story moveFurniture();
    Story ride(int number);
    Story meetFid(Done allIsPlaced);
    void place(const Piece& piece);
    void fidAsks();
    Story holdAttacks();

    Story truce_; // While Fid is asking.
};

} // namespace game::space

#pragma once
#include "game/scenes/space/SpaceScene.h"

namespace game {
class DragDropGroup;
}

namespace game::space {

// The zoo at night. The orange trickster has broken its sign and let five animals out. The player mends the sign, which
// opens the gate, and takes each animal home.
class Animals : public SpaceScene {
public:
    void loaded() override;

private:
    void showPlace();
    void lightTeleport();

    Story mendSign();
    void placed(Entity& piece, Entity& place, bool right);
    void stopMending() { mending_.finish(); }
    Story letVisitorsIn();
    Story moveKeeper();
    void openGate();

    void findHomeless();
    Story handOutAnimals();
    Story useCard(std::string card) override;
    Story takeHome(std::string animal);
    Story bringHome(std::string animal, Thing home);
    Story meetKeeper(Done allAreHome);

    Character keeper_;
    Ref<DragDropGroup> pieces_; // Of the sign.
    Done mending_ = Done::already(), comment_;
    std::vector<std::string> homeless_; // The first is the one that the keeper asks for.
};

} // namespace game::space

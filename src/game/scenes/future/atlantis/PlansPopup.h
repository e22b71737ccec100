#pragma once
#include "game/ui/popup/DragAndDropPopup.h"

namespace game::future {

// What Trevor's two puzzles share. He asks for their pieces one at a time, and each piece is small until the player
// points at it or, on touch devices, drags it.
class PlansPopup : public DragAndDropPopup {
protected:
    PlansPopup(std::string art, std::string pieceName, double restScale);

    std::string questions = "q"; // What the ids of his questions begin with.
    void build() override;
    void placedEntity(Entity& piece, Entity& target, bool correct) override;

private:
    void grow(Entity& piece);
    void shrink(Entity& piece);
    // A piece that lies aside may have a child `print`, drawn larger so that it is recognised.
    void scalePrint(Entity& piece, double scale);

    double restScale_;
    int mistakes_ = 0;
};

} // namespace game::future

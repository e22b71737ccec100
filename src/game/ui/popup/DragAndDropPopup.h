#pragma once
// A learning popup whose content holds pieces and targets (see DragDropGroup). The main speaker comments on each
// placement, and the popup closes as complete when every target is full.
//
//     Laundry::Laundry() : DragAndDropPopup("scenes/ice/shared/popups/laundry", {.dragName = "cl", .dropName = "box"})
//     {
//         addSpeaker({"rita", {30, 200}});
//     }

#include "game/dragdrop/DragDropGroup.h"
#include "game/ui/popup/RoredorPopup.h"

namespace game {

// How a popup asks for its pieces one at a time. The piece "drag3" belongs to the line "q3".
struct PiecesInOrder {
    std::vector<std::string> pieces = {}; // Their ids. By default all, by number.
    std::string lines = "q";              // What the speaker's lines begin with.
    std::string wrong = "";               // A comment of each piece's own: "*_wrong" is "3_wrong".
    bool forgiving = true;                // The mistakes are counted anew for each piece.
};

class DragAndDropPopup : public RoredorPopup {
public:
    explicit DragAndDropPopup(std::string art = "", DragDropSettings settings = {})
        : RoredorPopup(std::move(art)), settings(std::move(settings)) {}

    void destroy() override;

protected:
    DragDropSettings settings;    // May be changed until the art has loaded.
    bool commentPerAnswer = true; // Whether right placements get a comment. Wrong ones always do.
    Ref<DragDropGroup> dragDropGroup;

    // Asks for the pieces in order, and again after each mistake. Only the piece that is asked for is taken, by its own
    // target. The popup closes when all are placed, or after `settings.mistakes`:
    //
    //     LabelMap::LabelMap() : DragAndDropPopup("scenes/ice/geographyInt/labelMap", {.mistakes = 3}) {…}
    //     void LabelMap::build() { askInOrder(); }
    Story askInOrder(PiecesInOrder order = {});
    void askAgain();                                    // Repeats the question, for a button.
    virtual void asked(const std::string& /*piece*/) {} // Called before each question.

    // Called when a piece has come to rest: on a target that took it, or back home from one that refused it.
    virtual void placedEntity(Entity& piece, Entity& target, bool correct);
    // Called a moment after the last target was filled. Sets `complete` and closes the popup.
    virtual void allDropsSatisfied();

    void preparePopup() override;
    void closing() override;

private:
    Story giveUp();
    Story commentEnds();

    std::string question_;
    Done taken_, refused_;
    Done filled_ = Done::already(); // Completes a moment after the last target was filled.
    bool givenUp_ = false;
};

} // namespace game

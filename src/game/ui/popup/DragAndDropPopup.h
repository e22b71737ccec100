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

class DragAndDropPopup : public RoredorPopup {
public:
    explicit DragAndDropPopup(std::string art = "", DragDropSettings settings = {})
        : RoredorPopup(std::move(art)), settings(std::move(settings)) {}

    void destroy() override;

protected:
    DragDropSettings settings;    // May be changed until the art has loaded.
    bool commentPerAnswer = true; // Whether right placements get a comment. Wrong ones always do.
    Ref<DragDropGroup> dragDropGroup;

    // Called when a piece has come to rest: on a target that took it, or back home from one that refused it.
    virtual void placedEntity(Entity& piece, Entity& target, bool correct);
    // Called a moment after the last target was filled. Sets `complete` and closes the popup.
    virtual void allDropsSatisfied();

    void preparePopup() override;
};

} // namespace game

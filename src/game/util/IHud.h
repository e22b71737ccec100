#pragma once
#include "engine/group/Group.h"
#include "game/gameNamespace.h"

namespace game {

class LookData;

// What cards, items and abilities ask of the HUD. A scene may have none.
class IHud {
public:
    static constexpr char GROUP_ID[] = "hud";
    // Returns the HUD of the scene to which that group belongs, or null.
    static IHud* find(const Group& group) { return dynamic_cast<IHud*>(group.getGroupById(GROUP_ID).get()); }

    virtual bool isOpen() const = 0;
    // Slides the HUD in and enables it, or slides it out and disables it.
    virtual void show(bool visible = true) = 0;
    // Flashes the button into which a card has just flown.
    virtual void whiten(double alpha) = 0;
    // Opens the costumizer with a model that wears this look.
    virtual void openCostumizer(const LookData* look, bool ownsLook) = 0;
    // Makes the HUD wait for this popup instead of the one that it has open.
    virtual void popupTransfer(Group& popup) = 0;
    virtual void showPhotoNotification(Callback<> done) = 0;

    // The action button is the touch form of the space bar.
    virtual void addActionButtonHandler(Callback<> onTap) = 0;
    virtual void removeActionButton() = 0;

protected:
    virtual ~IHud() = default;
};

} // namespace game

#pragma once
// A platformer scene's own user interface: the HUD, the tooltips of touch devices, and small message boxes.
//
//     getGroup<SceneUIGroup>(SceneUIGroup::GROUP_ID)->showMessage("Well done!", {this, &Street::goOn});

#include "engine/group/DisplayGroup.h"
#include "game/gameNamespace.h"

namespace game {

class ConfirmationDialogBox;
class Hud;

class SceneUIGroup : public DisplayGroup {
public:
    static constexpr char GROUP_ID[] = "ui";
    static constexpr char UI_EVENT[] = "uiEvent"; // The campaign under which the use of the interface is tracked.

    // Tooltips are drawn into `cameraLayer`, so that they move with the scene.
    explicit SceneUIGroup(Container* container = nullptr, Container* cameraLayer = nullptr);
    ~SceneUIGroup() override;

    Class* hudClass = nullptr; // Defaults to the island manager's. It must be set before init.
    Ref<Hud> hud() const;

    // Shows a box with "OK" and a close button, unless one is showing already.
    void askForConfirmation(const std::string& text, Callback<> onConfirm = {}, Callback<> onCancel = {});
    bool confirmationDialogIsShowing() const;
    void removeConfirm(); // Forgets the box, so that another one can be shown.

    // Shows a box with "OK" and hides the HUD, which the caller brings back with SceneUtil::showHud.
    Ref<ConfirmationDialogBox> showMessage(const std::string& text, Callback<> onConfirm = {});

    void init(Container* parent = nullptr) override; // The group is ready when the HUD is.

private:
    Ref<Container> cameraLayer_;
    Weak<Hud> hud_;
    Weak<ConfirmationDialogBox> confirmer_;
};

} // namespace game

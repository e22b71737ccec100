/*
 * Puts the HUD and the message boxes of a scene into one group. init picks the HUD's class at run
 * time and reports the group as loaded once that HUD is ready. Both kinds of box become child
 * groups, but only the confirmation is remembered, which keeps a second question from opening
 * beside it.
 */
#include "game/ui/hud/SceneUIGroup.h"

#include "engine/ShellApi.h"
#include "engine/util/PlatformUtils.h"
#include "game/managers/IIslandManager.h"
#include "game/managers/SceneManager.h"
#include "game/ui/ToolTipView.h"
#include "game/ui/hud/Hud.h"
#include "platform/data/classes.h"

namespace game {

SceneUIGroup::SceneUIGroup(Container* container, Container* cameraLayer)
    : DisplayGroup(container), cameraLayer_(cameraLayer) {
    id = GROUP_ID;
    if (cameraLayer) cameraLayer->setPointerEnabled(false);
}

SceneUIGroup::~SceneUIGroup() = default;

void SceneUIGroup::init(Container* parent) {
    DisplayGroup::init(parent);
    groupContainer->setPointerEnabled(false);
    if (cameraLayer_ && PlatformUtils::onTouchDevice())
        addChildGroup(make<ToolTipView>(cameraLayer_, shellApi->sceneManager()->toolTipData));

    // A class set by the caller wins, then the island manager's, and without either a plain Hud is
    // made. The class must derive from Hud, or the cast below gives null.
    if (!hudClass && shellApi->islandManager()) hudClass = shellApi->islandManager()->hudGroupClass;
    const Ref<Hud> hud = hudClass ? Ref<Hud>(dynamic_cast<Hud*>(create(*hudClass).get())) : make<Hud>();
    hud->container = groupContainer;
    // Connected before the HUD is added, so that a signal sent while it is being added is not
    // missed.
    hud->ready.addOnce(this, &SceneUIGroup::loaded);
    hud_ = addChildGroup(hud);
}

Ref<Hud> SceneUIGroup::hud() const { return hud_.get(); }

void SceneUIGroup::askForConfirmation(const std::string& text, Callback<> onConfirm, Callback<> onCancel) {
    if (confirmer_) return;
    const auto box = make<ConfirmationDialogBox>(
        Confirmation{.buttons = 1, .text = text, .onConfirm = std::move(onConfirm), .withClose = true});
    if (onCancel)
        box->closeClicked.addOnce(
            this, [](const Callback<>& cancel) { cancel(); }, std::move(onCancel));
    // Clears confirmer_ when the box goes, after which the next question is let through.
    box->popupRemoved.addOnce(this, &SceneUIGroup::removeConfirm);
    confirmer_ = box;
    addChildGroup(box)->init(groupContainer);
}

bool SceneUIGroup::confirmationDialogIsShowing() const { return confirmer_.get() != nullptr; }

void SceneUIGroup::removeConfirm() { confirmer_ = nullptr; }

Ref<ConfirmationDialogBox> SceneUIGroup::showMessage(const std::string& text, Callback<> onConfirm) {
    const auto box =
        make<ConfirmationDialogBox>(Confirmation{.buttons = 1, .text = text, .onConfirm = std::move(onConfirm)});
    box->id = "messageDialog";
    // Read before the HUD is hidden below, which could change the answer. With the HUD open, both
    // settings are false.
    box->darkenBackground = box->pauseParent = !(hud_ && hud_->isOpen());
    if (hud_) hud_->show(false);
    addChildGroup(box)->init(groupContainer);
    return box;
}

} // namespace game

// The HUD's opening and closing, and the popups that it shows.
#include "game/ui/hud/Hud.h"

#include "engine/ShellApi.h"
#include "engine/components/Interaction.h"
#include "engine/components/Sleep.h"
#include "engine/components/Tween.h"
#include "engine/managers/ScreenManager.h"
#include "engine/util/TweenUtils.h"
#include "game/components/input/Input.h"
#include "game/components/timeline/Timeline.h"
#include "game/components/timeline/TimelineClip.h"
#include "game/components/ui/Button.h"
#include "game/data/profile/ProfileData.h"
#include "game/dialog/WordBalloon.h"
#include "game/scene/Scene.h"
#include "game/ui/costumizer/Costumizer.h"
#include "game/ui/hud/HUDIconSystem.h"
#include "game/ui/hud/SceneUIGroup.h"
#include "game/ui/inventory/Inventory.h"
#include "game/ui/transitions/ITransition.h"
#include "game/util/AudioUtils.h"
#include "game/util/EntityUtils.h"
#include "game/util/SceneUtil.h"
#include "platform/base/trace.h"
#include "platform/data/classes.h"

namespace game {

void describe(ClassOf<Hud>& c) { c.named("game.ui.hud.Hud").kind(Kind::View); }

Hud::Hud(Container* container) : UIView(container) {
    id = GROUP_ID;
    groupPrefix = "ui/hud/";
    screenAsset = "hud";
}

Hud::~Hud() = default;

void Hud::init(Container* parent) {
    UIView::init(parent);
    load();
}

// Without the art the HUD is still built, from the empty clips that `art` hands out. `reset` needs
// the entities and the system that `initHud` makes, and it tucks the buttons away before the group
// is declared ready.
void Hud::loaded() {
    setupScreen();
    if (!screen) warning("no HUD art {}", getFullUrl(screenAsset));
    initHud();
    reset();
    groupReady();
}

void Hud::destroy() {
    openingHud.removeAll();
    openingHudElement.removeAll();
    UIView::destroy();
}

void Hud::track(const std::string& event) { shellApi->track(event, {.campaign = SceneUIGroup::UI_EVENT}); }

// --- Opening and closing

void Hud::openHud(bool open) {
    if (open == isHudOpen_ || !isReady()) return;
    if (open) startOpening();
    else startClosing();
}

void Hud::startOpening() {
    constexpr double glintDelay = 0.6;
    // `isHudOpen_` turns false as soon as a closing starts, so an opening can come while the
    // buttons are still returning. `reset` puts them back inside and drops the pending listener,
    // so the throw starts from rest.
    if (isTransition_) reset(); // It is still closing.
    openingHud.dispatchInTurns(true);
    isTransition_ = true;
    coverScene();
    turnHudButton(-90, {this, &Hud::throwButtons});
    for (const Ref<Entity>& button : buttons_) {
        const HUDIcon& icon = *button->get<HUDIcon>();
        if (icon.hidden) continue;
        button->get<Display>()->visible = true;
        button->get<Sleep>()->sleeping = false;
        if (icon.disabled) continue;
        button->get<Button>()->setDisabled(false);
        // The glint waits until the buttons are on their way out. The profile's flag is cleared
        // when the glint plays, not here.
        if (button == menuButton(INVENTORY) && shellApi->currentProfile()->newInventoryCard)
            SceneUtil::delay(this, glintDelay, {this, &Hud::glintInventory});
    }
    AudioUtils::play(this, "effects/ui_knock_over_items.mp3");
    track("HudOpened");
}

void Hud::throwButtons() {
    showFace(true);
    // The next run must be a throw. That holds after a `reset` and after a completed return, since
    // the system flips its direction at the end of each run.
    hudSystem_->start();
    hudSystem_->onComplete.addOnce(this, &Hud::endTransition);
}

void Hud::glintInventory() {
    shellApi->currentProfile()->newInventoryCard = false;
    inventoryGlint_->get<Timeline>()->gotoAndPlay("begin");
}

void Hud::startClosing() {
    // The opened face appears only when the buttons are thrown. It is not yet shown while the HUD
    // button is still turning, nor when a popup was opened over a closed HUD. No button is out
    // then, so `reset` does the whole closing.
    const bool thrown = openedFace_->visible();
    if (thrown) {
        openingHud.dispatchInTurns(false);
        uncoverScene();
        // A completed throw has already flipped the direction, so only one that is cut short has
        // to be turned round here.
        if (hudSystem_->isActive()) hudSystem_->reverse();
        hudSystem_->start();
        // Drops the `endTransition` left over from a throw that was cut short. It would otherwise
        // end the transition before the HUD button has turned back.
        hudSystem_->onComplete.removeAll();
        hudSystem_->onComplete.addOnce(this, &Hud::buttonsReturned);
        isTransition_ = true;
    } else reset();
    track("HudClosed");
    // Works on a copy of the list, because a popup that closes may drop out of the children during
    // the loop.
    for (const Ref<Group>& child : std::vector(children()))
        if (auto* popup = dynamic_cast<Popup*>(child.get())) popup->close();
}

// The second half of the closing. The transition ends only when the HUD button has turned back to
// 0 degrees.
void Hud::buttonsReturned() {
    showFace(false);
    turnHudButton(0, {this, &Hud::endTransition});
}

// Brings the HUD to its closed state from any point of an opening or closing, without animation.
// Does nothing until `initHud` has made the HUD button.
void Hud::reset(bool disable) {
    if (!hudBtnEntity_) return;
    if (isHudOpen_) {
        uncoverScene();
        // Comes after `uncoverScene`, which enables the action button again.
        disableBottomBtns(disable);
    }
    isTransition_ = false;
    hudBtnEntity_->get<Tween>()->killAll();
    hudBtnEntity_->get<Spatial>()->rotation = 0;
    showFace(false);
    hudBtnEntity_->get<Button>()->setDisabled(disable);
    hudSystem_->stop();
    hudSystem_->reset();
    for (const Ref<Entity>& button : buttons_) {
        HUDIcon& icon = *button->get<HUDIcon>();
        icon.isSpillStart = icon.isRetractStart = false;
        EntityUtils::visible(button, false, true);
        EntityUtils::position(button, icon.startX, icon.ground);
        button->get<Motion>()->zeroMotion();
        button->get<Spatial>()->setScale(HUDIcon::MIN_SCALE);
        button->get<Sleep>()->sleeping = true;
        // Undoes the locks that `enableHUDButtons` set for a popup, but keeps a button locked that
        // was disabled or hidden by name.
        button->get<Interaction>()->lock = icon.disabled;
    }
    // Sent even if the HUD was already closed, as on loading, so a listener can get false without
    // a true before it.
    openingHud.dispatchInTurns(false);
}

// Also used without a throw, when a popup opens over a closed HUD. The pause waits until the
// systems have finished the current update, and `pauseScene` then checks `isHudOpen_` again.
void Hud::coverScene() {
    isHudOpen_ = true;
    systemManager->updateComplete.addOnce(this, &Hud::pauseScene);
    hideDarken(false);
    background_->get<Interaction>()->lock = false;
    disableBottomBtns(true);
    updateDefaultCursor();
}

// A line that the menu has interrupted goes on when that closes. Until then it would only lie under the buttons.
void Hud::showBalloons(bool show) {
    for (const WordBalloonNode& balloon : systemManager->getNodeList<WordBalloonNode>())
        EntityUtils::visible(balloon.entity, show, true);
}

// The HUD is one of the scene's children, so it is paused first and then let run again.
void Hud::pauseScene() {
    if (!isHudOpen_) return; // It was closed within the same update.
    if (const Ref<Scene> scene = shellApi->currentScene()) {
        scene->pause();
        // A popup that opened in the same update and a loading screen that is leaving lie above the HUD, and go on. One
        // that does not pause the scene is a part of it, and stands still.
        for (const Ref<Group>& child : scene->children()) {
            const auto* popup = dynamic_cast<Popup*>(child.get());
            if ((popup && popup->pauseParent) || dynamic_cast<ITransition*>(child.get())) child->unpause();
        }
    }
    unpause();
    showBalloons(false);
    // A story may have locked the input in the update in which the HUD was tapped.
    if (!suspendedInput_ && (suspendedInput_ = SceneUtil::getInput(this))) suspendedInput_->suspendScopedLocks();
}

// The counterpart of `coverScene`. Clearing the flag first turns a `pauseScene` that is still
// pending into a no-op. The exchange forgets the input, so its locks are resumed once for each
// time they were suspended.
void Hud::uncoverScene() {
    isHudOpen_ = false;
    if (const Ref<Scene> scene = shellApi->currentScene()) Popup::resume(*scene);
    if (suspendedInput_) std::exchange(suspendedInput_, nullptr)->resumeScopedLocks();
    showBalloons(true);
    hideDarken();
    disableBottomBtns(false);
    updateDefaultCursor(true);
}

void Hud::turnHudButton(double degrees, Callback<> onEnd) {
    TweenUtils::entityTo<Spatial>(hudBtnEntity_, 0.1, {{"rotation", degrees}},
                                  {.ease = Ease::Linear, .done = std::move(onEnd)});
}

void Hud::showFace(bool opened) {
    openedFace_->setVisible(opened);
    closedFace_->setVisible(!opened);
    // The button's timeline must drive the face that is now shown. Setting the state to UP then
    // brings that face in line, unless the button is disabled.
    hudBtnEntity_->get<TimelineClip>()->mc = opened ? openedFace_ : closedFace_;
    Button& button = *hudBtnEntity_->get<Button>();
    if (!button.isDisabled()) button.setState(Button::UP);
}

// --- Popups

void Hud::addPopup(const Ref<Popup>& popup, Container* into) {
    addChildGroup(popup)->init(into ? into : groupContainer.get());
}

void Hud::initFullScreenPopup(const Ref<Popup>& popup) {
    // If one full-screen popup replaces another, the removal of the first must not close the HUD
    // under the second, so only the newest is listened to. The buttons are already disabled in
    // that case.
    if (currentPopup_) currentPopup_->popupRemoved.remove(this, &Hud::fullScreenPopupRemoved);
    else enableHUDButtons(false, true);
    currentPopup_ = popup;
    popup->popupRemoved.addOnce(this, &Hud::fullScreenPopupRemoved);
    // The HUD slides away only when the popup is ready, so it stays in view while that loads.
    popup->ready.addOnce(this, [this] { movenOffScreen(); });
    addPopup(popup);
    openingHudElement.dispatchInTurns(popup->id);
}

void Hud::fullScreenPopupRemoved() {
    currentPopup_ = nullptr;
    reset();
    // `reset` sets the action button only while the HUD is open, so it is enabled here for the
    // other case.
    disableBottomBtns(false);
    movenOffScreen(false);
}

// Lets another popup take over from the current one: the HUD now closes when the new one is
// removed. Ignored if no full-screen popup is current or the group is not a popup.
void Hud::popupTransfer(Group& group) {
    auto* popup = dynamic_cast<Popup*>(&group);
    if (!currentPopup_ || !popup) return;
    currentPopup_->popupRemoved.remove(this, &Hud::fullScreenPopupRemoved);
    currentPopup_ = nullptr;
    popup->popupRemoved.addOnce(this, &Hud::fullScreenPopupRemoved);
}

Ref<Inventory> Hud::openInventory(bool noCloseButton) {
    if (!isReady()) return nullptr;
    // Pauses the scene without throwing the buttons. The closed face stays, so a later closing
    // goes straight to `reset`.
    if (!isHudOpen_) coverScene();
    playOpenSatchelSound();
    const Ref<Inventory> inventory = createInventory();
    inventory->makeCloseButton = !noCloseButton;
    initFullScreenPopup(inventory);
    return inventory;
}

void Hud::openCostumizer(const LookData* look, bool ownsLook) {
    // The look is copied into the options, and a null pointer becomes an empty optional.
    openCostumizer({.look = look ? std::optional(*look) : std::nullopt, .ownedLook = ownsLook});
}

Ref<Costumizer> Hud::openCostumizer(CostumizerOptions options) {
    if (!isReady()) return nullptr;
    if (!isHudOpen_) coverScene();
    const auto costumizer = make<Costumizer>(std::move(options));
    initFullScreenPopup(costumizer);
    return costumizer;
}

Ref<ConfirmationDialogBox> Hud::createHudDialogBox(Confirmation confirmation) {
    const auto box = make<ConfirmationDialogBox>(std::move(confirmation));
    box->darkenBackground = box->pauseParent = false;
    box->popupRemoved.addOnce(this, [this] { enableHUDButtons(); });
    addPopup(box);
    // The background is left out, so it still takes clicks while the box is up, unlike under a
    // panel.
    enableHUDButtons(false);
    return box;
}

void Hud::openPanel(const Ref<Popup>& panel, const Entity& button, Container* into) {
    if (!panel) return;
    playClick();
    panel_ = panel;
    panel->darkenBackground = panel->pauseParent = false;
    panel->popupRemoved.addOnce(this, &Hud::panelRemoved);
    addPopup(panel, into);
    // The panel's own button is spared, since a tap on it has to reach `closePanel`.
    enableHUDButtons(false, true, &button);
}

// Also returns true when a double tap leaves the panel open, so a caller that opens a panel on
// false does not add a second one.
bool Hud::closePanel() {
    if (!panel_) return false;
    if (shellApi->screenManager()->stage()->press().repeats()) return true; // A double tap leaves it open.
    playCancel();
    panel_->close();
    return true;
}

// Runs however the panel was closed, by its button or by `startClosing`.
void Hud::panelRemoved() {
    panel_ = nullptr;
    updateAudioBtn();
    enableHUDButtons(true, true);
}

void Hud::showPhotoNotification(Callback<> done) {
    if (done) done();
}

} // namespace game

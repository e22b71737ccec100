// The HUD's rows and buttons: how they are built, enabled and moved.
#include "engine/ShellApi.h"
#include "engine/components/Id.h"
#include "engine/components/Interaction.h"
#include "engine/components/Sleep.h"
#include "engine/components/Tween.h"
#include "engine/data/display/BitmapWrapper.h"
#include "engine/systems/MotionSystem.h"
#include "engine/systems/TweenSystem.h"
#include "engine/util/ColorUtil.h"
#include "engine/util/DisplayUtils.h"
#include "engine/util/PlatformUtils.h"
#include "engine/util/ScreenEffects.h"
#include "engine/util/TweenUtils.h"
#include "game/components/ui/Button.h"
#include "game/systems/motion/PositionSmoothingSystem.h"
#include "game/ui/hud/HUDIconSystem.h"
#include "game/ui/hud/Hud.h"
#include "game/util/EntityUtils.h"
#include "game/util/TimelineUtils.h"
#include "platform/base/trace.h"

#include <algorithm>
#include <cmath>

namespace game {

namespace {

constexpr double BUTTON_BUFFER = 80, BUTTON_OFFSET = 10; // The width of a slot, and the inset from the right edge.

// Builds the id under which an entity is stored and looked up: "Map" gives "Map_button".
std::string buttonId(std::string_view name) { return std::string(name) + "_button"; }

// Locks the input as well as changing the look. The HUD button and the action button get
// `setDisabled` alone, so they go on reporting clicks.
void setEnabled(Entity& button, bool enabled) {
    button.get<Button>()->setDisabled(!enabled);
    button.get<Interaction>()->lock = !enabled;
}

} // namespace

// --- Building

Ref<Clip> Hud::art(std::string_view path) const {
    // Never returns null, so callers can use the clip unchecked. Without a screen it stays silent,
    // as `loaded` has already warned.
    if (const Ref<Clip> found = screen ? screen->child<Clip>(path) : nullptr) return found;
    if (screen) warning("no clip \"{}\" in {}", path, screenAsset);
    return make<Clip>();
}

// The order matters: the menu buttons take their hiding place from the HUD button, so that is
// placed and made an entity first.
void Hud::initHud() {
    const Ref<Clip> topRow = art("topRow");
    topRowHeight_ = topRow->localBounds().box().bottom();
    topRow_ = EntityUtils::createSpatialEntity(this, topRow);
    topRow_->ignoreGroupPause = true; // A card may start to fly out of the HUD while that is still sliding in.

    closedFace_ = art("topRow.hudBtn.hudClosedBtn");
    openedFace_ = art("topRow.hudBtn.hudOpenedBtn");
    openedFace_->gotoAndStop(1);
    const Ref<Clip> hudButton = art("topRow.hudBtn");
    // Half a slot plus the inset from the right edge: a viewport 960 wide puts it at 960 - 40 - 10
    // = 910.
    hudButton->setX(shellApi->viewportWidth - BUTTON_BUFFER / 2 - BUTTON_OFFSET);
    hudBtnEntity_ =
        ButtonCreator::createButtonEntity(hudButton, this, {this, &Hud::onHudBtnClick}, {.isStatic = false});
    hudBtnEntity_->add<Id>(buttonId(HUD));
    hudBtnEntity_->add<Sleep>();
    hudBtnEntity_->add<Tween>();
    hudBtnEntity_->ignoreGroupPause = true;
    TimelineUtils::convertClip(closedFace_, {.group = this, .entity = hudBtnEntity_, .play = false});

    const Ref<Clip> glint = art("topRow.inventoryBtn.glint_mc");
    createMenuButtons();
    // The glint's parent is looked up by id, so the menu buttons must exist by now.
    inventoryGlint_ =
        TimelineUtils::convertClip(glint, {.group = this, .parent = menuButton(INVENTORY), .play = false});
    inventoryGlint_->add<Id>("inventoryButtonGlint");

    addSystem<TweenSystem>();
    addSystem<MotionSystem>();
    addSystem<PositionSmoothingSystem>();
    hudSystem_ = addSystem<HUDIconSystem>();
    setupBottomRow();
    createBackground();
}

Ref<Entity> Hud::createHudButton(const MenuButton& button, Callback<Entity&> onClick) {
    const Point home = hudBtnEntity_->get<Spatial>()->position();
    const Ref<Clip> clip = art("topRow." + std::string(button.clip));
    const auto icon = make<HUDIcon>();
    icon->index = button.index;
    // With the HUD button at 910, slot 1 rests at 910 - (80 - 10) = 840 and slot 2 at 910 - (160 -
    // 10) = 760.
    icon->targetX = button.slot ? home.x - (BUTTON_BUFFER * button.slot - BUTTON_OFFSET) : clip->x();
    icon->startX = std::trunc(home.x);
    icon->ground = std::trunc(home.y);
    // Must follow the assignments above, from which it derives the speeds and the distance.
    icon->calculateVars();

    const Ref<Entity> entity = ButtonCreator::createButtonEntity(
        clip, this, {this, &Hud::onMenuClick, std::move(onClick)},
        {.position = home, .isStatic = false, .bitmap = button.bitmap, .bitmapScale = shellApi->viewportScale});
    entity->add<Id>(buttonId(button.name));
    // `Motion` and `HUDIcon` complete the set of components that `HUDIconNode` asks for, so the
    // system steers this entity from now on.
    entity->add<Motion>();
    entity->add<Sleep>(true, true);
    entity->add(icon);
    return buttons_.emplace_back(entity);
}

// A button that is on its way back must not open anything over the running scene.
void Hud::onMenuClick(Entity& button, const Callback<Entity&>& onClick) {
    if (isHudOpen_) onClick(button);
}

void Hud::setupBottomRow() {
    if (!screen) return;
    // Stays null on other devices, which is what makes `createActionButton` refuse there.
    if (PlatformUtils::onTouchDevice()) actionBtnClip_ = screen->child<Clip>("bottomRow.actionButton");
    for (const char* path : {"topRow.realmsBtn", "bottomRow.saveBtn", "bottomRow.actionButton", "cameraIcon"}) {
        // These clips are optional, so they are looked up directly and not through `art`, which
        // would log each missing one.
        const Ref<Clip> clip = screen->child<Clip>(path);
        // The first test matters when both pointers are null: a missing clip would otherwise match
        // the unset action clip and be dereferenced.
        if (clip && clip == actionBtnClip_) clip->setVisible(false);
        else if (clip) clip->removeFromParent();
    }
}

void Hud::createBackground() {
    const Ref<Container> box = ScreenEffects::createBox(shellApi->viewportWidth, shellApi->viewportHeight);
    // Index 0 puts the box behind both rows, so it covers the scene but not the buttons.
    groupContainer->addAt(box, 0);
    background_ = EntityUtils::createDisplayEntity(this, box);
    box->setAlpha(background_->get<Display>()->alpha = darkenAlpha);
    InteractionCreator::addToEntity(background_, {InputKind::Click})->click.add(this, &Hud::onBGClicked);
    hideDarken();
}

// --- Appearance

void Hud::show(bool visible) {
    // A call that comes too early is repeated with the same argument once the HUD is ready.
    if (!isReady()) return ready.addOnce(this, &Hud::show, visible);
    enableHUDButtons(visible, true);
    movenOffScreen(!visible);
}

void Hud::movenOffScreen(bool offScreen, Callback<> onComplete) {
    if (!topRow_) return;
    constexpr double seconds = 0.3;
    const Ease ease = offScreen ? Ease::BackIn : Ease::BackOut;
    // Each row goes a little further than its own height. If the top row is 90 high it ends at y =
    // -95. `onComplete` hangs on this tween alone, and is not called if there is no top row.
    TweenUtils::entityTo<Spatial>(topRow_, seconds, {{"y", offScreen ? -(topRowHeight_ + 5) : 0}},
                                  {.ease = ease, .done = std::move(onComplete)});
    // The bottom row has its origin on the lower edge of the viewport and its content above that.
    // With a height of 640 and a row of 100 it rests at 640 and leaves to 750.
    const double bottom = shellApi->viewportHeight + (offScreen ? bottomRowHeight_ + 10 : 0);
    if (bottomRow_) TweenUtils::entityTo<Spatial>(bottomRow_, seconds, {{"y", bottom}}, {.ease = ease});
}

void Hud::hideDarken(bool hide) {
    if (background_) EntityUtils::visible(background_, !hide, true);
}

// The flash runs in real time, since a card reaches the HUD while that is paused with the scene.
void Hud::whiten(double alpha) {
    // Flashes the button that is in view: the inventory's while the HUD is open, otherwise the HUD
    // button.
    const Ref<Entity> button = getButtonById(isHudOpen_ ? INVENTORY : HUD);
    const Ref<DisplayObject> target = button ? button->get<Display>()->displayObject : nullptr;
    if (!target || !target->parent()) return;
    const Ref<Bitmap> flash =
        DisplayUtils::convertToBitmap(target, {.scale = shellApi->viewportScale, .swap = false})->bitmap;
    ColorUtil::colorize(flash, 0xFFFFFF);
    flash->setAlpha(0);
    // One repeat with yoyo fades the flash in and out again, 0.66 seconds in all, after which it
    // removes itself.
    Tweening::to(flash, 0.33, {{"alpha", alpha}},
                 {.repeat = 1, .yoyo = true, .done = {flash.get(), &DisplayObject::removeFromParent}})
        ->run();
}

// --- Enabling

Ref<Entity> Hud::menuButton(std::string_view name) const {
    // Finds menu buttons only. The HUD button and the action button are not in `buttons_`, so
    // their names give null here.
    const auto found = std::ranges::find(buttons_, buttonId(name), [](auto& button) { return getIdName(button); });
    return found == buttons_.end() ? nullptr : *found;
}

Ref<Entity> Hud::getButtonById(std::string_view name) const {
    return name == HUD ? hudBtnEntity_ : name == ACTION ? actionBtn_ : menuButton(name);
}

void Hud::enableHUDButtons(bool enable, bool includeBackground, const Entity* except) {
    if (!hudBtnEntity_) return;
    disableBottomBtns(!enable);
    if (includeBackground) background_->get<Interaction>()->lock = !enable; // It still shields the scene.
    hudBtnEntity_->get<Button>()->setDisabled(!enable);
    // A button that was disabled by name is skipped in both directions, so enabling the menu after
    // a popup does not revive it.
    for (const Ref<Entity>& button : buttons_)
        if (button.get() != except && !button->get<HUDIcon>()->disabled) setEnabled(*button, enable);
}

void Hud::hideButton(std::string_view name, bool hide) {
    const Ref<Entity> button = menuButton(name);
    if (!button) return;
    setEnabled(*button, !hide);
    // `hidden` keeps the system and `startOpening` from touching the button, and `disabled` keeps
    // `enableHUDButtons` and `reset` from unlocking it.
    button->get<HUDIcon>()->disabled = button->get<HUDIcon>()->hidden = hide;
    button->get<Display>()->visible = !hide;
}

void Hud::disableButton(std::string_view name, bool disable) {
    const Ref<Entity> button = menuButton(name);
    if (!button) return;
    setEnabled(*button, !disable);
    // The flag makes the state last: `reset` copies it into the lock, and `startOpening` shows the
    // button without enabling it.
    button->get<HUDIcon>()->disabled = disable;
    button->get<Display>()->alpha = disable ? 0.75 : 1;
}

// --- The action button

Ref<Entity> Hud::createActionButton(Callback<Entity&> onClick, double inset) {
    if (!actionBtnClip_) return nullptr;
    // A second call returns the existing button, and its `onClick` and `inset` are ignored.
    if (!actionBtn_) {
        const Point half = actionBtnClip_->size() * 0.5;
        // Relative to the bottom row, whose origin lies on the lower edge of the viewport. A clip
        // of 100 by 80 with an inset of 10 in a viewport 960 wide gets x = 960 - 50 - 10 = 900 and
        // y = -40 - 10 = -50.
        const Point place{shellApi->viewportWidth - half.x - inset, -half.y - inset};
        actionBtn_ = ButtonCreator::createButtonEntity(actionBtnClip_, this, std::move(onClick),
                                                       {.position = place, .isStatic = false});
        // Passes each click on to the handlers from `addActionButtonHandler`, which may come and
        // go while the button stays.
        actionBtn_->get<Interaction>()->click.add(this, [this] { actionTapped_.dispatch(); });
    }
    // The row outlives the button: `removeActionButton` leaves it in place, so it is measured and
    // made only once.
    if (!bottomRow_) {
        bottomRowHeight_ = -actionBtnClip_->parent()->localBounds().box().top();
        bottomRow_ = EntityUtils::createSpatialEntity(this, actionBtnClip_->parent());
    }
    EntityUtils::visible(actionBtn_, true, true);
    EntityUtils::position(bottomRow_, 0, shellApi->viewportHeight);
    return actionBtn_;
}

void Hud::addActionButtonHandler(Callback<> onTap) {
    if (!onTap) return;
    // Before the HUD is ready the handler is registered at once and only the button waits.
    // Afterwards, a HUD that cannot offer the button drops the handler.
    if (!isReady()) ready.addOnce(this, [this] { createActionButton(); });
    else if (!actionBtn_ && !createActionButton()) return;
    actionTapped_.add(std::move(onTap));
}

void Hud::removeActionButton() {
    actionTapped_.removeAll();
    if (!actionBtn_) return;
    actionBtn_->get<Display>()->clearReference(); // The clip stays in the art, for the next button.
    actionBtnClip_->setVisible(false);
    // Clears the member, so that the next `createActionButton` builds a new entity from the kept
    // clip.
    removeEntity(std::exchange(actionBtn_, nullptr));
}

void Hud::disableBottomBtns(bool disable) {
    if (actionBtn_) actionBtn_->get<Button>()->setDisabled(disable);
}

} // namespace game

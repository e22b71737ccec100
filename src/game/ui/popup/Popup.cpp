/*
 * Takes a popup from loading through opening and closing to removal. init() loads the art,
 * filesLoaded() checks it, and loaded() runs preparePopup(), which pauses the opener and opens the
 * popup, before the subclass's build(). close() passes through leave(), which either hides the
 * popup for later use or removes it. The flags for prepared, open, closing and removed let late
 * callbacks and repeated calls fall through, and releaseOpener() gives back the pause and the
 * input locks once, whichever way the popup ends.
 */
#include "game/ui/popup/Popup.h"

#include "engine/ShellApi.h"
#include "engine/components/Id.h"
#include "engine/util/DataUtils.h"
#include "engine/util/DisplayAlignment.h"
#include "engine/util/PerformanceUtils.h"
#include "engine/util/ScreenEffects.h"
#include "engine/util/TweenUtils.h"
#include "game/components/input/Input.h"
#include "game/data/ParamList.h"
#include "game/util/SceneUtil.h"
#include "platform/base/Error.h"
#include "platform/base/Loop.h"
#include "platform/base/trace.h"
#include "platform/files/Content.h"

namespace game {

Popup::Popup(Container* container) : UIView(container) {}

Popup::Popup(const Spec& spec, Container* container) : UIView(container), spec_(spec) {
    // "ui/keyboard/keyboard" splits at 12 into the prefix "ui/keyboard/" and the asset "keyboard".
    const size_t nameStart = spec.art.rfind('/') + 1; // 0 without a folder.
    groupPrefix = spec.art.substr(0, nameStart);
    screenAsset = spec.art.substr(nameStart);
    darkenBackground = spec.darken > 0;
    if (darkenBackground) darkenAlpha = spec.darken;
}

Popup::~Popup() = default;

void Popup::setParams(const ParamList& params) {
    // Discards earlier parameters. Values stay text except "alignDirection", which is true only
    // for the exact word "true".
    data.emplace();
    for (const auto& [key, value] : params.params)
        (*data)[key] = key == "alignDirection" ? Value(value.text() == "true") : Value(value.text());
}

// --- Loading

void Popup::init(Container* parent) {
    // A second call must not load the art again.
    if (groupContainer) return;
    UIView::init(parent);
    groupContainer->setSolid(true);
    opener_ = this->parent();
    openerContainer_ = container;
    // The removal waits for a turn of its own, so that the opener can still add its listeners.
    if (!runTurn([this] { load(); })) later({this, [this] { remove(); }});
}

void Popup::load() {
    std::vector<std::string> all = files;
    if (DataUtils::validString(screenAsset)) all.push_back(screenAsset);
    loadFiles(all).then(this, &Popup::filesLoaded);
}

void Popup::takeScreen() {
    // Keeps a screen or content that is already set, so it can be called both here and in
    // preparePopup().
    if (!screen && DataUtils::validString(screenAsset)) screen = getAsset(screenAsset);
    if (screen && !content) content = screen->child<Clip>("content");
}

void Popup::filesLoaded() {
    // The files may arrive after the popup was removed, or after it was prepared by other means.
    if (isPrepared_ || isRemoved_) return;
    takeScreen();
    // A popup without an asset name is allowed and goes on with `screen` null, which is why later
    // steps test it.
    if (!screen && DataUtils::validString(screenAsset)) {
        warning("no popup art {}", getFullUrl(screenAsset));
        return remove();
    }
    const Ref<Input> input = SceneUtil::getInput(this);
    const bool wasLocked = input && input->lockInput;
    if (runTurn([this] { loaded(); })) return;
    // Undoes a lock taken during the failed turn, but leaves one that was held before it.
    if (!wasLocked) lockInput(false);
    artIsMissing(); // A clip of it, most likely.
    remove();
}

void Popup::loaded() {
    if (isRemoved_) return;
    preparePopup();
    build();
    // build() may itself have removed the popup.
    if (!isRemoved_) UIView::loaded();
}

void Popup::preparePopup() {
    // The flag is set before the work starts, because open() at the end of this method does
    // nothing without it.
    if (isRemoved_ || std::exchange(isPrepared_, true)) return;
    takeScreen();
    if (darkenBackground) {
        darkBG = ScreenEffects::createBox(shellApi->viewportWidth, shellApi->viewportHeight);
        darkBG->setAlpha(darkenAlpha);
        groupContainer->addAt(darkBG, 0);
    }
    if (pauseParent && opener_) {
        holdsPause_ = true;
        // This popup is a child of the opener, so including the children would pause it too.
        opener_->pause(DONT_INCLUDE_CHILDREN);
        if ((input_ = SceneUtil::getInput(this))) input_->suspendScopedLocks();
    }
    if (screen) {
        groupContainer->add(screen);
        applySpec();
        if (screen->child<Clip>("closeButton")) createCloseButton();
    }
    // open() and close() change `autoOpen` during loading, so the last call made by then decides.
    if (autoOpen) open();
    else hide();
}

// --- Layout

void Popup::applySpec() {
    const Point view = shellApi->viewport();
    const Rectangle area{0, 0, view.x, view.y};
    Clip* art = content ? content : screen;
    // In a view 960 wide, CENTER fits art that is 1000 wide and only centres art that is 800 wide,
    // if its height fits as well.
    const bool tooLarge = art->width() > view.x || art->height() > view.y;
    if (spec_.layout == CENTER_ORIGIN) art->setPosition(view * 0.5);
    else if (spec_.layout == FIT || (spec_.layout == CENTER && tooLarge)) DisplayAlignment::alignFit(art, area);
    else if (spec_.layout == CENTER) DisplayAlignment::align(art, area);

    if (spec_.slide) {
        // Read after the layout, which may have moved the screen itself. In a view 640 high, a
        // screen at y = 0 comes in from -640.
        transitionIn = {.startPos = screen->position() - Point{0, view.y},
                        .endPos = screen->position(),
                        .startScale = screen->scaleX(),
                        .endScale = screen->scaleX(),
                        .duration = 0.3};
        transitionOut = transitionIn->duplicateSwitch();
    }
    // The button is placed in viewport coordinates, which a screen that was moved as a whole no longer has.
    if (spec_.closeButton) loadCloseButton({}, content ? screen.get() : groupContainer.get());
}

void Popup::centerPopupToDevice() {
    const Point view = shellApi->viewport();
    screen->setPosition(view * 0.5);
    // The art is taken as 960 x 640. A view of 1200 x 640 gives min(1.25, 1) = 1, so the whole of
    // it stays visible.
    screen->setScale(std::min(view.x / 960, view.y / 640));
}

// --- The close button

void Popup::createCloseButton(Clip* art) {
    closeButton = ButtonCreator::createButtonEntity(art ? art : screen->child<Clip>("closeButton").get(), this,
                                                    {this, &Popup::handleCloseClicked});
}

Ref<Entity> Popup::loadCloseButton(const ButtonCreator::Corner& corner, Container* into, Callback<Entity&> onLoaded) {
    if (!into) into = screen ? screen.get() : groupContainer.get();
    closeButton =
        ButtonCreator::loadCloseButton(this, into, {this, &Popup::handleCloseClicked}, corner, std::move(onLoaded));
    closeButton->add<Id>("closeButton");
    return closeButton;
}

void Popup::handleCloseClicked() {
    if (isClosing_) return;
    playCancel();
    // The listeners run while the popup is still open. If one closes it for good, the close()
    // below does nothing.
    closeClicked.dispatchInTurns(*this);
    close(autoRemove);
}

// --- Opening and closing

Done Popup::open() {
    if (isClosing_) return Done::already();
    autoOpen = true; // In case the art is still loading.
    if (!isPrepared_) return Done::already();
    isOpen_ = true;
    hide(false);
    groupContainer->setPointerEnabled(true);
    groupContainer->setPointerChildren(true);
    updateDefaultCursor();
    // A closing move that still runs would otherwise compete with the opening one for the same
    // screen.
    stopTransition();
    if (!transitionIn || !screen) return Done::already();
    const Done done;
    playTransition(*transitionIn, done.finisher(), done);
    return done;
}

void Popup::hide(bool hidden) {
    if (groupContainer) groupContainer->setVisible(!hidden);
}

Done Popup::close(bool remove) {
    if (isClosing_) return Done::already();
    // Set only for a removal, so a popup that is merely hidden can be opened again.
    isClosing_ = remove;
    const bool wasOpen = std::exchange(isOpen_, false);
    runTurn([this] { closing(); });
    updateDefaultCursor(true);
    if (!wasOpen || isRemoved_) { // There is nothing on screen that could move out.
        autoOpen = false;
        if (remove) this->remove();
        return Done::already();
    }
    // From here on its buttons take no presses, while the container itself stays enabled until
    // leave().
    groupContainer->setPointerChildren(false);
    const Done done;
    // Also covers a removal from elsewhere during the delay or the move.
    done.finishOn(removed);
    if (closeDelay > 0) SceneUtil::delay(this, closeDelay, {this, &Popup::leave, remove, done});
    else leave(remove, done);
    return done;
}

void Popup::leave(bool remove, Done done) {
    if (isOpen_ || remove != isClosing_) return done.finish(); // Reopened, or closed for good, during the delay.
    stopTransition();
    groupContainer->setPointerEnabled(false); // It no longer keeps a press from what lies behind it.
    // On a removal `done` is finished by the `removed` signal, so the callback only has to remove
    // the popup.
    Callback<> end = remove ? Callback<>{this, [this] { this->remove(); }} : done.finisher();
    if (transitionOut && screen) return playTransition(*transitionOut, std::move(end), done);
    hide();
    end();
}

void Popup::playTransition(const TransitionData& move, Callback<> onEnd, const Done& done) {
    constexpr double startDelay = 0.2, instant = 0.001;
    // The screen takes its starting place at once, not after the start delay, so it doesn't flash
    // at its final one.
    screen->setPosition(move.startPos);
    screen->setScale(move.startScale);
    screen->setAlpha(move.startAlpha);

    // A value that does not change is left to the subclass, which may place the screen after it has opened.
    const auto ifChanged = [](double start, double end) { return start == end ? notGiven : end; };
    const double scale = ifChanged(move.startScale, move.endScale);
    const Targets targets = {{"x", ifChanged(move.startPos.x, move.endPos.x)},
                             {"y", ifChanged(move.startPos.y, move.endPos.y)},
                             {"scaleX", scale},
                             {"scaleY", scale},
                             {"alpha", move.endAlpha}};
    // At medium quality or below the move is nearly instant, but it still goes through the tween,
    // so `onEnd` is called in the same way.
    const bool animated = PerformanceUtils::qualityLevel > PerformanceUtils::QUALITY_MEDIUM;
    transitionDone_ = done;
    transition_ = TweenUtils::globalTo(this, screen, animated ? move.duration : instant, targets,
                                       {.ease = move.ease, .delay = startDelay, .done = std::move(onEnd)});
}

// Whoever waits for an interrupted transition goes on.
void Popup::stopTransition() {
    // Both members are emptied before they are used, so a second call finds nothing to stop.
    if (const Ref<Tweening> running = std::exchange(transition_, nullptr)) running->kill();
    if (const auto done = std::exchange(transitionDone_, {})) later(done->finisher());
}

void Popup::openGroup(const Ref<DisplayGroup>& group) {
    if (!isClosing_) return UIView::openGroup(group);
    // A child would be removed with this popup, so the new one takes its place instead.
    if (!opener_ || opener_->removalPending || !openerContainer_) return;
    // Set before the group is added, so that it appears in the container this popup was opened in.
    group->container = openerContainer_.get();
    opener_->addChildGroup(group);
}

// --- Removal

void Popup::endPopupAnim() {
    lockInput(false);
    remove();
}

void Popup::remove() {
    // Listeners of the signals below may call remove() again, which then ends here.
    if (std::exchange(isRemoved_, true)) return;
    isClosing_ = true;
    isOpen_ = false;
    // Comes before the signal, so that listeners find the opener running again.
    releaseOpener();
    updateDefaultCursor(true);
    if (!screen) artIsMissing();
    popupRemoved.dispatchInTurns();
    if (!removalPending) UIView::remove();
}

void Popup::destroy() {
    // Makes a late filesLoaded() or open() return early.
    isClosing_ = isRemoved_ = true;
    isOpen_ = false;
    releaseOpener(); // The popup may have been removed from outside, through the group manager.
    stopTransition();
    closeClicked.removeAll();
    popupRemoved.removeAll();
    darkBG = nullptr;
    closeButton = nullptr;
    content = nullptr;
    UIView::destroy();
}

void Popup::releaseOpener() {
    if (input_) std::exchange(input_, nullptr)->resumeScopedLocks();
    // The flag is cleared even if the opener is already going away. It must be down before
    // resume(), or restorePauses() would count this popup and pause the opener again.
    if (!std::exchange(holdsPause_, false) || !opener_ || opener_->removalPending) return;
    resume(*opener_);
}

void Popup::resume(Group& group) {
    // Lifts the pauses of the whole subtree, including those that other popups still need. If A
    // and B both lie over a scene and A closes, the scene is unpaused here and paused again for B.
    group.unpause(INCLUDE_CHILDREN);
    restorePauses(group);
}

void Popup::restorePauses(Group& group) {
    for (const Ref<Group>& child : group.children()) {
        if (const auto* popup = dynamic_cast<const Popup*>(child.get()); popup && popup->holdsPause_)
            group.pause(DONT_INCLUDE_CHILDREN);
        // A popup may have been opened from another one, in which case it is that one it holds
        // paused.
        restorePauses(*child);
    }
}

} // namespace game

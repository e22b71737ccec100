/*
 * Keeps what callers set and copies it to the art's texts, buttons and bar once these exist. A
 * setter may run before or after the art has arrived: it touches an element only if there is one,
 * and build() later applies what was kept. showState() turns the state into the visibility of the
 * elements, so a show method called from outside lasts only until the next showState(). setup()
 * replaces the whole record without refreshing anything, and therefore has to come before build().
 */
#include "game/ui/popup/ProgressBox.h"

#include "engine/components/Display.h"
#include "engine/components/Id.h"
#include "engine/components/Interaction.h"
#include "game/components/timeline/Timeline.h"
#include "game/components/ui/ProgressBar.h"
#include "game/creators/ui/ProgressBarCreator.h"
#include "game/util/EntityUtils.h"
#include "game/util/TextUtils.h"
#include "game/util/TimelineUtils.h"
#include "platform/base/trace.h"
#include "platform/display/TextField.h"

namespace game {

namespace {

constexpr char progressFont[] = "CreativeBlock BB";

Ref<TextField> whiteField(TextField* drawn, double size) {
    return TextUtils::convertText(drawn,
                                  {.font = progressFont, .size = size, .color = 0xFFFFFF, .align = Align::Center});
}

// Skips an element that has not been made or has no Display yet. The close button is such a case
// until its own load has ended.
void showElement(const Ref<Entity>& entity, bool show) {
    if (entity && entity->has<Display>()) EntityUtils::visible(entity, show, true);
}

} // namespace

ProgressBox::ProgressBox(Container* container)
    : Popup({.art = "ui/elements/progress_dialog_box", .darken = 0.4, .layout = CENTER}, container) {
    id = GROUP_ID;
}

ProgressBox::~ProgressBox() = default;

void ProgressBox::setup(Setup setup) {
    setup_ = std::move(setup);
    darkenBackground = setup_.darken;
}

void ProgressBox::build() {
    messageField_ = whiteField(field("status"), 24);
    // An empty message leaves the field as the conversion made it, whereas the title is set even
    // when it is empty.
    if (!setup_.message.empty()) messageField_->setText(setup_.message);
    titleField_ = TextUtils::refreshText(field("title"), progressFont);
    titleField_->setHtmlText(setup_.title);

    waitTicker_ =
        EntityUtils::createMovingTimelineEntity(this, screen->child<Clip>("waiting_ticker"), nullptr, false, 8);
    buttonField_ = whiteField(field("complete_btn.base.tf"), 26);
    // The action button closes the box in every state in which it shows, whether it reads "CANCEL"
    // or the finished text. An opener that must tell the two apart reads state().
    completeButton_ = button("complete_btn", &ProgressBox::handleCloseClicked);
    // Applies a disableButton() call that came before there was a button and could only keep its
    // flag.
    disableButton(buttonDisabled_);

    barEntity_ = ProgressBarCreator::createFromDisplay(screen->child<Clip>("load_bar"), this);
    barEntity_->add<Id>("progressBarBig");
    bar_ = barEntity_->get<ProgressBar>();
    // After an early setProgressPercent(0.5) the bar starts at 0.5. From here on the setter writes
    // to the bar itself.
    bar_->percent = earlyProgress_;

    // The close button arrives through a load of its own. showState() runs both as its callback
    // and directly below, so the button gets the right visibility whichever comes last.
    if (setup_.createClose)
        loadCloseButton({.inset = {10, 10}, .viewportRelative = false}, screen, {this, &ProgressBox::showState});
    showState();
}

void ProgressBox::destroy() {
    // Without barEntity_, showState() returns at once, so a late setState() only stores the state.
    completeButton_ = waitTicker_ = barEntity_ = nullptr;
    Popup::destroy();
}

// --- States

void ProgressBox::setState(State state) {
    setup_.state = state;
    showState();
}

// Switches elements off as well as on, so any state may follow any other. From STATE_LOADING to
// STATE_COMPLETE the bar goes, the action button stays and its text changes.
void ProgressBox::showState() {
    // build() makes the bar after the ticker and the action button, so once it exists they do too.
    if (!barEntity_) return;
    const State state = setup_.state;
    showCloseButton(state == STATE_NONE || state == STATE_COMPLETE);
    showProgressBar(state == STATE_LOADING);
    showCompleteButton(state == STATE_LOADING || state == STATE_COMPLETE);
    showWaitTicker(state == STATE_WAITING);
    showButtonText();
}

void ProgressBox::showCloseButton(bool show) { showElement(closeButton, show); }
void ProgressBox::showCompleteButton(bool show) { showElement(completeButton_, show); }

void ProgressBox::showWaitTicker(bool show) {
    showElement(waitTicker_, show);
    if (waitTicker_) waitTicker_->get<Timeline>()->reset(show);
}

void ProgressBox::showProgressBar(bool show) {
    if (!barEntity_) return trace("ProgressBox :: showProgressBar : no _progressBarEntity");
    showElement(barEntity_, show);
    // The overlay is a plain child of the art and not an entity, so showElement() cannot switch
    // it. Art without one is accepted.
    if (const Ref<DisplayObject> overlay = screen->getChildByName("load_bar_overlay")) overlay->setVisible(show);
}

void ProgressBox::hideDarkenBG(bool hide) {
    if (darkBG) darkBG->setVisible(!hide);
}

// --- Texts, button and bar

void ProgressBox::setMessage(std::string message) {
    setup_.message = std::move(message);
    if (messageField_) messageField_->setText(setup_.message);
}

void ProgressBox::setTitle(std::string html) {
    setup_.title = std::move(html);
    if (titleField_) titleField_->setHtmlText(setup_.title);
}

void ProgressBox::setButtonText(std::string text) {
    setup_.buttonText = std::move(text);
    showButtonText();
}

void ProgressBox::showButtonText() {
    // A text that is set while loading is kept, and appears when the state changes.
    if (buttonField_) buttonField_->setText(setup_.state == STATE_LOADING ? "CANCEL" : setup_.buttonText);
}

void ProgressBox::disableButton(bool disable) {
    buttonDisabled_ = disable;
    if (!completeButton_) return;
    completeButton_->get<Interaction>()->lock = disable;
    completeButton_->get<Display>()->alpha = disable ? 0.4 : 1;
}

double ProgressBox::progressPercent() const { return bar_ ? bar_->percent : notGiven; }
// The conditional picks the variable that is assigned. The value is not limited to the range from
// 0 to 1 here.
void ProgressBox::setProgressPercent(double fraction) { (bar_ ? bar_->percent : earlyProgress_) = fraction; }

void ProgressBox::resetProgressBar() {
    // Before there is a bar this does nothing, and progress that was set early stays.
    if (bar_) bar_->reset = true;
}

} // namespace game

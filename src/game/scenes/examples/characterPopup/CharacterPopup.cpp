/*
 * Opens each kind of popup from a button, and the first also from the "showPopup" event. The
 * keyboard and the dialog window are opened by hand, because their slides depend on sizes known
 * only after loading. The dialog window is kept and reused for a cycle of messages. The progress
 * box is a story that steps a bar and checks after each wait whether the box is closing.
 */
#include "game/scenes/examples/characterPopup/CharacterPopup.h"

#include "engine/ShellApi.h"
#include "game/data/TimedEvent.h"
#include "game/scenes/examples/characterPopup/CharacterPopupScreen.h"
#include "game/ui/popup/CharacterDialogWindow.h"
#include "game/ui/popup/KeyboardPopup.h"
#include "game/util/SceneUtil.h"
#include "platform/base/trace.h"
#include "platform/display/Clip.h"
#include "platform/display/TextField.h"

namespace game::examples {

namespace {

// Counts on the box's own clock, since the box pauses the scene. Completes early if the box is closed.
Done waitInBox(ProgressBox& box, double seconds) {
    const Done done;
    done.finishOn(box.removed);
    // Both endings look alike to the caller, which must check isClosing after the wait.
    SceneUtil::delay(&box, seconds, done.finisher());
    return done;
}

} // namespace

void CharacterPopup::loaded() {
    button("btn1", "Popup", &CharacterPopup::openCharacterPopup);
    button("btn2", "Keyboard", &CharacterPopup::openKeyboard);
    button("btn3", "Char Message", &CharacterPopup::playNextMessage);
    button("btn4", "Blank");
    button("btn5", "Message", &CharacterPopup::openProgressBox, ProgressBox::STATE_NONE);
    button("btn6", "Waiting", &CharacterPopup::openProgressBox, ProgressBox::STATE_WAITING);
    button("btn7", "Loading", &CharacterPopup::openProgressBox, ProgressBox::STATE_LOADING);
    button("btn8", "Complete", &CharacterPopup::openProgressBox, ProgressBox::STATE_COMPLETE);
    setText("textBox.tf", "");
    on("showPopup", &CharacterPopup::openCharacterPopup);
    ExampleScene::loaded();
}

void CharacterPopup::openCharacterPopup() { open<CharacterPopupScreen>(); }

// --- The keyboard

Story CharacterPopup::openKeyboard() {
    setText("textBox.tf", typed_ = "");
    const auto keyboard = open<KeyboardPopup>();
    // Opening waits until the transitions below are set, and they need the height of the loaded
    // screen.
    keyboard->autoOpen = false;
    keyboard->keyboardType = KeyboardCreator::KEYBOARD_TEXT;
    keyboard->keyInput.add(this, &CharacterPopup::onKeyInput);
    await(keyboard->ready);

    // Leaves the lowest 15 percent of the keyboard below the view. With a view 640 high and a
    // keyboard 310 high, 640 - 263.5 is 376.5, cut to 376.
    const double bottom = shellApi->viewportHeight, top = std::trunc(bottom - 0.85 * keyboard->screen->height());
    keyboard->transitionIn = {.startPos = {0, bottom}, .endPos = {0, top}, .ease = Ease::BounceOut};
    keyboard->transitionOut = keyboard->transitionIn->duplicateSwitch(Ease::StrongOut);
    keyboard->open();
}

void CharacterPopup::onKeyInput(const Value& key) { setText("textBox.tf", typed_ += key.text()); }

// --- The dialog window

Story CharacterPopup::playNextMessage() {
    static constexpr const char* messages[] = {"firstMessage", "secondMessage", "thirdMessage", "fourthMessage"};
    if (!window_) await(openDialogWindow());
    // The window may have gone during the wait, may still be loading after an earlier press, or
    // may be showing a message. The press is then dropped, and messageIndex_ stays, so no message
    // is skipped.
    if (!window_ || !window_->isReady() || window_->isOpened()) co_return;
    // The index only grows and the remainder wraps it: the fifth message has index 4, and 4 % 4 is
    // 0, the first again.
    const char* message = messages[messageIndex_++ % std::size(messages)];
    await(window_->playMessage(message, {.closeOnComplete = true}));
    trace("message has completed");
}

Story CharacterPopup::openDialogWindow() {
    const auto window = open<CharacterDialogWindow>("scenes/examples/characterPopup/window/window");
    // Stored before the wait, so that a second press finds this window instead of opening another.
    window_ = window;
    window->autoOpen = window->autoRemove = window->pauseParent = false;
    await(window->ready);

    // Centres the window by its measured width: a view of 960 and a box of 401 give 279.5, cut to
    // 279. It slides in from just above the view.
    const Rectangle box = window->content->bounds(window->screen);
    const double left = std::trunc((shellApi->viewportWidth - box.width) / 2);
    window->transitionIn = {.startPos = {left, -box.height}, .endPos = {left, 20}};
    window->transitionOut = window->transitionIn->duplicateSwitch();
    window->adjustChar("npc", {.position = Point{0.12 * box.width, 0.43 * box.height}, .scale = 0.5});
    window->assignTextField(window->screen->child<TextField>("content.tf"));
}

// --- The progress box

Story CharacterPopup::openProgressBox(ProgressBox::State state) {
    constexpr int steps = 20;
    const auto box = open<ProgressBox>();
    box->setup(
        {.state = state, .title = "Window title", .message = "Helpful descriptive message", .createClose = true});
    // The other states are complete as set up; only these two go on to move the bar.
    if (state != ProgressBox::STATE_WAITING && state != ProgressBox::STATE_LOADING) co_return;

    if (state == ProgressBox::STATE_WAITING) await(waitInBox(*box, 4));
    // Runs 21 times, from 0 to 1 in steps of 0.05, at 0.2 seconds each. A box closed during the
    // waiting state never enters the loop.
    for (int step = 0; step <= steps && !box->isClosing(); ++step) {
        if (step == 0) box->setState(ProgressBox::STATE_LOADING);
        box->setProgressPercent(double(step) / steps);
        await(waitInBox(*box, 0.2));
    }
    // The last wait may also have ended because the box was closed.
    if (!box->isClosing()) box->setState(ProgressBox::STATE_COMPLETE);
}

} // namespace game::examples

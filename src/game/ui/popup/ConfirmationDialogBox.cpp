/*
 * Builds a message box from its art and turns a click on either button into one sequence in
 * answer: record the choice, run its handler, dispatch its signal, close. build chooses the
 * buttons and lays out the box before it sets the text.
 */
#include "game/ui/popup/ConfirmationDialogBox.h"

#include "engine/util/DisplayAlignment.h"
#include "platform/base/Error.h"
#include "platform/display/TextField.h"

namespace game {

ConfirmationDialogBox::ConfirmationDialogBox(Confirmation confirmation)
    : Popup({.art = confirmation.risky ? "ui/elements/riskyBox" : "ui/elements/dialogBox",
             .darken = confirmation.modal ? 0.4 : 0,
             .layout = CENTER}),
      dialogText(std::move(confirmation.text)),
      confirmHandler(std::move(confirmation.onConfirm)),
      cancelHandler(std::move(confirmation.onCancel)),
      buttons_(confirmation.buttons),
      withClose_(confirmation.withClose),
      height_(confirmation.height) {}

void ConfirmationDialogBox::build() {
    if (withClose_) loadCloseButton({.inset = {10, 10}, .viewportRelative = false});
    // This must precede showText, which fits the text to the height that the field has by then.
    if (!std::isnan(height_)) fitHeight();
    showText();
    if (buttons_ == 1) {
        const Ref<Clip> ok = screen->child<Clip>("okButton");
        ok->setX((screen->localBounds().box().width - ok->width()) / 2);
        screen->child<Clip>("cancelButton")->setVisible(false);
    }
    // With any other count, neither button gets a label or an answer.
    if (buttons_ == 1 || buttons_ == 2) addAnswer("okButton", "OK", true);
    if (buttons_ == 2) addAnswer("cancelButton", "Cancel", false);
}

void ConfirmationDialogBox::fitHeight() {
    constexpr double margin = 20;
    const Ref<Clip> box = screen->child<Clip>("bg");
    // Worked out before the stretch, while box still has the art's height. Lowered from 300 to
    // 200, it moves down by 50 and so keeps its centre.
    screen->setY(screen->y() + (box->height() - height_) / 2);
    DisplayAlignment::alignStretch(box, {box->bounds(screen).x, 0, box->width(), height_});
    for (const char* name : {"okButton", "cancelButton"}) {
        const Ref<Clip> answer = screen->child<Clip>(name);
        answer->setY(height_ - answer->height() - margin);
    }
    field("tf")->setY(margin);
    // At a height of 200, a button 40 high sits at 140. The field then starts at 20 and is 120
    // high, which ends it at the button's top.
    field("tf")->setHeight(screen->child<Clip>("okButton")->y() - margin);
}

// Translations differ in length, so the text shrinks until it fits its box, and is centred in it.
void ConfirmationDialogBox::showText() {
    constexpr double smallestSize = 12;
    const Ref<TextField> message = field("tf");
    message->setHtmlText(dialogText);
    while (message->textHeight() > message->height() && message->format().size > smallestSize)
        message->changeFormat([](TextFormat& format) { format.size -= 1; });
    // A text 80 high in a field of 120 moves down by 20. One that is still too high at the
    // smallest size gives 0 and stays at the top.
    message->setY(message->y() + std::max(0.0, message->height() - message->textHeight()) / 2);
}

void ConfirmationDialogBox::addAnswer(std::string_view name, std::string_view label, bool confirms) {
    button(name, &ConfirmationDialogBox::answer, confirms);
    ButtonCreator::addLabel(screen->child<Clip>(name), label,
                            {.font = "CreativeBlock BB", .size = 28, .color = 0xFFFFFF});
}

void ConfirmationDialogBox::answer(Entity&, bool confirms) {
    // A second click while the box closes must not give another answer.
    if (isClosing()) return;
    // Set before the handler and the signal, so that both can read it.
    confirmed = confirms;
    if (confirms) playClick();
    else playCancel();
    // The handler moves into a local, so it outlives the call even if it replaces the box's own
    // field.
    if (const Callback<> handler = std::move(confirms ? confirmHandler : cancelHandler)) runTurn([&] { handler(); });
    (confirms ? confirmClicked : cancelClicked).dispatchInTurns();
    close();
}

void ConfirmationDialogBox::destroy() {
    confirmClicked.removeAll();
    cancelClicked.removeAll();
    Popup::destroy();
}

} // namespace game

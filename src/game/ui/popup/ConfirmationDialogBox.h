#pragma once
// A box with a message and the buttons "OK" and "Cancel". It closes itself after either answer.
//
//     const auto box = open<ConfirmationDialogBox>(Confirmation{.text = text("shared.hud.globalMap")});
//     await(box->removed);
//     if (box->confirmed) goToMap();

#include "game/ui/popup/Popup.h"

namespace game {

struct Confirmation {
    unsigned buttons = 2;  // With 1 there is only "OK".
    std::string text = {}; // HTML; escape whatever a player has typed.
    Callback<> onConfirm = {}, onCancel = {};
    bool withClose = false;   // Adds a close button, which runs neither handler.
    bool risky = false;       // "OK" loses something: it is red, and "Cancel" green.
    bool modal = false;       // Covers the viewport with a dark box.
    double height = notGiven; // Makes the box lower than its art.
};

class ConfirmationDialogBox : public Popup {
public:
    explicit ConfirmationDialogBox(Confirmation confirmation = {});

    std::string dialogText;
    Callback<> confirmHandler, cancelHandler;
    Signal<> confirmClicked, cancelClicked; // Dispatched after the handlers.
    bool confirmed = false;

    void destroy() override;

private:
    void build() override;
    void fitHeight();
    void showText();
    void addAnswer(std::string_view name, std::string_view label, bool confirms);
    void answer(Entity& button, bool confirms);

    unsigned buttons_;
    bool withClose_;
    double height_;
};

} // namespace game

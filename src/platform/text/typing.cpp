// The part of a text field that takes what the player types.

#include "platform/base/loop.h"
#include "platform/text/field.h"
#include "platform/text/utf8.h"

#include <SDL_clipboard.h>
#include <algorithm>

namespace platform {

namespace {
// At most one field has the focus, and `focus` and `leave` are what change it.
Weak<TextField> focusedField;

enum Key : uint32_t { Backspace = 8, End = 35, Home = 36, Left = 37, Right = 39, Delete = 46 };

std::string clipboard() {
    char* held = SDL_GetClipboardText();
    // SDL owns the format of this buffer and wants it back through SDL_free, so the text is copied
    // first.
    std::string text = held ? held : "";
    SDL_free(held);
    return text;
}
} // namespace

TextField* TextField::focused() {
    TextField* field = focusedField;
    // A field that was taken off the stage may still be stored here but no longer counts as
    // focused.
    return field && field->onStage() ? field : nullptr;
}

void TextField::setEditable(bool on) {
    editable_ = on;
    if (on) input(Input::Down).add(this, &TextField::pressed);
    else input(Input::Down).remove(this, &TextField::pressed), leave();
}

void TextField::setPassword(bool on) {
    password_ = on;
    renew();
}

void TextField::setMaxLength(int letters) { maxLength_ = letters; }

void TextField::focus() {
    // The old field leaves first, which stops its blink timer. Focusing the same field again keeps
    // the running timer.
    if (TextField* before = focusedField; before && before != this) before->leave();
    focusedField = this;
    if (!blinking_) blinking_ = every(0.5, {this, &TextField::blink});
    caretLit_ = true;
    redraw();
}

void TextField::leave() {
    if (focusedField != this) return;
    focusedField = nullptr;
    if (blinking_) blinking_->cancel();
    blinking_ = nullptr;
    redraw();
}

void TextField::blink() {
    caretLit_ = !caretLit_;
    redraw();
}

void TextField::pressed(const InputEvent& press) {
    focus();
    setCaret(letterAt(fromStage(press.place)));
}

void TextField::setCaret(int letter, bool selects) {
    caret_ = std::clamp(letter, 0, length());
    // The anchor is the fixed end of the selection. From a caret at 2, moving to 5 with `selects`
    // selects [2, 5), and without it nothing stays selected.
    if (!selects) anchor_ = caret_;
    caretLit_ = true;
    follow();
    redraw();
}

void TextField::follow() {
    const double room = boxWidth_ - 5, at = layout().boxOf(caret_).x;
    // Scrolls just far enough to show the caret. With a room of 100, a caret at 130 moves the
    // scroll from 0 to 30, and going back to 20 moves it to 20.
    scroll_ = autoSize_ != AutoSize::None ? 0 : std::clamp(scroll_, at - room, std::max(0.0, at));
    if (textWidth() <= room) scroll_ = 0;
}

std::string TextField::selection() const {
    const int from = std::min(caret_, anchor_), to = std::max(caret_, anchor_);
    return utf8Of(std::u32string_view(styled_.letters()).substr(static_cast<size_t>(from), static_cast<size_t>(to - from)));
}

// Replaces the selection, so typing an empty text deletes it.
void TextField::typed(std::string_view text) {
    const int from = std::min(caret_, anchor_), to = std::max(caret_, anchor_);
    std::u32string letters = lettersOf(text);
    std::erase_if(letters, [](char32_t c) { return c < ' ' || c == '`'; }); // the grave accent opens the console
    if (maxLength_ > 0) {
        // The selected letters make room: with a maximum of 10, a length of 9 and 3 selected, 4
        // may come in.
        const int room = std::max(0, maxLength_ - (length() - (to - from)));
        letters.resize(std::min(letters.size(), static_cast<size_t>(room)));
    }
    replaceText(from, to, utf8Of(letters));
    setCaret(from + static_cast<int>(letters.size()));
}

bool TextField::editKey(uint32_t key, bool shift, bool control) {
    if (!editable_) return false;
    const bool selected = caret_ != anchor_;
    const int from = std::min(caret_, anchor_), to = std::max(caret_, anchor_);
    switch (key) {
    // Without shift, an arrow key first collapses a selection to its edge on that side.
    case Left: setCaret(selected && !shift ? from : caret_ - 1, shift); return true;
    case Right: setCaret(selected && !shift ? to : caret_ + 1, shift); return true;
    case Home: setCaret(0, shift); return true;
    case End: setCaret(length(), shift); return true;
    case Backspace:
        // Selects the character before the caret, so that typing nothing removes it. At the start
        // the caret is clamped and nothing is deleted.
        if (!selected) setCaret(caret_ - 1, true);
        typed("");
        return true;
    case Delete:
        if (!selected) setCaret(caret_ + 1, true);
        typed("");
        return true;
    default: break;
    }
    if (!control) return false;
    switch (key) {
    // The first call also puts the anchor at 0, from where the second one selects.
    case 'A': setCaret(0), setCaret(length(), true); return true;
    case 'C':
    case 'X':
        // A password is not copied, but the key still counts as handled.
        if (!selected || password_) return true;
        SDL_SetClipboardText(selection().c_str());
        if (key == 'X') typed("");
        return true;
    case 'V': typed(clipboard()); return true;
    default: return false;
    }
}

} // namespace platform

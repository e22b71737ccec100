// The editing half of TextField: caret, selection, keys and clipboard.

#include "platform/base/Loop.h"
#include "platform/base/owned.h"
#include "platform/display/Key.h"
#include "platform/display/TextField.h"
#include "platform/text/utf8.h"

#include <SDL_clipboard.h>
#include <algorithm>

namespace platform {

namespace {
std::string clipboard() {
    const Owned<char, SDL_free> text(SDL_GetClipboardText());
    return text ? text.get() : "";
}
} // namespace

void TextField::setEditable(bool on) {
    editable_ = on;
    if (on) input(InputKind::Down).add(this, &TextField::onPointerDown);
    else input(InputKind::Down).remove(this, &TextField::onPointerDown);
}

void TextField::setPassword(bool on) {
    password_ = on;
    invalidateLayout();
}

void TextField::setMaxLength(int letters) { maxLength_ = letters; }

void TextField::setFocused(bool focused) {
    // Without this check, a repeated focus would start a second blink timer and lose the handle
    // that cancels the first.
    if (focused_ == focused) return;
    focused_ = caretVisible_ = focused;
    if (focused) blinking_ = every(0.5, {this, &TextField::blink});
    else blinking_->cancel();
    redraw();
}

void TextField::blink() {
    caretVisible_ = !caretVisible_;
    redraw();
}

void TextField::onPointerDown(const InputEvent& press) { setCaret(letterAt(fromStage(press.position))); }

// Callers may pass a position one step outside the text, as it is clamped here. When `selects` is
// true the anchor stays, so the selection spans from there to the new caret; otherwise both
// coincide and nothing is selected.
void TextField::setCaret(int letter, bool selects) {
    caret_ = std::clamp(letter, 0, length());
    if (!selects) anchor_ = caret_;
    caretVisible_ = true;
    scrollToCaret();
    redraw();
}

void TextField::scrollToCaret() {
    const double available = boxWidth_ - 5, at = layout().boxOf(caret_).x;
    // Scrolls only as far as needed to show the caret. In a box 100 wide, 95 are available; a
    // caret at 120 allows a scroll from 25 to 120, so 0 becomes 25 and 40 stays.
    scroll_ = autoSize_ != AutoSize::None ? 0 : std::clamp(scroll_, at - available, std::max(0.0, at));
    if (textWidth() <= available) scroll_ = 0;
}

std::string TextField::selection() const {
    const int from = std::min(caret_, anchor_), to = std::max(caret_, anchor_);
    return encodeUtf8(
        std::u32string_view(styled_.letters()).substr(static_cast<size_t>(from), static_cast<size_t>(to - from)));
}

// Replaces the selection, or inserts at the caret if there is none. An empty text just deletes the
// selection, which is how Backspace, Delete and cut work.
void TextField::typed(std::string_view text) {
    if (!editable_) return;
    const int from = std::min(caret_, anchor_), to = std::max(caret_, anchor_);
    std::u32string letters = decodeUtf8(text);
    std::erase_if(letters, [](char32_t c) { return c < ' ' || c == '`'; }); // The backtick opens the console.
    if (maxLength_ > 0) {
        // Selected letters are about to go, so their room counts as free: with a maximum of 10, 9
        // letters present and 3 selected, 4 may be typed. A maximum of 0 means no limit.
        const int available = std::max(0, maxLength_ - (length() - (to - from)));
        letters.resize(std::min(letters.size(), static_cast<size_t>(available)));
    }
    replaceText(from, to, encodeUtf8(letters));
    // The caret is clamped to the current length, so it can move only after the text has been
    // replaced.
    setCaret(from + static_cast<int>(letters.size()));
}

// Returns whether the key was used up, even if it changed nothing.
bool TextField::editKey(uint32_t key, bool shift, bool control) {
    if (!editable_) return false;
    const bool selected = caret_ != anchor_;
    const int from = std::min(caret_, anchor_), to = std::max(caret_, anchor_);
    switch (key) {
    // Without shift, an arrow key collapses a selection to its edge on that side instead of moving
    // by a letter.
    case Key::Left: setCaret(selected && !shift ? from : caret_ - 1, shift); return true;
    case Key::Right: setCaret(selected && !shift ? to : caret_ + 1, shift); return true;
    case Key::Home: setCaret(0, shift); return true;
    case Key::End: setCaret(length(), shift); return true;
    case Key::Backspace:
        // Selects the letter before the caret for typed() to delete. At the start of the text the
        // clamping leaves the selection empty, so nothing is removed.
        if (!selected) setCaret(caret_ - 1, true);
        typed("");
        return true;
    case Key::Delete:
        if (!selected) setCaret(caret_ + 1, true);
        typed("");
        return true;
    default: break;
    }
    if (!control) return false;
    switch (key) {
    // The first call brings the anchor to 0, and the second leaves it there while the caret goes
    // to the end.
    case 'A': setCaret(0), setCaret(length(), true); return true;
    case 'C':
    case 'X':
        // A password never reaches the clipboard, but the key still counts as handled.
        if (!selected || password_) return true;
        SDL_SetClipboardText(selection().c_str());
        if (key == 'X') typed("");
        return true;
    case 'V': typed(clipboard()); return true;
    default: return false;
    }
}

} // namespace platform

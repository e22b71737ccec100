/*
 * Connects an element's display object to its signals: listen() registers forward() for one kind
 * of input, and forward() dispatches on the signal that signalFor() picks.
 */
#include "game/ui/elements/UIElement.h"

#include <algorithm>
#include <cassert>

namespace game {

void UIElement::listen(InputKind kind) {
    assert(displayObject);
    // Registers each kind only once, so that an event isn't forwarded twice.
    if (listens(kind)) return;
    kinds_.push_back(kind);
    displayObject->setPointerEnabled(true);
    displayObject->input(kind).add(this, &UIElement::forward);
}

bool UIElement::listens(InputKind kind) const { return std::ranges::count(kinds_, kind) > 0; }

UIElement::PointerSignal& UIElement::signalFor(InputKind kind) {
    switch (kind) {
    case InputKind::Down: return down;
    case InputKind::Up: return up;
    case InputKind::Over: return over;
    case InputKind::Out: return out;
    // Any kind but the five trips the assert; where asserts are compiled out, it ends up at click.
    default: assert(kind == InputKind::Click); return click;
    }
}

void UIElement::forward(const InputEvent& event) { signalFor(event.kind).dispatch(event, *this); }

void UIElement::removeSignals() {
    for (PointerSignal* signal : {&down, &up, &click, &over, &out}) signal->removeAll();
}

void UIElement::destroy() {
    end(); // Art that is still loading must not bring the element back.
    if (displayObject) displayObject->removeFromParent();
    displayObject = nullptr;
    removeSignals();
}

} // namespace game

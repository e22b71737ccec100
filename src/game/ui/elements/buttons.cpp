/*
 * Turns pointer handlers into named states and shows each as the clip's frame of that name.
 * Buttons that can be disabled send their handlers through follow(), which drops changes while
 * they are disabled. Their setState() passes the name on to enter(), the one place that changes
 * enabled_ and, with it, translucence and pointer access.
 */
#include "game/ui/elements/buttons.h"

#include "engine/util/PlatformUtils.h"
#include "platform/base/trace.h"
#include "platform/display/Clip.h"

namespace game {

void BasicButton::addPressAction(Callback<const InputEvent&, UIElement&> action) {
    // Without a display object nothing can be listened to yet. The action is added all the same,
    // and runs once the button listens for Down.
    if (displayObject) listen(InputKind::Down);
    down.add(std::move(action));
}

// --- StandardButton

bool StandardButton::showFace(std::string_view label) const {
    auto* clip = dynamic_cast<Clip*>(displayObject.get());
    if (!clip || !clip->frameOf(label)) return false;
    clip->gotoAndStop(label);
    return true;
}

void StandardButton::setState(std::string_view state) {
    state_ = state;
    showFace(state);
}

void StandardButton::setPosition(double x, double y) {
    if (displayObject) displayObject->setPosition({std::trunc(x), std::trunc(y)});
}

void StandardButton::overHandler() {
    if (state_ != DOWN) setState(OVER);
}

// --- MultiStateButton

void MultiStateButton::setState(std::string_view state) {
    if (state == state_) return;
    if (state != INIT && state != UP && state != OVER && state != DOWN && state != DISABLED)
        trace("MultiStateButton can't show unknown state: {}", state);
    enter(state, state != DISABLED);
}

void MultiStateButton::enter(std::string_view state, bool enabled) {
    state_ = state;
    if (state == INIT) return;
    enabled_ = enabled;
    if (!displayObject) return;
    const bool hasFace = showFace(state);
    displayObject->setAlpha(enabled || hasFace ? 1 : 0.5);
    displayObject->setPointerEnabled(enabled);
}

void MultiStateButton::follow(std::string_view state) {
    if (enabled_) setState(state);
}

void MultiStateButton::setSelected(bool selected) {
    selected_ = selected;
    setState(selected ? OVER : UP);
}

// --- MultiStateToggleButton

void MultiStateToggleButton::setState(std::string_view state) {
    // The selection picks the disabled face, so callers ask for DISABLED in both cases.
    if (state == DISABLED) return enter(selected_ ? SELECTED_DISABLED : DISABLED, false);
    if (state == state_) return;
    constexpr std::string_view known[] = {INIT, UP, OVER, DOWN, SELECTED_UP, SELECTED_OVER, SELECTED_DOWN};
    if (!std::ranges::count(known, state)) trace("MultiStateToggleButton can't show unknown state: {}", state);
    enter(state, true);
}

void MultiStateToggleButton::setSelected(bool selected) {
    selected_ = selected;
    // Selecting or deselecting also enables a disabled button.
    setActivated(true);
}

void MultiStateToggleButton::setActivated(bool activated) {
    setState(!activated ? DISABLED : selected_ ? SELECTED_UP : UP);
}

void MultiStateToggleButton::upHandler() {
    if (!enabled()) return;
    // The selection changes before the face is chosen: a mouse release on "selectedDown" ends at
    // "selectedOver", and a lifted finger at "selectedUp".
    if (!grouped) selected_ = !selected_;
    if (PlatformUtils::onTouchDevice()) outHandler(); // A lifted finger does not hover.
    else overHandler();
}

} // namespace game

/*
 * Records what a button should look like and leaves the drawing to others: changes are stored and
 * flagged through `invalidate_`. The names SELECTED and DISABLED go to their own setters, while
 * pointer states pass through follow().
 */
#include "game/components/ui/Button.h"

#include "platform/base/trace.h"

namespace game {

void Button::setState(std::string_view state) {
    if (state == SELECTED) return setSelected(true);
    if (state == DISABLED) return setDisabled(true);
    if (state != UP && state != OVER && state != DOWN)
        return trace("Error :: Button :: invalid state value: {}", state);
    // Enabling comes first, because follow() drops any state while the button is disabled.
    setDisabled(false);
    follow(state);
}

void Button::setSelected(bool selected) {
    invalidate_ |= selected != selected_;
    selected_ = selected;
}

void Button::setDisabled(bool disabled) {
    if (disabled == disabled_) return;
    disabled_ = disabled;
    state_ = disabled ? DISABLED : UP;
    active |= !disabled;
    invalidate_ = disableInvalidate_ = true;
}

void Button::follow(std::string_view state) {
    if (disabled_) return;
    state_ = state;
    invalidate_ = true;
}

} // namespace game

/*
 * Buffers the eye and pupil states, marks each change as invalid until it is applied, and saves
 * and restores the two as a pair.
 */
#include "game/components/skin/Eyes.h"

namespace game {

void Eyes::setState(std::string_view state) {
    if (locked) {
        // Without saved states the call is dropped. A new state also discards the saved pupil
        // state.
        if (!previous_.state.empty()) previous_ = {std::string(state), {}};
        return;
    }
    if (state == state_ && !pupilsManual_) return;
    // save() returns this copy during a blink, so the blink itself is not stored as the state to
    // go back to.
    if (state == EyeState::BLINK) beforeBlink_ = save();
    state_ = state;
    stateInvalid_ = true;
}

void Eyes::setPupilState(const Value& state) {
    if (locked) {
        if (!previous_.state.empty()) previous_.pupilState = state;
        return;
    }
    pupilState_ = state;
    pupilInvalid_ = true;
}

Eyes::Saved Eyes::save() const {
    if (state_ == EyeState::BLINK) return beforeBlink_;
    return {state_.empty() ? permanentState : state_, pupilsManual_ ? pupilState_ : Value()};
}

void Eyes::restore(const Saved& saved) {
    if (!saved.state.empty()) setState(saved.state);
    if (saved.pupilState.kind() == Value::Kind::Text) setPupilState(saved.pupilState);
}

void Eyes::previousStore() {
    if (previous_.state.empty()) previous_ = save();
}

// Call this after `locked` is cleared: previous_ is already empty when the setters run, so under
// the lock they would drop both states.
void Eyes::previousApply() { restore(std::exchange(previous_, {})); }

} // namespace game

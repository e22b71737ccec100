/*
 * Turns key presses, releases and typed text into events for listeners on the stage and edits of
 * the focused text field. A press updates the modifiers first, then reaches the listeners and last
 * the field, so a listener that moves the focus decides which field gets the key.
 */
#include "platform/input/Keys.h"

#include "platform/base/Error.h"
#include "platform/display/TextField.h"

namespace platform {

void Keys::press(uint32_t key) {
    trackModifier(key, true);
    dispatch(InputKind::KeyDown, key);
    if (TextField* field = stage_->focus()) runTurn([&] { field->editKey(key, shift_, control_); });
}

void Keys::release(uint32_t key) {
    trackModifier(key, false);
    dispatch(InputKind::KeyUp, key);
}

void Keys::trackModifier(uint32_t key, bool held) {
    if (key == Key::Shift) shift_ = held;
    if (key == Key::Control) control_ = held;
}

void Keys::type(std::string_view text) {
    TextField* field = stage_->focus();
    if (field && text != "`") runTurn([&] { field->typed(text); }); // That key opens the console.
}

namespace {
void collect(DisplayObject& object, InputKind kind, std::vector<Ref<DisplayObject>>& listening) {
    if (object.hasListeners(kind)) listening.push_back(&object);
    if (auto* container = dynamic_cast<Container*>(&object))
        for (int i = 0; i < container->numChildren(); ++i) collect(*container->childAt(i), kind, listening);
}
} // namespace

// Key events go to every listener on the stage, regardless of focus.
void Keys::dispatch(InputKind kind, uint32_t key) {
    // The listeners are collected before the first one runs, because a handler may change the
    // tree. The references keep the objects alive until their turn.
    std::vector<Ref<DisplayObject>> listening;
    collect(*stage_, kind, listening);
    for (auto& object : listening)
        runTurn([&] {
            object->input(kind).dispatch({kind, stage_->pointerPosition().value_or(Point{}), key, object});
        });
}

} // namespace platform

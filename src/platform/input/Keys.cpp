#include "platform/input/Keys.h"

#include "platform/base/Error.h"
#include "platform/display/TextField.h"

namespace platform {

void Keys::press(uint32_t key) {
    hold(key, true);
    tell(InputKind::KeyDown, key);
    if (TextField* field = stage_->focus()) runTurn([&] { field->editKey(key, shift_, control_); });
}

void Keys::release(uint32_t key) {
    hold(key, false);
    tell(InputKind::KeyUp, key);
}

void Keys::hold(uint32_t key, bool held) {
    if (key == Key::Shift) shift_ = held;
    if (key == Key::Control) control_ = held;
}

void Keys::type(std::string_view text) {
    TextField* field = stage_->focus();
    if (field && text != "`") runTurn([&] { field->typed(text); }); // that key opens the console
}

namespace {
void collect(DisplayObject& object, InputKind kind, std::vector<Ref<DisplayObject>>& listening) {
    if (object.hasListeners(kind)) listening.push_back(&object);
    if (auto* container = dynamic_cast<Container*>(&object))
        for (int i = 0; i < container->numChildren(); ++i) collect(*container->childAt(i), kind, listening);
}
} // namespace

// Keys go to whoever listens, wherever it is on the stage.
void Keys::tell(InputKind kind, uint32_t key) {
    std::vector<Ref<DisplayObject>> listening;
    collect(*stage_, kind, listening);
    for (auto& object : listening)
        runTurn([&] {
            object->input(kind).dispatch({kind, stage_->pointerPosition().value_or(Point{}), key, object});
        });
}

} // namespace platform

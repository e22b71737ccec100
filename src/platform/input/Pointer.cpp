#include "platform/input/Pointer.h"

#include "platform/base/Clock.h"
#include "platform/base/Error.h"
#include "platform/display/TextField.h"
#include "platform/input/HitTester.h"

namespace platform {

namespace {
bool has(const std::vector<Weak<DisplayObject>>& path, const DisplayObject* object) {
    return std::any_of(path.begin(), path.end(), [&](auto& other) { return other.get() == object; });
}
std::vector<Weak<DisplayObject>> without(std::vector<Weak<DisplayObject>> path,
                                         const std::vector<Weak<DisplayObject>>& other) {
    std::erase_if(path, [&](auto& object) { return has(other, object); });
    return path;
}
} // namespace

Pointer::Path Pointer::hitPath() const {
    Path path;
    if (stage_->pointer_)
        for (DisplayObject* o = HitTester::find(*stage_, *stage_->pointer_); o; o = o->parent()) path.push_back(o);
    return path;
}

void Pointer::move(Point place) {
    if (device_ == Touch && !stage_->pressed()) return;
    stage_->pointer_ = place;
    const Path path = hitPath();
    hover(path);
    dispatch(InputKind::Move, path);
}

bool Pointer::repeatsPress(Point place) {
    constexpr int64_t doubleTapTime = 400; // milliseconds
    const double fingertip = stage_->height() / 16;
    const std::optional<Point> before = std::exchange(pressPlace_, place);
    const int64_t passed = Clock::milliseconds() - std::exchange(pressTime_, Clock::milliseconds());
    return before && passed < doubleTapTime && (place - *before).length() < fingertip;
}

void Pointer::press(Point place) {
    stage_->pressIsRepeated_ = repeatsPress(place);
    stage_->pointer_ = place;
    hover(hitPath());
    pressed_ = over_;
    stage_->pressed_ = true;
    auto* field = pressed_.empty() ? nullptr : dynamic_cast<TextField*>(pressed_.front().get());
    stage_->setFocus(field && field->editable() ? field : nullptr);
    dispatch(InputKind::Down, pressed_);
}

void Pointer::release() { end(true); }
void Pointer::cancel() {
    if (stage_->pressed()) end(false);
}

void Pointer::leave() {
    stage_->pointer_.reset();
    hover({});
}

void Pointer::end(bool clicks) {
    stage_->pressed_ = false;
    const Path path = hitPath(), pressed = std::exchange(pressed_, {});
    dispatch(InputKind::Up, path);
    if (clicks) dispatch(InputKind::Click, without(path, without(path, pressed)));
    dispatch(InputKind::ReleaseOutside, without(pressed, path));
    if (device_ == Touch) hover({});
}

// Moving among the children of an object neither leaves nor enters it.
void Pointer::hover(const Path& path) {
    const Path before = std::exchange(over_, path);
    dispatch(InputKind::Out, without(before, path));
    dispatch(InputKind::Over, without(path, before));
}

// Listeners may remove the object or the whole scene. An object that has left the stage gets only Out and
// ReleaseOutside.
void Pointer::dispatch(InputKind kind, const Path& path) {
    if (path.empty()) return;
    const InputEvent event{kind, stage_->pointer_.value_or(Point{}), 0, path.front().get()};
    const bool over = kind == InputKind::Out || kind == InputKind::ReleaseOutside;
    for (const Weak<DisplayObject>& weak : path) {
        const Ref<DisplayObject> object = weak.get();
        if (object && object->hasListeners(kind) && (over || object->stage()))
            runTurn([&] { object->input(kind).dispatch(event); });
    }
}

} // namespace platform

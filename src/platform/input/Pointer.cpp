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
// Returns whether the pointer could still find an object that it has found before.
bool takesPointer(const Weak<DisplayObject>& object) {
    if (!object || !object->stage()) return false;
    for (Ref<DisplayObject> o = object.get(); o; o = o->parent())
        if (!o->visible() || (o->parent() && !o->parent()->pointerChildren())) return false;
    return true;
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
    Press& press = stage_->press_;
    press.strays_ |= (place - press.place_).length() >= fingertip();
    const Path path = hitPath();
    hover(path);
    dispatch(InputKind::Move, path);
}

double Pointer::fingertip() const { return Press::fingertip * stage_->height(); }

void Pointer::begin(Press& press, Point place, const Path& path) {
    const int64_t now = Clock::milliseconds();
    const auto since = static_cast<double>(now - press.began_) / 1000;
    const bool repeats =
        press.number_ > 0 && since < Press::doubleTapTime && (place - press.place_).length() < fingertip();
    // What the first half of a double tap has taken away, such as a popup, must not let the second half fall through.
    const bool fallsThrough = repeats && !press.path_.empty() && !takesPointer(press.taker_);
    const int number = press.number_ + 1;
    press = Press(number, repeats ? press.series_ : number, now, place, fallsThrough ? Path() : path);
}

void Pointer::press(Point place) {
    if (stage_->pressed()) end(false); // The release has got lost.
    stage_->pointer_ = place;
    Press& press = stage_->press_;
    begin(press, place, hitPath());
    hover(press.path_);
    auto* field = press.path_.empty() ? nullptr : dynamic_cast<TextField*>(press.path_.front().get());
    stage_->setFocus(field && field->editable() ? field : nullptr);
    dispatch(InputKind::Down, Path(press.path_));
}

void Pointer::release() {
    if (stage_->pressed()) end(true); // Otherwise the press has been cancelled.
}
void Pointer::cancel() {
    if (stage_->pressed()) end(false);
}

void Pointer::leave() {
    stage_->press_.mayTap_ = false;
    stage_->pointer_.reset();
    hover({});
}

void Pointer::end(bool taps) {
    Press& press = stage_->press_;
    press.isDown_ = false;
    press.ended_ = Clock::milliseconds();
    const Path path = hitPath(), pressed = press.path_;
    // A finger may slip as far as it likes on a button, but not off it.
    const bool staysOn = press.pulls_ || (!press.drags_ && has(path, press.taker_.get()));
    taps &= press.mayTap_ && (!press.strays_ || staysOn);
    dispatch(InputKind::Up, path);
    if (taps) {
        Path tapped = pressed;
        std::erase_if(tapped, [](auto& object) { return !takesPointer(object); });
        dispatch(InputKind::Click, tapped);
    }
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

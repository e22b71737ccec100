#include "platform/display/Clip.h"

#include "platform/base/Clock.h"
#include "platform/base/Error.h"
#include "platform/data/classes.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Shape.h"
#include "platform/display/TextField.h"

namespace platform {

struct Clip::Held {
    Ref<DisplayObject> object; // its parent is another one once code has taken it out
    const Placement* placement;
    Ref<DisplayObject> mask = nullptr; // that the frame gave it
};

namespace {
std::vector<Clip*>& playingClips() { // those with frames to play
    static auto* clips = new std::vector<Clip*>;
    return *clips;
}

struct Instance {
    const Placement& placement;
    Ref<DisplayObject> operator()(const SharedArt& art) const { return make<Shape>(art); }
    Ref<DisplayObject> operator()(const TimelineDefinition&) const { return make<Clip>(placement.what); }
    Ref<DisplayObject> operator()(const TextDefinition& text) const { return make<TextField>(text); }
    Ref<DisplayObject> operator()(const MorphDefinition& morph) const { return make<Shape>(morph.at(placement.ratio)); }
    Ref<DisplayObject> operator()(const PictureDefinition& picture) const {
        return make<Bitmap>(make<Surface>(std::make_shared<Pixels>(*picture.pixels)));
    }
};
} // namespace

Clip::Clip() = default;
Clip::Clip(const SharedClip& clip) : Clip(clip ? clip->root : nullptr) {}
Clip::Clip(const SharedCharacter& definition) : definition_(definition) {
    if (!timeline()) return;
    frame_ = 0;
    show(1);
    setPlaying(timeline()->plays);
}
Clip::~Clip() { setPlaying(false); }

const TimelineDefinition* Clip::timeline() const {
    return definition_ ? std::get_if<TimelineDefinition>(&definition_->is) : nullptr;
}
int Clip::totalFrames() const { return timeline() ? static_cast<int>(timeline()->frames.size()) : 1; }

const std::vector<FrameLabel>& Clip::labels() const {
    static const std::vector<FrameLabel> none;
    return timeline() ? timeline()->labels : none;
}

int Clip::frameOf(std::string_view label) const {
    for (const FrameLabel& l : labels())
        if (l.text == label) return l.frame;
    return 0;
}

// --- going

void Clip::gotoAndStop(int frame) {
    stop();
    show(frame);
}
void Clip::gotoAndPlay(int frame) {
    play();
    show(frame);
}
void Clip::gotoAndStop(std::string_view label) {
    if (const int frame = frameOf(label)) gotoAndStop(frame);
}
void Clip::gotoAndPlay(std::string_view label) {
    if (const int frame = frameOf(label)) gotoAndPlay(frame);
}

void Clip::setPlaying(bool playing) {
    if (playing == playing_) return;
    playing_ = playing;
    seen_ = -1;
    if (totalFrames() < 2) return;
    if (playing) playingClips().push_back(this);
    else std::erase(playingClips(), this);
}

void Clip::playAll() {
    Turn turn; // what leaves now is freed after the walk
    const int64_t tick = Clock::milliseconds() * 32 / 1000;
    const auto& clips = playingClips();
    for (size_t i = 0, count = clips.size(); i < count; ++i) { // new ones start with the next pass
        Clip& clip = *clips[i];
        const int64_t steps = clip.seen_ < 0 ? 0 : tick - clip.seen_;
        clip.seen_ = clip.stage() ? tick : -1;
        if (steps > 0 && clip.seen_ >= 0)
            runTurn([&] { clip.show(static_cast<int>((clip.frame_ - 1 + steps) % clip.totalFrames()) + 1); });
    }
}

// --- showing a frame

void Clip::show(int frame) {
    const TimelineDefinition* timeline = this->timeline();
    frame = std::clamp(frame, 1, totalFrames());
    if (frame == frame_) return;
    const TimelineDefinition::Frame before =
        frame_ ? timeline->frames[size_t(frame_) - 1] : TimelineDefinition::Frame{};
    const TimelineDefinition::Frame now = timeline->frames[size_t(frame) - 1];
    frame_ = frame;
    if (now.first == before.first && now.count == before.count) return;

    std::vector<Held> held;
    held.reserve(now.count);
    auto old = held_.begin();
    const DisplayObject* lower = nullptr; // the last child of this frame that is still here
    for (uint32_t i = 0; i < now.count; ++i) {
        const Placement& placement = timeline->placements[timeline->shown[now.first + i]];
        if (!placement.what) continue;
        while (old != held_.end() && old->placement->depth < placement.depth) leave(*old++);
        const bool stays = old != held_.end() && old->placement->depth == placement.depth &&
                           old->placement->what == placement.what && old->placement->name == placement.name;
        if (stays) {
            held.push_back(std::move(*old++));
        } else {
            if (old != held_.end() && old->placement->depth == placement.depth) leave(*old++);
            held.push_back({std::visit(Instance{placement}, placement.what->is), nullptr});
            if (!placement.name.empty()) held.back().object->setName(placement.name);
            insertAbove(lower, held.back().object);
        }
        Held& child = held.back();
        const bool here = child.object->parent() == this;
        if (here) lower = child.object;
        if (here && child.placement != &placement) place(child, placement);
        child.placement = &placement;
    }
    while (old != held_.end()) leave(*old++);
    held_ = std::move(held);
    maskHeld();
    if (totalFrames() == 1) held_ = {};
    changed();
}

void Clip::place(const Held& child, const Placement& now) {
    child.object->place(now, child.placement);
    const auto* morph = std::get_if<MorphDefinition>(&now.what->is);
    if (morph && child.placement && child.placement->ratio != now.ratio)
        static_cast<Shape&>(*child.object).setArt(morph->at(now.ratio));
}

void Clip::leave(const Held& held) {
    if (held.object->parent() != this) return;
    if (held.mask) held.object->setMask(nullptr);
    remove(held.object);
}

void Clip::insertAbove(const DisplayObject* lower, const Ref<DisplayObject>& child) {
    auto at = lower ? children_.end() : children_.begin();
    while (lower && at[-1] != lower) --at;
    children_.insert(at, child);
    child->parent_ = this;
}

// A placement may mask the depths above it; masks inside masks add up, since a mask has its mask, too.
void Clip::maskHeld() {
    std::vector<const Held*> masks; // the innermost last
    for (Held& child : held_) {
        if (child.object->parent() != this) continue;
        while (!masks.empty() && masks.back()->placement->maskUpTo < child.placement->depth) masks.pop_back();
        DisplayObject* mask = masks.empty() ? nullptr : masks.back()->object;
        if (mask != child.mask) {
            child.mask = mask;
            child.object->setMask(mask);
        }
        if (child.placement->maskUpTo > 0) masks.push_back(&child);
    }
}

} // namespace platform

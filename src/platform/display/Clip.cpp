/*
 * Plays a timeline by turning the difference between two frames into additions, removals and
 * updates of children. The goto methods and playAll() lead to showFrame(), which walks the new
 * frame's placements and the tracked children together in depth order and keeps a child whose
 * depth, character and name match. Playing clips with two or more frames stand in one shared list,
 * which setPlaying() maintains and playAll() walks. A child that code has taken out stays tracked
 * while its placement matches, which is how the timeline knows not to create it again.
 */
#include "platform/display/Clip.h"

#include "platform/base/Clock.h"
#include "platform/base/Error.h"
#include "platform/data/classes.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Shape.h"
#include "platform/display/TextField.h"

namespace platform {

struct Clip::TimelineChild {
    Ref<DisplayObject> object; // It has another parent once code has taken it out.
    const Placement* placement;
    Ref<DisplayObject> mask = nullptr; // The mask that the timeline assigned.
};

namespace {
std::vector<Clip*>& playingClips() { // Only clips with several frames are listed.
    static auto* clips = new std::vector<Clip*>;
    return *clips;
}

// A visitor that builds the display object for each kind of character content. A timeline is
// passed on as the shared character, because the new clip holds on to it. A picture gets its own
// copy of the pixels, so that drawing into one instance leaves the definition alone.
struct Instance {
    const Placement& placement;
    Ref<DisplayObject> operator()(const SharedArt& art) const { return make<Shape>(art); }
    Ref<DisplayObject> operator()(const TimelineDefinition&) const { return make<Clip>(placement.character); }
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
    // Zero means that no frame is shown yet. With the default of 1, showFrame(1) would return
    // early and create no children.
    frame_ = 0;
    showFrame(1);
    setPlaying(timeline()->plays);
}
// The playing list holds raw pointers, so a clip must leave it before it is gone.
Clip::~Clip() { setPlaying(false); }

const TimelineDefinition* Clip::timeline() const {
    return definition_ ? std::get_if<TimelineDefinition>(&definition_->content) : nullptr;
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

// --- playback

void Clip::gotoAndStop(int frame) {
    stop();
    showFrame(frame);
}
void Clip::gotoAndPlay(int frame) {
    play();
    showFrame(frame);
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
    // Makes the next playAll() only record the tick, so the time spent stopped is not caught up.
    lastTick_ = -1;
    if (totalFrames() < 2) return;
    if (playing) playingClips().push_back(this);
    else std::erase(playingClips(), this);
}

void Clip::playAll() {
    Turn turn; // Defers freeing removed objects until the loop is over.
    // Multiplying before dividing keeps the rate exact over time: 1031 ms is still tick 32, and
    // 1032 ms is tick 33.
    const int64_t tick = Clock::milliseconds() * 32 / 1000;
    const auto& clips = playingClips();
    for (size_t i = 0, count = clips.size(); i < count; ++i) { // Clips created meanwhile start next frame.
        Clip& clip = *clips[i];
        // A clip without an earlier tick takes no step in this round. Otherwise late calls skip
        // frames instead of slowing down: frame 9 of 10 with 3 steps gives (9 - 1 + 3) % 10 + 1 =
        // 2.
        const int64_t steps = clip.lastTick_ < 0 ? 0 : tick - clip.lastTick_;
        clip.lastTick_ = clip.stage() ? tick : -1;
        if (steps > 0 && clip.lastTick_ >= 0)
            runTurn([&] { clip.showFrame(static_cast<int>((clip.frame_ - 1 + steps) % clip.totalFrames()) + 1); });
    }
}

// --- showing a frame

void Clip::showFrame(int frame) {
    const TimelineDefinition* timeline = this->timeline();
    // Without a timeline both the clamped number and frame_ are 1, so the next line returns before
    // the null timeline is used.
    frame = std::clamp(frame, 1, totalFrames());
    if (frame == frame_) return;
    const TimelineDefinition::Frame before =
        frame_ ? timeline->frames[size_t(frame_) - 1] : TimelineDefinition::Frame{};
    const TimelineDefinition::Frame now = timeline->frames[size_t(frame) - 1];
    frame_ = frame;
    // A frame is a range of `shown`, so equal ranges hold the same placements and no child needs
    // an update.
    if (now.first == before.first && now.count == before.count) return;

    std::vector<TimelineChild> tracked;
    tracked.reserve(now.count);
    auto old = timelineChildren_.begin();
    const DisplayObject* lower = nullptr; // The previous child of this frame that is still attached.
    for (uint32_t i = 0; i < now.count; ++i) {
        const Placement& placement = timeline->placements[timeline->shown[now.first + i]];
        if (!placement.character) continue;
        while (old != timelineChildren_.end() && old->placement->depth < placement.depth) removeTimelineChild(*old++);
        // A different character or name at the same depth counts as another object, which replaces
        // the old one.
        const bool stays = old != timelineChildren_.end() && old->placement->depth == placement.depth &&
                           old->placement->character == placement.character && old->placement->name == placement.name;
        if (stays) {
            tracked.push_back(std::move(*old++));
        } else {
            if (old != timelineChildren_.end() && old->placement->depth == placement.depth) removeTimelineChild(*old++);
            tracked.push_back({std::visit(Instance{placement}, placement.character->content), nullptr});
            if (!placement.name.empty()) tracked.back().object->setName(placement.name);
            // The parent is set here, before the attached test below, as only attached children
            // receive their placement.
            insertAbove(lower, tracked.back().object);
        }
        TimelineChild& child = tracked.back();
        const bool attached = child.object->parent() == this;
        if (attached) lower = child.object;
        // Each placement has one address, so an equal pointer means that nothing differs. A new
        // child has a null placement and therefore gets its first one here.
        if (attached && child.placement != &placement) applyPlacement(child, placement);
        child.placement = &placement;
    }
    while (old != timelineChildren_.end()) removeTimelineChild(*old++);
    timelineChildren_ = std::move(tracked);
    assignMasks();
    // With one frame, showFrame() returns early from now on, so the tracking data is no use once
    // the masks are assigned.
    if (totalFrames() == 1) timelineChildren_ = {};
    changed();
}

void Clip::applyPlacement(const TimelineChild& child, const Placement& now) {
    child.object->applyPlacement(now, child.placement);
    // A new shape was already built at its ratio, so the art is replaced only when a tracked child
    // moves to another ratio. The cast relies on Instance making a Shape for every morph.
    const auto* morph = std::get_if<MorphDefinition>(&now.character->content);
    if (morph && child.placement && child.placement->ratio != now.ratio)
        static_cast<Shape&>(*child.object).setArt(morph->at(now.ratio));
}

void Clip::removeTimelineChild(const TimelineChild& tracked) {
    if (tracked.object->parent() != this) return;
    // Releases the mask's user count too. If the timeline assigned none, a mask set by code stays
    // on the object.
    if (tracked.mask) tracked.object->setMask(nullptr);
    remove(tracked.object);
}

void Clip::insertAbove(const DisplayObject* lower, const Ref<DisplayObject>& child) {
    // Searches from the front for `lower`, which must be a child of this clip, and inserts right
    // after it. A null `lower` means the very back. It neither detaches the child from another
    // parent nor calls changed(), so it suits new objects only, and showFrame() does the marking.
    auto at = lower ? children_.end() : children_.begin();
    while (lower && at[-1] != lower) --at;
    children_.insert(at, child);
    child->parent_ = this;
}

// A placement may mask the depths above it. Nested masks combine, because a mask can itself be masked.
void Clip::assignMasks() {
    // The pointers lead into timelineChildren_, which must not grow or shrink during the loop. For
    // example, a mask at depth 2 with maskUpTo 5 covers depths 3 to 5 and is popped when depth 6
    // comes.
    std::vector<const TimelineChild*> masks; // A stack, with the innermost mask on top.
    for (TimelineChild& child : timelineChildren_) {
        if (child.object->parent() != this) continue;
        while (!masks.empty() && masks.back()->placement->maskUpTo < child.placement->depth) masks.pop_back();
        DisplayObject* mask = masks.empty() ? nullptr : masks.back()->object;
        // Compares with what the timeline assigned last, not with the object's current mask, so a
        // mask set by code survives until the timeline's own choice changes.
        if (mask != child.mask) {
            child.mask = mask;
            child.object->setMask(mask);
        }
        // Pushed after its own mask was chosen, so a mask takes the enclosing mask and not itself.
        if (child.placement->maskUpTo > 0) masks.push_back(&child);
    }
}

} // namespace platform

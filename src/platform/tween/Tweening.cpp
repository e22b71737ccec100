/*
 * Moves numeric fields of an object from start to end values as time passes. The loop calls
 * frame(), which goes through advance() to setTotalTime(); an owner may call the latter two
 * directly. The first step activates the tween, which reads missing start values and takes shared
 * fields from other tweens of the same target. Each step then writes the fields and makes the
 * callbacks. Two global lists matter here: one holds raw pointers to the tweens that are writing,
 * the other owns those that the loop drives.
 */
#include "platform/tween/Tweening.h"

#include "platform/base/Clock.h"
#include "platform/base/Error.h"
#include "platform/base/Loop.h"
#include "platform/base/trace.h"
#include "platform/data/numbers.h"

#include <algorithm>
#include <cmath>

namespace platform {

namespace {
// The tweens that are writing fields now. Leaked, because static destructors still use it.
std::vector<Tweening*>& activeTweens() {
    static auto* all = new std::vector<Tweening*>;
    return *all;
}
} // namespace

Ref<Tweening> Tweening::to(Object* target, double seconds, const Targets& end, TweenOptions options) {
    auto tween = make<Tweening>(target, seconds, std::move(options));
    // Start values stay unset until activate() reads them, so changes made to the fields during a
    // delay are respected.
    for (auto& [field, value] : end)
        if (Track* track = tween->trackFor(field, value)) track->end = value;
    return tween;
}

Ref<Tweening> Tweening::from(Object* target, double seconds, const Targets& start, TweenOptions options) {
    return fromTo(target, seconds, start, {}, std::move(options));
}

Ref<Tweening> Tweening::fromTo(Object* target, double seconds, const Targets& start, const Targets& end,
                               TweenOptions options) {
    auto tween = to(target, seconds, end, std::move(options));
    for (auto& [field, value] : start)
        if (Track* track = tween->trackFor(field, value)) {
            // The field must be read before setNumber() below replaces its value: from() with
            // alpha 0 on an object at alpha 1 runs from 0 to 1.
            if (std::isnan(track->end)) track->end = track->field->number(target);
            track->start = value;
            track->field->setNumber(target, value);
        }
    return tween;
}

Tweening::Tweening(Object* target, double seconds, TweenOptions&& options)
    : target_(target),
      options_(std::move(options)),
      seconds_(seconds > 0 ? seconds : 0),
      duration_(seconds_),
      delay_(options_.delay) {}

// The list of active tweens does not own them, so a tween must leave it before its memory goes.
Tweening::~Tweening() { deactivate(); }

// Finds or adds the track of a field. Returns null for an unknown field or a non-finite value.
Tweening::Track* Tweening::trackFor(std::string_view name, double value) {
    if (!std::isfinite(value)) return nullptr;
    const Field* field = fieldNamed(target_->exactClass(), name);
    if (!field) {
        warning("cannot tween {}: it has no field \"{}\"", readableName(*target_->exactClass().type), name);
        return nullptr;
    }
    for (auto& track : tracks_)
        if (track.field == field) return &track;
    // The pointer is valid only until the next track is added, because the vector may move its
    // elements.
    return &tracks_.emplace_back(field, notGiven, notGiven);
}

namespace {

// The event loop keeps its tweens and their targets alive.
struct Held {
    Ref<Tweening> tween;
    Ref<Object> target;
};
std::vector<Held>& running() {
    static auto* tweens = new std::vector<Held>; // Leaked, like activeTweens().
    return *tweens;
}

} // namespace

void Tweening::run() {
    if (killed_ || over_) return;
    // Holds one entry however often run() is called; running_ is true exactly while that entry
    // exists, which pause() relies on.
    if (!std::exchange(running_, true)) running().push_back({this, target_.get()});
    lastFrame_ = -1; // Time starts at the next frame, so that a long load does not count.
    Loop::frame().add(this, &Tweening::frame);
}

void Tweening::pause() {
    if (!std::exchange(running_, false)) return;
    auto& all = running();
    const auto own = std::find_if(all.rbegin(), all.rend(), [this](auto& held) { return held.tween == this; });
    const Held released = std::move(*own); // This may be the last reference.
    // Converts the reverse iterator to a forward one at the same element. The moved-out entry
    // lives until the function returns, so the tween still exists for the call below.
    all.erase(std::next(own).base());
    Loop::frame().remove(this, &Tweening::frame);
}

void Tweening::frame() {
    const int64_t now = Clock::milliseconds();
    const int64_t before = std::exchange(lastFrame_, now);
    const double passed = before < 0 ? 0 : static_cast<double>(now - before) / 1000;
    runTurn([&] { advance(passed); }); // An exception must not skip the other tweens.
}

void Tweening::advance(double seconds) {
    // The step that uses up the delay does not move the time, and its surplus is lost: a delay of
    // 0.25 and a step of 0.5 leave -0.25 and time 0.
    if (delay_ > 0) delay_ -= seconds;
    else setTotalTime(time_ + seconds);
}

void Tweening::restart() {
    deactivate();
    // The start values are kept, so the tween replays the same course. It takes its fields back
    // from other tweens when it next activates.
    for (auto& track : tracks_) track.overwritten = false;
    time_ = delay_ = 0;
    over_ = false;
}

void Tweening::kill() {
    killed_ = true;
    deactivate();
    // Comes last, as it may release the last reference to this tween.
    pause();
}

void Tweening::updateTo(const Targets& end, bool resetDuration) {
    // With repeats, time_ spans several cycles and cannot be subtracted from one. Otherwise a
    // tween of 2 seconds at 0.5 gets 1.5 for the new course.
    const bool whole = resetDuration || over_ || options_.repeat;
    duration_ = whole ? seconds_ : duration_ - time_;
    time_ = 0;
    over_ = false;
    deactivate();
    // Fields that are not named in `end` also restart from their current values, toward their old
    // ends.
    for (auto& track : tracks_) track.start = notGiven;
    for (auto& [field, value] : end)
        if (Track* track = trackFor(field, value)) {
            track->end = value;
            track->overwritten = false;
        }
}

double Tweening::totalDuration() const {
    return options_.repeat < 0 ? std::numeric_limits<double>::infinity() : duration_ * (1.0 + options_.repeat);
}

double Tweening::totalProgress() const {
    if (over_ || killed_) return 1;
    return time_ > 0 ? time_ / totalDuration() : 0;
}

void Tweening::setTotalTime(double time) {
    // Seeking a finished tween to its end again does nothing, so done is not repeated. Seeking
    // back revives it.
    const bool stays = over_ && time >= totalDuration();
    if (killed_ || stays) return;
    Ref<Tweening> self(this); // A callback may release both.
    Ref<Object> target(target_.get());
    // A tween driven by its owner dies with its target, while one driven by the loop continues
    // even after the target has ended.
    if (!target || (!running_ && target->ended())) return kill();

    if (!active_) activate();
    time_ = std::min(time > 0 ? time : 0, totalDuration());
    write();
    over_ = time_ >= totalDuration();
    if (over_) {
        // Cleaning up before the callbacks lets them restart or run this tween again.
        deactivate();
        pause();
    }
    options_.update();
    // Tested again, because the update callback may have restarted or killed the tween.
    if (over_ && !killed_) options_.done();
}

void Tweening::write() {
    double time = time_, round = 0;
    if (options_.repeat && duration_ > 0) {
        round = std::floor(time_ / duration_);
        // At the very end the last cycle must count as complete: duration 1, repeat 1 and time 2
        // give round 1 and time 1, not the start of a third cycle.
        if (options_.repeat > 0) round = std::min<double>(round, options_.repeat);
        time -= round * duration_;
    }
    if (options_.yoyo && std::fmod(round, 2) == 1) time = duration_ - time;
    for (size_t i = 0; i < tracks_.size(); ++i) { // A setter may start another tween.
        const Track track = tracks_[i];
        if (track.overwritten) continue;
        const double there = options_.ease(time, track.start, track.end - track.start, duration_);
        // Writes the exact end, since start + (end - start) can be off by rounding. A start that
        // is not finite leaves the field untouched.
        if (std::isfinite(there)) track.field->setNumber(target_, time < duration_ ? there : track.end);
    }
}

// Starts writing the fields, overwriting other tweens of the same fields.
void Tweening::activate() {
    for (auto& track : tracks_)
        if (!track.overwritten && std::isnan(track.start)) track.start = track.field->number(target_);
    auto& others = activeTweens();
    // Goes backwards, because yieldTo() may kill a tween and so erase it from this list.
    for (size_t i = others.size(); i-- > 0;)
        if (others[i]->target_ == target_) others[i]->yieldTo(*this);
    others.push_back(this);
    active_ = true;
}

// An overwritten tween keeps running so that it still completes. Only an endless one is killed.
void Tweening::yieldTo(const Tweening& newer) {
    bool hasTracks = false;
    for (auto& mine : tracks_) {
        // A field that the newer tween has itself lost is not taken.
        for (auto& taken : newer.tracks_) mine.overwritten |= taken.field == mine.field && !taken.overwritten;
        hasTracks |= !mine.overwritten;
    }
    if (!hasTracks && options_.repeat < 0) kill();
}

void Tweening::deactivate() {
    if (std::exchange(active_, false)) std::erase(activeTweens(), this);
}

} // namespace platform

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
// Those that move fields now. Needed until the last static has gone.
std::vector<Tweening*>& onTheWay() {
    static auto* all = new std::vector<Tweening*>;
    return *all;
}
} // namespace

Ref<Tweening> Tweening::to(Object* target, double seconds, const Targets& end, TweenOptions options) {
    auto tween = make<Tweening>(target, seconds, std::move(options));
    for (auto& [field, value] : end)
        if (Moving* moving = tween->moving(field, value)) moving->end = value;
    return tween;
}

Ref<Tweening> Tweening::from(Object* target, double seconds, const Targets& start, TweenOptions options) {
    return fromTo(target, seconds, start, {}, std::move(options));
}

Ref<Tweening> Tweening::fromTo(Object* target, double seconds, const Targets& start, const Targets& end,
                               TweenOptions options) {
    auto tween = to(target, seconds, end, std::move(options));
    for (auto& [field, value] : start)
        if (Moving* moving = tween->moving(field, value)) {
            if (std::isnan(moving->end)) moving->end = moving->field->number(target);
            moving->start = value;
            moving->field->setNumber(target, value);
        }
    return tween;
}

Tweening::Tweening(Object* target, double seconds, TweenOptions&& options)
    : target_(target),
      options_(std::move(options)),
      seconds_(seconds > 0 ? seconds : 0),
      duration_(seconds_),
      delay_(options_.delay) {}

Tweening::~Tweening() { leave(); }

// The entry of a field that the target has and a value that means something.
Tweening::Moving* Tweening::moving(std::string_view name, double value) {
    if (!std::isfinite(value)) return nullptr;
    const Field* field = fieldNamed(target_->exactClass(), name);
    if (!field) {
        trace("Tween :: {} has no field \"{}\"", readableName(*target_->exactClass().type), name);
        return nullptr;
    }
    for (auto& moving : moving_)
        if (moving.field == field) return &moving;
    return &moving_.emplace_back(field, notGiven, notGiven);
}

namespace {

// Tweens that run in real time live until they are over, and hold their target.
struct Held {
    Ref<Tweening> tween;
    Ref<Object> target;
};
std::vector<Held>& running() {
    static auto* tweens = new std::vector<Held>; // also while the program ends
    return *tweens;
}

} // namespace

void Tweening::run() {
    if (killed_ || over_) return;
    if (!std::exchange(running_, true)) running().push_back({this, target_.get()});
    lastFrame_ = -1; // the time counts from the first frame that shows it, not from a long load before
    Loop::frame().add(this, &Tweening::frame);
}

void Tweening::pause() {
    if (!std::exchange(running_, false)) return;
    auto& all = running();
    const auto own = std::find_if(all.rbegin(), all.rend(), [this](auto& held) { return held.tween == this; });
    const Held released = std::move(*own); // the last to hold it, perhaps
    all.erase(std::next(own).base());
    Loop::frame().remove(this, &Tweening::frame);
}

void Tweening::frame() {
    const int64_t now = Clock::milliseconds();
    const int64_t before = std::exchange(lastFrame_, now);
    const double passed = before < 0 ? 0 : static_cast<double>(now - before) / 1000;
    runTurn([&] { advance(passed); }); // an error in a callback must not cost the others their frame
}

void Tweening::advance(double seconds) {
    if (delay_ > 0) delay_ -= seconds;
    else setTotalTime(time_ + seconds);
}

void Tweening::restart() {
    leave();
    for (auto& moving : moving_) moving.lost = false;
    time_ = delay_ = 0;
    over_ = false;
}

void Tweening::kill() {
    killed_ = true;
    leave();
    pause();
}

void Tweening::updateTo(const Targets& end, bool resetDuration) {
    const bool whole = resetDuration || over_ || options_.repeat;
    duration_ = whole ? seconds_ : duration_ - time_;
    time_ = 0;
    over_ = false;
    leave();
    for (auto& moving : moving_) moving.start = notGiven;
    for (auto& [field, value] : end)
        if (Moving* moving = this->moving(field, value)) {
            moving->end = value;
            moving->lost = false;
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
    const bool stays = over_ && time >= totalDuration();
    if (killed_ || stays) return;
    Ref<Tweening> self(this); // a callback may let go of both
    Ref<Object> target(target_.get());
    if (!target || (!running_ && target->ended())) return kill();

    if (!moves_) setOff();
    time_ = std::min(time > 0 ? time : 0, totalDuration());
    write();
    over_ = time_ >= totalDuration();
    if (over_) {
        leave();
        pause();
    }
    options_.update();
    if (over_ && !killed_) options_.done();
}

void Tweening::write() {
    double time = time_, round = 0;
    if (options_.repeat && duration_ > 0) {
        round = std::floor(time_ / duration_);
        if (options_.repeat > 0) round = std::min<double>(round, options_.repeat);
        time -= round * duration_;
    }
    if (options_.yoyo && std::fmod(round, 2) == 1) time = duration_ - time;
    for (size_t i = 0; i < moving_.size(); ++i) { // a setter may start another tween
        const Moving moving = moving_[i];
        if (moving.lost) continue;
        const double there = options_.ease(time, moving.start, moving.end - moving.start, duration_);
        if (std::isfinite(there)) moving.field->setNumber(target_, time < duration_ ? there : moving.end);
    }
}

// Starts to move its fields, and takes them over from whoever moved them until now.
void Tweening::setOff() {
    for (auto& moving : moving_)
        if (!moving.lost && std::isnan(moving.start)) moving.start = moving.field->number(target_);
    auto& others = onTheWay();
    for (size_t i = others.size(); i-- > 0;)
        if (others[i]->target_ == target_) others[i]->giveWay(*this);
    others.push_back(this);
    moves_ = true;
}

// Its time runs on, so that whoever waits for its end hears of it; only an endless one has nothing left to do.
void Tweening::giveWay(const Tweening& newer) {
    bool movesOn = false;
    for (auto& mine : moving_) {
        for (auto& taken : newer.moving_) mine.lost |= taken.field == mine.field && !taken.lost;
        movesOn |= !mine.lost;
    }
    if (!movesOn && options_.repeat < 0) kill();
}

void Tweening::leave() {
    if (std::exchange(moves_, false)) std::erase(onTheWay(), this);
}

} // namespace platform

#pragma once
// Moves numeric fields of an object over time.
//
//     Tweening::to(box, 0.5, {{"alpha", 0}}, {.ease = Ease::QuadIn, .done = {this, &Street::dark}})->run();
//
// It is made standing still. The engine's tweens are then moved by their owner (`advance`), and stop with their
// target; one that runs in real time is moved by the loop.

#include "platform/base/Callback.h"
#include "platform/data/classes.h"
#include "platform/tween/Ease.h"

#include <cstdint>
#include <string>
#include <vector>

namespace platform {

struct Target { // a field and where it goes; not-a-number leaves the field alone
    std::string field;
    double value;
};
using Targets = std::vector<Target>;

struct TweenOptions {
    Ease ease = {};
    double delay = 0;
    int repeat = 0;         // after the first time; −1: for ever
    bool yoyo = false;      // every second time backwards
    Callback<> update = {}; // at each step
    Callback<> done = {};
};

class Tweening : public Object {
public:
    // From where the fields are once the delay is over.
    static Ref<Tweening> to(Object* target, double seconds, const Targets& end, TweenOptions = {});
    // These show their start at once, delay or not. `from` goes back to where the fields are now.
    static Ref<Tweening> from(Object* target, double seconds, const Targets& start, TweenOptions = {});
    static Ref<Tweening> fromTo(Object* target, double seconds, const Targets& start, const Targets& end,
                                TweenOptions = {});
    ~Tweening() override;

    Object* target() const { return target_; }

    // In real time, through pauses and scene changes, until it is over; target and tween live as long.
    void run();
    void pause();

    void advance(double seconds); // waits out the delay first
    void restart();               // from its start, without the delay
    void kill();                  // where it is; it calls nothing any more
    // From where the fields are now to a new end, in the time that is left or in the full time again.
    void updateTo(const Targets& end, bool resetDuration = false);

    double delay() const { return delay_; } // what is left of it
    void setDelay(double seconds) { delay_ = seconds; }
    double totalDuration() const; // with its repeats, without the delay
    double totalTime() const { return time_; }
    void setTotalTime(double);    // writes the fields and makes the calls that are due
    double totalProgress() const; // 0 to 1; 1 when killed, too

private:
    template <class T, class... A> friend auto make(A&&...);
    Tweening(Object* target, double seconds, TweenOptions&&);

    struct Moving {
        const Field* field;
        double start, end;
        bool lost = false; // to a newer tween
    };
    Moving* moving(std::string_view field, double value);
    void frame();
    void setOff();
    void write();
    void giveWay(const Tweening& newer);
    void leave();

    Weak<Object> target_;
    std::vector<Moving> moving_;
    TweenOptions options_;
    double seconds_, duration_, delay_, time_ = 0;
    bool moves_ = false, running_ = false, over_ = false, killed_ = false;
    int64_t lastFrame_ = 0;
};

} // namespace platform

#pragma once
// A tween: interpolates reflected numeric fields of an object over time.
//
//     Tweening::to(box, 0.5, {{"alpha", 0}}, {.ease = Ease::QuadIn, .done = {this, &Street::dark}})->run();
//
// A new tween is paused. Either its owner drives it with advance(), in which case it stops when its target ends, or
// run() lets the event loop drive it.

#include "platform/base/Callback.h"
#include "platform/data/classes.h"
#include "platform/tween/Ease.h"

#include <cstdint>
#include <string>
#include <vector>

namespace platform {

struct Target { // A field and its value. NaN leaves the field alone.
    std::string field;
    double value;
};
using Targets = std::vector<Target>;

struct TweenOptions {
    Ease ease = {};
    double delay = 0;
    int repeat = 0;         // The number of extra cycles; -1 repeats forever.
    bool yoyo = false;      // Plays every other cycle backwards.
    Callback<> update = {}; // Called after each step.
    Callback<> done = {};
};

class Tweening : public Object {
public:
    // Tweens from the values that the fields have when the delay ends.
    static Ref<Tweening> to(Object* target, double seconds, const Targets& end, TweenOptions = {});
    // These apply the start values at once, even with a delay. from() ends at the fields' current values.
    static Ref<Tweening> from(Object* target, double seconds, const Targets& start, TweenOptions = {});
    static Ref<Tweening> fromTo(Object* target, double seconds, const Targets& start, const Targets& end,
                                TweenOptions = {});
    ~Tweening() override;

    Object* target() const { return target_; }

    // Runs on the Clock, unaffected by pauses and scene changes. The tween and its target are kept alive until it ends.
    void run();
    void pause();

    void advance(double seconds); // Uses up the delay first.
    void restart();               // Rewinds, without the delay.
    void kill();                  // Stops in place; no more callbacks are made.
    // Retargets from the current values, over the remaining or the full duration.
    void updateTo(const Targets& end, bool resetDuration = false);

    double delay() const { return delay_; } // Returns the remaining delay.
    void setDelay(double seconds) { delay_ = seconds; }
    double totalDuration() const; // Includes repeats but not the delay.
    double totalTime() const { return time_; }
    void setTotalTime(double seconds); // Seeks: writes the fields and runs due callbacks.
    double totalProgress() const;      // From 0 to 1; a killed tween gives 1.

private:
    template <class T, class... A> friend auto make(A&&...);
    Tweening(Object* target, double seconds, TweenOptions&&);

    struct Track {
        const Field* field;
        double start, end;
        bool overwritten = false; // A newer tween has taken this field over.
    };
    Track* trackFor(std::string_view field, double value);
    void frame();
    void activate();
    void write();
    void yieldTo(const Tweening& newer);
    void deactivate();

    Weak<Object> target_;
    std::vector<Track> tracks_;
    TweenOptions options_;
    double seconds_, duration_, delay_, time_ = 0;
    bool active_ = false, running_ = false, over_ = false, killed_ = false;
    int64_t lastFrame_ = 0;
};

} // namespace platform

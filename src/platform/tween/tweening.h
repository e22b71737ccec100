#pragma once
// Moves numeric fields of an object over time.
//
//     Tweening::to(door, 0.5, {{"alpha", 0}}, {.ease = Ease::QuadIn, .done = {this, &Street::gone}});

#include "platform/base/callback.h"
#include "platform/data/classes.h"
#include "platform/tween/ease.h"

#include <string>
#include <vector>

namespace platform {

struct Target { // a field and where it goes
    std::string field;
    double value;
};

struct TweenOptions {
    Ease ease = Ease::QuadOut;
    double delay = 0;
    int repeat = 0;         // −1: endless
    double repeatDelay = 0;
    bool yoyo = false;      // back and forth
    Callback<> done = {};
    Callback<> update = {}; // at each step
};

// One running change. The engine keeps its tweens paused and writes their time itself; real-time ones are
// advanced by the loop and hold their target alive.
class Tweening : public Object {
public:
    static Ref<Tweening> to(Object* target, double seconds, std::vector<Target>, TweenOptions = {});
    static Ref<Tweening> from(Object* target, double seconds, std::vector<Target>, TweenOptions = {});
    static Ref<Tweening> fromTo(Object* target, double seconds, std::vector<Target> start, std::vector<Target> end,
                                TweenOptions = {});

    Object* target() const { return target_; }
    void pause();
    void resume();
    void restart();
    void kill(); // calls nothing any more
    bool killed() const { return killed_; }
    void updateTo(std::vector<Target> end, bool resetDuration = false); // from where it is now

    double delay() const;
    void setDelay(double);
    double totalDuration() const; // repeats included, the delay not
    double totalTime() const;
    void setTotalTime(double); // writes the fields and makes the calls that are due
    double totalProgress() const;

    static void killTweensOf(Object* target);
    static void runAll(double seconds); // the loop's: real-time tweens

private:
    struct Moving;
    Ref<Object> target_;
    bool killed_ = false;
};

} // namespace platform

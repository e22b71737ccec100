#pragma once
#include "platform/base/Object.h"

namespace platform {

// Decides how many particles an emitter releases, and when. Counts may be any number; the emitter clamps them.
class ParticleCounter : public Object {
public:
    // Restarts the counter and returns the number of particles to release at once.
    virtual double start() { return 0; }
    // Advances the counter and returns the number of particles that became due.
    double update(double seconds) { return stopped_ ? 0 : advance(seconds); }

    void stop() { stopped_ = true; }
    void resume() { stopped_ = false; }
    bool stopped() const { return stopped_; }
    // Ends the emission of an effect that is being removed.
    virtual void silence() { stop(); }

private:
    virtual double advance(double /*seconds*/) { return 0; }
    bool stopped_ = false;
};

// Releases `rate` particles per second, evenly spaced. A rate of 0 is silent.
class SteadyCounter : public ParticleCounter {
public:
    explicit SteadyCounter(double rate) : rate(rate) {}
    void silence() override { rate = 0; }
    double rate;

private:
    double advance(double seconds) override;
    double fraction_ = 0;
};

// Releases particles at a rate per second that is drawn anew for each of them.
class RandomCounter : public ParticleCounter {
public:
    RandomCounter(double minRate, double maxRate) : minRate(minRate), maxRate(maxRate) {}
    double start() override;
    double minRate, maxRate;

private:
    double advance(double seconds) override;
    double drawRate() const;
    double rate_ = 0, fraction_ = 0;
};

// Releases all its particles when the emitter starts.
class BlastCounter : public ParticleCounter {
public:
    explicit BlastCounter(double count) : count(count) {}
    double start() override { return count; }
    double count;
};

// Releases `count` particles when the emitter starts, and again every `period` seconds.
class PulseCounter : public ParticleCounter {
public:
    PulseCounter(double count, double period) : count(count), period(period) {}
    double start() override;
    double count, period;

private:
    double advance(double seconds) override;
    double elapsed_ = 0;
};

} // namespace platform

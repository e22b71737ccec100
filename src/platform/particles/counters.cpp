/*
 * Turns elapsed time into numbers of particles due. The steady, random and pulse counters carry
 * the unused part of a step over to the next, so that short steps add up.
 */
#include "platform/particles/counters.h"

#include "platform/base/random.h"
#include "platform/particles/ParticleEmitter.h"

namespace platform {

namespace {
bool isUsableRate(double rate) { return rate > 0 && std::isfinite(rate); }
} // namespace

double SteadyCounter::advance(double seconds) {
    if (!isUsableRate(rate)) return 0;
    double due;
    // At rate 50, a step of 0.03 seconds makes 1.5: one particle is due and 0.5 is kept, so the
    // next such step yields two.
    fraction_ = std::modf(fraction_ + rate * seconds, &due);
    return due;
}

double RandomCounter::drawRate() const { return std::lerp(minRate, maxRate, randomUnit()); }

double RandomCounter::start() {
    rate_ = fraction_ = 0;
    return 0;
}

double RandomCounter::advance(double seconds) {
    if (!isUsableRate(rate_)) rate_ = drawRate();
    size_t due = 0;
    // One step may release several particles, each after its own wait. The limit bounds the loop
    // when the rates are huge.
    while (isUsableRate(rate_) && due < ParticleEmitter::maxParticles) {
        const double untilNext = (1 - fraction_) / rate_;
        if (untilNext > seconds) {
            fraction_ += rate_ * seconds;
            break;
        }
        seconds -= untilNext;
        fraction_ = 0;
        rate_ = drawRate();
        ++due;
    }
    return double(due);
}

double PulseCounter::start() {
    elapsed_ = 0;
    return stopped() ? 0 : count;
}

double PulseCounter::advance(double seconds) {
    if (!(period > 0)) return 0;
    elapsed_ += seconds;
    const double pulses = std::floor(elapsed_ / period);
    elapsed_ = std::fmod(elapsed_, period);
    return pulses * count;
}

} // namespace platform

#pragma once

namespace platform {

// The course of a change: a function of time, start, change and duration.
class Ease {
public:
    using Function = double (*)(double time, double start, double change, double duration, double p1, double p2);

    static const Ease Linear, QuadIn, QuadOut, QuadInOut, StrongIn, StrongOut, StrongInOut, SineIn, SineOut, SineInOut,
        BackIn, BackOut, BackInOut, BounceIn, BounceOut, BounceInOut, ElasticIn, ElasticOut, ElasticInOut;

    constexpr Ease(Function function, double p1 = 0, double p2 = 0) : function_(function), p1_(p1), p2_(p2) {}
    // Elastic: amplitude (0: the whole distance) and period in seconds (0: as by default). Back: overshoot.
    constexpr Ease with(double p1, double p2 = 0) const { return {function_, p1, p2}; }

    double operator()(double time, double start, double change, double duration) const {
        return function_(time, start, change, duration, p1_, p2_);
    }
    friend bool operator==(const Ease&, const Ease&) = default;

private:
    Function function_;
    double p1_, p2_;
};

} // namespace platform

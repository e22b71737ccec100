#pragma once

namespace platform {

// An easing function, as a small comparable value.
class Ease {
public:
    static const Ease Linear, QuadIn, QuadOut, QuadInOut, StrongIn, StrongOut, StrongInOut, SineIn, SineOut, SineInOut,
        BackIn, BackOut, BackInOut, BounceIn, BounceOut, BounceInOut, ElasticIn, ElasticOut, ElasticInOut;

    constexpr Ease() = default; // An unset ease behaves like QuadOut.
    explicit constexpr operator bool() const { return curve_; }

    // Configures an elastic ease. An amplitude of 0 means the whole distance, a period of 0 the default.
    constexpr Ease withOscillation(double amplitude, double period) const { return {curve_, amplitude, period}; }

    double operator()(double time, double start, double change, double duration) const;
    friend bool operator==(const Ease&, const Ease&) = default;

private:
    // Maps progress in time to progress in value. The amplitude is relative to the change, the period to the duration.
    using Curve = double (*)(double progress, double amplitude, double period);
    constexpr Ease(Curve curve, double amplitude = 0, double period = 0)
        : curve_(curve), amplitude_(amplitude), period_(period) {}

    Curve curve_ = nullptr;
    double amplitude_ = 0, period_ = 0;
};

} // namespace platform

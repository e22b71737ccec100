#pragma once

namespace platform {

// The course of a change over time. Can be stored, compared and called on its own.
class Ease {
public:
    static const Ease Linear, QuadIn, QuadOut, QuadInOut, StrongIn, StrongOut, StrongInOut, SineIn, SineOut, SineInOut,
        BackIn, BackOut, BackInOut, BounceIn, BounceOut, BounceInOut, ElasticIn, ElasticOut, ElasticInOut;

    constexpr Ease() = default; // names none: the course is QuadOut's
    explicit constexpr operator bool() const { return curve_; }

    // For the elastic ones. Amplitude 0: the whole distance; period 0: the usual part of the duration.
    constexpr Ease swinging(double amplitude, double period) const { return {curve_, amplitude, period}; }

    double operator()(double time, double start, double change, double duration) const;
    friend bool operator==(const Ease&, const Ease&) = default;

private:
    // How much of the change is done after a part of the time. For a swing: its height in changes and its
    // length in durations.
    using Curve = double (*)(double part, double height, double length);
    constexpr Ease(Curve curve, double amplitude = 0, double period = 0)
        : curve_(curve), amplitude_(amplitude), period_(period) {}

    Curve curve_ = nullptr;
    double amplitude_ = 0, period_ = 0;
};

} // namespace platform

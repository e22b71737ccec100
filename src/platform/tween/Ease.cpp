/*
 * Computes eased values from elapsed time. The call operator settles the ends, turns time into
 * progress from 0 to 1, makes the elastic settings relative, and hands these to a curve function.
 * The curves are written as ease-ins, from which two templates derive the other forms at compile
 * time.
 */
#include "platform/tween/Ease.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace platform {

namespace {
using Curve = double (*)(double progress, double height, double length);

double linear(double progress, double, double) { return progress; }
double quad(double progress, double, double) { return progress * progress; }
double strong(double progress, double, double) { return progress * progress * progress * progress * progress; }
double sine(double progress, double, double) { return 1 - std::cos(progress * std::numbers::pi / 2); }

constexpr double overshoot = 1.70158; // Overshoots by 10%.
// Dips below 0 first, to about -0.1 at progress 0.42, before rising to 1.
double back(double progress, double, double) { return progress * progress * ((overshoot + 1) * progress - overshoot); }
double backHalf(double progress, double, double) { // Also overshoots by 10% of the whole change.
    // The larger factor dips to about -0.2, which inOut() halves to -0.1.
    constexpr double more = overshoot * 1.525;
    return progress * progress * ((more + 1) * progress - more);
}

double bounce(double progress, double, double) { // Four bounces of increasing height.
    // Time runs backwards from the landing; the pieces are parabolas that meet at 0, as at left =
    // 1, where both 1 - 1 and 0.25 - 0.25 give 0.
    const double left = (1 - progress) * 2.75;
    const double top = left < 1 ? 0 : left < 2 ? 1.5 : left < 2.5 ? 2.25 : 2.625;
    const double height = left < 1 ? 1 : left < 2 ? 0.25 : left < 2.5 ? 0.0625 : 0.015625;
    return height - (left - top) * (left - top);
}

double elastic(double progress, double height, double length) {
    // The formula itself would leave a small remainder here, as exp2(-10) is not 0.
    if (progress <= 0) return 0;
    // asin() needs an argument of at most 1, so a smaller or unset height counts as 1.
    height = std::max(1.0, height);
    const double angle = (1 - progress) * 2 * std::numbers::pi / length - std::asin(1 / height);
    return -height * std::exp2(-10 * (1 - progress)) * std::sin(angle);
}

// Each curve is defined as its ease-in; ease-out is its mirror image.
template <Curve in> double out(double progress, double height, double length) {
    return 1 - in(1 - progress, height, length);
}
template <Curve in> double inOut(double progress, double height, double length) {
    // For quad, progress 0.75 gives 1 - 0.25 / 2 = 0.875.
    return progress < 0.5 ? in(2 * progress, height, length) / 2 : 1 - in(2 - 2 * progress, height, length) / 2;
}
} // namespace

constinit const Ease Ease::Linear = linear;
constinit const Ease Ease::QuadIn = quad, Ease::QuadOut = out<quad>, Ease::QuadInOut = inOut<quad>;
constinit const Ease Ease::StrongIn = strong, Ease::StrongOut = out<strong>, Ease::StrongInOut = inOut<strong>;
constinit const Ease Ease::SineIn = sine, Ease::SineOut = out<sine>, Ease::SineInOut = inOut<sine>;
constinit const Ease Ease::BackIn = back, Ease::BackOut = out<back>, Ease::BackInOut = inOut<backHalf>;
constinit const Ease Ease::BounceIn = bounce, Ease::BounceOut = out<bounce>, Ease::BounceInOut = inOut<bounce>;
constinit const Ease Ease::ElasticIn = elastic, Ease::ElasticOut = out<elastic>, Ease::ElasticInOut = inOut<elastic>;

double Ease::operator()(double time, double start, double change, double duration) const {
    // Comes first and is negated, so that a duration of 0 or a NaN time gives the end value and
    // the divisions below have a positive duration.
    if (!(time < duration)) return start + change;
    if (!(time > 0)) return start;
    // inOut() doubles the progress, so 0.45 makes a wave last 0.225 of the whole duration.
    const double usual = curve_ == ElasticInOut.curve_ ? 0.45 : 0.3;
    const double length = period_ > 0 ? period_ / duration : usual;
    const double height = change ? std::abs(amplitude_ / change) : 0;
    return start + change * (curve_ ? curve_ : QuadOut.curve_)(time / duration, height, length);
}

} // namespace platform

#include "platform/tween/Ease.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace platform {

namespace {
using Curve = double (*)(double part, double height, double length);

double linear(double part, double, double) { return part; }
double quad(double part, double, double) { return part * part; }
double strong(double part, double, double) { return part * part * part * part * part; }
double sine(double part, double, double) { return 1 - std::cos(part * std::numbers::pi / 2); }

constexpr double overshoot = 1.70158; // goes a tenth of the way too far
double back(double part, double, double) { return part * part * ((overshoot + 1) * part - overshoot); }
double backHalf(double part, double, double) { // the same tenth of the whole way, where each half is half of it
    constexpr double more = overshoot * 1.525;
    return part * part * ((more + 1) * part - more);
}

double bounce(double part, double, double) { // four hops, each higher than the one before
    const double left = (1 - part) * 2.75;
    const double top = left < 1 ? 0 : left < 2 ? 1.5 : left < 2.5 ? 2.25 : 2.625;
    const double height = left < 1 ? 1 : left < 2 ? 0.25 : left < 2.5 ? 0.0625 : 0.015625;
    return height - (left - top) * (left - top);
}

double elastic(double part, double height, double length) {
    if (part <= 0) return 0;
    height = std::max(1.0, height);
    const double angle = (1 - part) * 2 * std::numbers::pi / length - std::asin(1 / height);
    return -height * std::exp2(-10 * (1 - part)) * std::sin(angle);
}

// Each course is told by its beginning; its end is the mirror image.
template <Curve in> double out(double part, double height, double length) { return 1 - in(1 - part, height, length); }
template <Curve in> double inOut(double part, double height, double length) {
    return part < 0.5 ? in(2 * part, height, length) / 2 : 1 - in(2 - 2 * part, height, length) / 2;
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
    if (!(time < duration)) return start + change;
    if (!(time > 0)) return start;
    const double usual = curve_ == ElasticInOut.curve_ ? 0.45 : 0.3;
    const double length = period_ > 0 ? period_ / duration : usual;
    const double height = change ? std::abs(amplitude_ / change) : 0;
    return start + change * (curve_ ? curve_ : QuadOut.curve_)(time / duration, height, length);
}

} // namespace platform

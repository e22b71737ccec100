#include "platform/display/Transform.h"

#include <numbers>

namespace platform {

namespace {
constexpr double degree = std::numbers::pi / 180;
}

bool Transform::setPlace(Point place) {
    if (!std::isfinite(place.x)) place.x = matrix_.x;
    if (!std::isfinite(place.y)) place.y = matrix_.y;
    if (place == Point{matrix_.x, matrix_.y}) return false;
    matrix_.x = place.x;
    matrix_.y = place.y;
    return true;
}

bool Transform::setRotation(double degrees) {
    if (!std::isfinite(degrees) || degrees == parts().rotation) return false;
    parts_.rotation = degrees;
    joined_ = false;
    return true;
}

bool Transform::setScale(double x, double y) {
    if (!std::isfinite(x)) x = parts().scaleX;
    if (!std::isfinite(y)) y = parts().scaleY;
    if (x == parts().scaleX && y == parts().scaleY) return false;
    parts_.scaleX = x;
    parts_.scaleY = y;
    joined_ = false;
    return true;
}

bool Transform::setMatrix(const Matrix& m) {
    if (!std::isfinite(m.a + m.b + m.c + m.d + m.x + m.y) || m == matrix()) return false;
    matrix_ = m;
    split_ = false;
    return true;
}

void Transform::join() const {
    const double turn = parts_.rotation * degree;
    double cosine = 1, sine = 0;
    if (turn != 0) cosine = std::cos(turn), sine = std::sin(turn);
    matrix_.a = cosine * parts_.scaleX, matrix_.b = sine * parts_.scaleX;
    if (parts_.skew != 0) {
        const double lean = turn + parts_.skew * degree;
        cosine = std::cos(lean), sine = std::sin(lean);
    }
    matrix_.c = -sine * parts_.scaleY, matrix_.d = cosine * parts_.scaleY;
    joined_ = true;
}

void Transform::split() const {
    const Matrix& m = matrix_;
    split_ = true;
    if (m.b == 0 && m.c == 0 && (m.a >= 0 || m.d >= 0)) {
        parts_ = {0, m.a, m.d, 0};
        return;
    }
    // A mirrored object has one negative scale: the one that leaves it less turned.
    const bool mirrored = m.determinant() < 0;
    const double signX = mirrored && m.a < 0 ? -1 : 1, signY = mirrored && m.a >= 0 ? -1 : 1;
    const double turn = std::atan2(signX * m.b, signX * m.a), lean = std::atan2(-signY * m.c, signY * m.d);
    parts_ = {turn / degree, signX * std::hypot(m.a, m.b), signY * std::hypot(m.c, m.d),
              std::remainder(lean - turn, 2 * std::numbers::pi) / degree};
    if (std::abs(parts_.skew) < 1e-9) parts_.skew = 0;
}

} // namespace platform

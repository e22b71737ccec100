/*
 * Keeps a transform in two forms, as a matrix and as rotation, scales and skew, of which at least
 * one is valid at any time. A setter writes one form and marks the other stale; `compose` or
 * `decompose` derives it at the next read. The translation lives in the matrix alone.
 */
#include "platform/display/Transform.h"

#include <numbers>

namespace platform {

namespace {
constexpr double degree = std::numbers::pi / 180;
}

bool Transform::setPosition(Point position) {
    if (!std::isfinite(position.x)) position.x = matrix_.x;
    if (!std::isfinite(position.y)) position.y = matrix_.y;
    if (position == Point{matrix_.x, matrix_.y}) return false;
    matrix_.x = position.x;
    matrix_.y = position.y;
    return true;
}

bool Transform::setRotation(double degrees) {
    if (!std::isfinite(degrees) || degrees == parts().rotation) return false;
    // The check above has already decomposed a stale matrix, so the scales and skew are current.
    parts_.rotation = degrees;
    matrixValid_ = false;
    return true;
}

bool Transform::setScale(double x, double y) {
    if (!std::isfinite(x)) x = parts().scaleX;
    if (!std::isfinite(y)) y = parts().scaleY;
    if (x == parts().scaleX && y == parts().scaleY) return false;
    parts_.scaleX = x;
    parts_.scaleY = y;
    matrixValid_ = false;
    return true;
}

bool Transform::setMatrix(const Matrix& m) {
    // One non-finite term makes the whole sum non-finite. The call to `matrix()` also leaves the
    // matrix marked valid.
    if (!std::isfinite(m.a + m.b + m.c + m.d + m.x + m.y) || m == matrix()) return false;
    matrix_ = m;
    partsValid_ = false;
    return true;
}

void Transform::compose() const {
    const double angle = parts_.rotation * degree;
    double cosine = 1, sine = 0;
    if (angle != 0) cosine = std::cos(angle), sine = std::sin(angle);
    matrix_.a = cosine * parts_.scaleX, matrix_.b = sine * parts_.scaleX;
    if (parts_.skew != 0) {
        const double skewedAngle = angle + parts_.skew * degree;
        cosine = std::cos(skewedAngle), sine = std::sin(skewedAngle);
    }
    matrix_.c = -sine * parts_.scaleY, matrix_.d = cosine * parts_.scaleY;
    matrixValid_ = true;
}

void Transform::decompose() const {
    const Matrix& m = matrix_;
    partsValid_ = true;
    if (m.b == 0 && m.c == 0 && (m.a >= 0 || m.d >= 0)) {
        parts_ = {0, m.a, m.d, 0};
        return;
    }
    // A mirrored matrix has one negative scale; choose the one that gives the smaller rotation.
    const bool mirrored = m.determinant() < 0;
    const double signX = mirrored && m.a < 0 ? -1 : 1, signY = mirrored && m.a >= 0 ? -1 : 1;
    // With a and d both −1, the angles are 180 and −180 degrees. Their difference is a full turn,
    // which `remainder` below reduces to a skew of 0.
    const double angle = std::atan2(signX * m.b, signX * m.a), skewedAngle = std::atan2(-signY * m.c, signY * m.d);
    parts_ = {angle / degree, signX * std::hypot(m.a, m.b), signY * std::hypot(m.c, m.d),
              std::remainder(skewedAngle - angle, 2 * std::numbers::pi) / degree};
    // Clears rounding noise, which would otherwise count as a skew in `compose`.
    if (std::abs(parts_.skew) < 1e-9) parts_.skew = 0;
}

} // namespace platform

/*
 * Implements the longer Matrix operations: rotation, bounding boxes and inversion.
 */
#include "platform/base/geometry.h"

#include <numbers>

namespace platform {

Matrix Matrix::turned(double degrees) {
    const double angle = degrees * std::numbers::pi / 180;
    const double sine = std::sin(angle), cosine = std::cos(angle);
    return {cosine, sine, -sine, cosine, 0, 0};
}

Bounds Matrix::apply(const Bounds& box) const {
    // A default Bounds has infinite edges, and infinity times a zero coefficient would give NaN.
    if (box.empty()) return {};
    const double left = a * box.left, right = a * box.right, top = d * box.top, bottom = d * box.bottom;
    const double over = c * box.top, under = c * box.bottom, before = b * box.left, behind = b * box.right;
    return {std::min(left, right) + std::min(over, under) + x, std::min(top, bottom) + std::min(before, behind) + y,
            std::max(left, right) + std::max(over, under) + x, std::max(top, bottom) + std::max(before, behind) + y};
}

Matrix Matrix::inverted() const {
    // The determinant must not be 0, so check invertible() first. For scaled(2, 4), n is 1/8,
    // giving a = 0.5 and d = 0.25.
    const double n = 1 / determinant();
    return {d * n, -b * n, -c * n, a * n, (c * y - d * x) * n, (b * x - a * y) * n};
}

} // namespace platform

#include "platform/base/geometry.h"

#include <numbers>

namespace platform {

Matrix Matrix::turned(double degrees) {
    const double angle = degrees * std::numbers::pi / 180;
    const double sine = std::sin(angle), cosine = std::cos(angle);
    return {cosine, sine, -sine, cosine, 0, 0};
}

Bounds Matrix::apply(const Bounds& box) const {
    Bounds result;
    if (box.empty()) return result;
    for (Point corner : {Point{box.left, box.top}, {box.right, box.top}, {box.left, box.bottom}, {box.right, box.bottom}})
        result.add(apply(corner));
    return result;
}

Matrix Matrix::inverted() const {
    const double n = 1 / determinant();
    return {d * n, -b * n, -c * n, a * n, (c * y - d * x) * n, (b * x - a * y) * n};
}

} // namespace platform

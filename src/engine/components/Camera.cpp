/*
 * Moves the viewport so that its centre follows a target within limits derived from the area. The
 * two axes are handled independently by Axis, whose references write directly into the camera's
 * fields.
 */
#include "engine/components/Camera.h"

#include <cmath>

namespace engine {

Camera::Camera(Point viewportSize, const Rectangle& area) { resize(viewportSize, area); }

void Camera::resize(Point viewportSize, const Rectangle& newArea) {
    viewport.width = viewportSize.x;
    viewport.height = viewportSize.y;
    area = newArea;
    updateLimits(1);
}

void Camera::updateLimits(double scale) {
    // Zooming in shows less, so the centre may go nearer the border. With a viewport 800 wide,
    // scale 2 gives a half of 200, and an area from 0 to 2000 allows centres from 200 to 1800.
    const Point half = Point{viewport.width, viewport.height} * (0.5 / scale);
    min = Point{area.left(), area.top()} + half;
    max = Point{area.right(), area.bottom()} - half;
}

namespace {
struct Axis {
    double &view, &delta;
    double half, min, max;

    void follow(double target) const {
        delta = 0;
        // A NaN or infinite target leaves the view where it is.
        if (!std::isfinite(target)) return;
        if (target >= max) view = max - half;
        else if (target < min) view = min - half;
        else {
            // With the view at 100, a half of 400 and a target of 520, the delta is 20 and the
            // view moves to 120.
            delta = target - (view + half);
            view += delta;
        }
    }
};
} // namespace

void Camera::update(Point target) {
    Axis{viewport.x, targetDelta.x, viewport.width / 2, min.x, max.x}.follow(target.x);
    Axis{viewport.y, targetDelta.y, viewport.height / 2, min.y, max.y}.follow(target.y);
}

void Camera::setScaleMotionTarget(Motion* motion) {
    scaleMotionTarget_ = motion;
    // Taken once, so later changes to the motion's minVelocity have no effect here. A null motion
    // keeps the previous value.
    if (motion) zoomInVelocity = 2 * motion->minVelocity.length();
}

} // namespace engine

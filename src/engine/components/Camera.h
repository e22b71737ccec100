#pragma once
#include "engine/components/Motion.h"
#include "engine/engineNamespace.h"
#include "platform/base/geometry.h"
#include "vessa/Component.h"

namespace engine {

// The view onto a scene. It follows a target and is clamped to its area.
class Camera : public Component {
public:
    Camera(Point viewportSize, const Rectangle& area);
    void resize(Point viewportSize, const Rectangle& area);

    Rectangle viewport; // The visible part of the scene, ignoring zoom.
    Rectangle area;     // The part of the scene that may become visible.
    Point min, max;     // The limits of the view's centre.
    void updateLimits(double scale);

    double rate = 0.2; // The fraction of the distance to the target covered in 1/60 s.
    void update(Point target);
    Point targetDelta; // How far the view moved in the last update; 0 on an axis that was clamped.
    Point layerOffset; // The negated, smoothed centre of the view, shared by all layers.

    double scaleTarget = 1;     // The scale that the zoom approaches.
    double scaleRate = 0.02;    // The fraction of the remaining zoom applied per frame.
    bool scaleByMotion = false; // Zooms out while the motion target accelerates, and back in when it slows down.
    double minCameraScale = 0.75, maxCameraScale = 1.25;
    double zoomInVelocity = notGiven;
    void setScaleMotionTarget(Motion*); // Sets the motion that drives `scaleByMotion`.
    const Ref<Motion>& scaleMotionTarget() const { return scaleMotionTarget_; }

private:
    Ref<Motion> scaleMotionTarget_;
};

} // namespace engine

#pragma once
#include "engine/components/Motion.h"
#include "engine/engineNamespace.h"
#include "platform/base/geometry.h"
#include "vessa/Component.h"

namespace engine {

// The view onto a scene: it follows a place, but never beyond its area.
class Camera : public Component {
public:
    Camera(Point viewportSize, const Rectangle& area);
    void resize(Point viewportSize, const Rectangle& area);

    Rectangle viewport; // what is seen of the scene, without zoom
    Rectangle area;     // what may be seen
    Point min, max;     // the first and the last place on which the view can centre
    void updateLimits(double scale);

    double rate = 0.2; // of the way to the target, in a 60th of a second
    void update(Point target);
    Point targetDelta; // how far the view moved in the last update; 0 on an axis on which it was held
    Point layerOffset; // shared by all layers: the negated centre of the view, which it follows smoothly

    double scaleTarget = 1;     // where the zoom goes
    double scaleRate = 0.02;    // of what is left of it, in each frame
    bool scaleByMotion = false; // out while somebody speeds up, in once he is slow
    double minCameraScale = 0.75, maxCameraScale = 1.25;
    double zoomInVelocity = notGiven;
    void setScaleMotionTarget(Motion*); // who that is
    const Ref<Motion>& scaleMotionTarget() const { return scaleMotionTarget_; }

private:
    Ref<Motion> scaleMotionTarget_;
};

} // namespace engine

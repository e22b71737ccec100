#pragma once
#include "engine/components/Motion.h"
#include "engine/components/Spatial.h"
#include "game/gameNamespace.h"

#include <string>

namespace platform {
class DisplayObject;
}

namespace game {

// Describes a layer that wraps around to scroll without end. The scene that scrolls moves it: no system here does.
class MotionWrap : public Component {
public:
    enum Axis : uint8_t { X_AXIS, Y_AXIS };

    explicit MotionWrap(const DisplayObject* layer, bool align = true, std::string subGroup = "", double motionRate = 1,
                        bool autoStart = false);

    // Copies the velocity, its limits and the acceleration to a motion, which is paused unless `autoStart` is set.
    void createMotion(Motion& motion);
    // Copies them and unpauses the motion.
    void startMotion(Motion& motion) const;
    // Zeroes them in the motion.
    static void stopMotion(Motion& motion);

    double x = 0, y = 0;
    bool autoStart;
    double motionRate;
    std::string subGroup;
    bool active = false, isFirst = false, isLast = false, align, reposition = false;
    double previousLayerOffsetX = 0, previousLayerOffsetY = 0;
    Weak<Motion> previousMotion;
    Weak<Spatial> previousSpatial;
    double nextLayerOffsetX = 0, nextLayerOffsetY = 0;
    Weak<Motion> nextMotion;
    Weak<Spatial> nextSpatial;
    Axis axis = X_AXIS;
    Point velocity, minVelocity, maxVelocity{Motion::unlimited, Motion::unlimited}, acceleration;

private:
    void copyTo(Motion& motion) const;
};

} // namespace game

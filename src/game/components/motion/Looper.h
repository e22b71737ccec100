#pragma once
#include "engine/components/Motion.h"
#include "game/gameNamespace.h"
#include "vessa/Entity.h"

#include <string>
#include <vector>

namespace game {

class Emitter;

// Describes an obstacle that loops past in an endlessly scrolling scene. "hits.xml" makes it, and the scene that scrolls
// moves it: no system here does.
class Looper : public Component {
public:
    explicit Looper(double visualWidth = notGiven, double visualHeight = notGiven, bool isSegment = false,
                    bool alwaysOn = false, std::string type = "");
    ~Looper() override;

    const std::string& event() const { return event_; }
    // Makes the looper inactive until that event is toggled. An empty name changes nothing.
    void setEvent(std::string event);
    void toggleEvent(std::string_view name) { inactive = name != event_; }

    // Copies the velocity, its limits and the acceleration to a motion.
    void startMotion(Motion& motion) const;
    // Zeroes a motion's maximum velocity and acceleration.
    static void stopMotion(Motion& motion) { motion.maxVelocity = motion.acceleration = {}; }

    bool linkedToTiles = true, firstLinkCheck = true;
    Weak<Entity> visualEntity;
    bool inactive = false, isFirst = false;
    double visualWidth, visualHeight;
    std::vector<Ref<Emitter>> emitters;
    std::string type;
    bool isSegment;
    double startX = notGiven, startY = notGiven;
    bool alwaysOn;
    std::vector<Weak<Entity>> colliders;
    Point velocity, minVelocity, maxVelocity, acceleration, boostAcceleration, boostMaxVelocity;

private:
    std::string event_;
};

} // namespace game

#pragma once
#include "game/gameNamespace.h"
#include "platform/base/Signal.h"
#include "platform/base/geometry.h"
#include "vessa/Entity.h"

#include <vector>

namespace game {

// Makes a lively prop pause, sway and follow a path. The system runs the pause and the sway; the hops are made by
// movement states of the scene, which share these fields.
class BounceWander : public Component {
public:
    enum State : uint8_t { WAIT, START_WANDER, WANDER, START_TARGET, TARGET };

    explicit BounceWander(double rangeX, std::vector<Point> path = {}) : rangeX(rangeX), path(std::move(path)) {}

    State state = WAIT;

    double rangeX;          // Wander targets lie within this distance of `initX`.
    double initX = 0;       // The entity's x when it entered the system.
    bool wandering = false; // The movement states set this during a wander walk.

    std::vector<Point> path;      // The movement states take these points off the front.
    bool followingPath = false;   // Set this to send the entity along `path`.
    Signal<Entity&> reachedFinal; // Fires on every update while the path is followed and empty.

    double minTimeToWait = 0.2, maxTimeToWait = 5, remainingWaitTime = 0; // In seconds.
    double t = 0, s = 0.1;                                                // The sway's phase, and its step per update.
};

} // namespace game

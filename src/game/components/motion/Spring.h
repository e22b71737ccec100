#pragma once
#include "engine/components/Spatial.h"
#include "game/gameNamespace.h"
#include "platform/base/Signal.h"

namespace game {

struct SpringData;

// Makes an entity trail a leader on a damped spring, as a character's head trails its neck. The constants apply per
// step of 1/60 s.
//
//     hair->add<Spring>(head->get<Spatial>(), 0.4, 0.5)->offsetY = -10;
//     group->addSystem<SpringSystem>();
class Spring : public Component {
public:
    explicit Spring(Spatial* leader = nullptr, double spring = 0.01, double damp = 0.95)
        : leader(leader), spring(spring), damp(damp) {}

    // Copies a file's entry. Its stiffness, damping and ratio are taken only if they are greater than 0.
    void applyData(const SpringData& data);

    Ref<Spatial> leader;
    double spring; // The stiffness: the fraction of the distance that each step adds to the velocity.
    double damp;   // Each step multiplies the velocity by this.
    Point velocity;

    double offsetX = 0, offsetY = 0;             // The resting point, relative to the leader.
    double offsetXOffset = 0, offsetYOffset = 0; // Shifts the resting point at run time.
    bool startPositioned = true;                 // Whether the follower starts at its resting point.
    int threshold = 5;                           // The follower rests while its distance and speed are below this.
    Signal<> reachedLeader;                      // Fires on every step at rest.

    // The follower's rotation can be `rotateRatio` times its horizontal velocity or its leader's rotation. Turning one
    // of the two on turns the other off.
    bool rotateByVelocity() const { return rotateByVelocity_; }
    bool rotateByLeader() const { return rotateByLeader_; }
    void setRotateByVelocity(bool on);
    void setRotateByLeader(bool on);
    double rotateRatio = 0.5;
    bool rotatesAtRest = false; // Otherwise a resting follower keeps the rotation with which it came to rest.

    Point restingPoint() const { return {leader->x + offsetX + offsetXOffset, leader->y + offsetY + offsetYOffset}; }

private:
    bool rotateByVelocity_ = false, rotateByLeader_ = false;
};

} // namespace game

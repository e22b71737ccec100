#pragma once
#include "game/gameNamespace.h"
#include "platform/data/numbers.h"
#include "vessa/Component.h"
#include "vessa/Entity.h"

namespace game {

// Detects contact with the other entities that carry this component, by distance or by box.
class ProximityHit : public Component {
public:
    explicit ProximityHit(double hitWidth = -1, double hitHeight = -1, double hitRange = -1)
        : hitRange(hitRange), hitWidth(hitWidth), hitHeight(hitHeight) {}

    double hitRange;            // If positive, the radius of a distance test.
    double hitWidth, hitHeight; // Otherwise, if the width is positive, the half sizes of a box test.

    // The last entity found touching in this motion step.
    bool isHit = false;
    double colliderX = notGiven, colliderY = notGiven, colliderWidth = notGiven, colliderHeight = notGiven;
    std::string colliderId;
    Weak<Entity> colliderEntity;
};

} // namespace game

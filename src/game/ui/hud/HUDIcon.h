#pragma once
#include "game/gameNamespace.h"
#include "platform/data/numbers.h"
#include "vessa/Component.h"

namespace game {

// Marks a menu button that the HUD throws out of its own button and pulls back into it.
class HUDIcon : public Component {
public:
    static constexpr double MIN_SCALE = 0.3; // The scale of a button inside the HUD button.

    // Derives the speeds from `index`, `startX` and `targetX`.
    void calculateVars() {
        vyStart = -(300 - 20 * index);
        retractYAccel = 8000 - 70 * index;
        maxDeltaX = startX - targetX;
    }

    bool isSpillStart = false, isRetractStart = false; // The throw or the return has begun and not yet ended.
    int index = 0;                                     // A higher one hops lower and returns more slowly.
    double ground = notGiven;                          // The y on which it bounces and rests.
    double startX = notGiven, targetX = notGiven;      // Where it hides, and where it rests while the HUD is open.
    double vyStart = 0;                                // The vertical speed at the start of the throw.
    double retractYAccel = 0;                          // The acceleration of the return, which acts along x.
    double maxDeltaX = notGiven;
    bool hidden = false;   // It stays inside when the HUD opens.
    bool disabled = false; // It is shown, but the HUD never enables it.
};

} // namespace game

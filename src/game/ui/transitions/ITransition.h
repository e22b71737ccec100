#pragma once
#include "engine/group/DisplayGroup.h"
#include "game/gameNamespace.h"

namespace game {

// What the player sees while a scene loads behind it.
class ITransition : public DisplayGroup {
public:
    using DisplayGroup::DisplayGroup;

    virtual void transitionIn() = 0;  // its own art is there
    virtual Done transitionOut() = 0; // the scene is there; it goes by itself afterwards

    // One that stays until the player has closed it: the scene waits, paused and hidden.
    virtual bool manualClose() const { return false; }
    virtual void transitionReady() {}
};

} // namespace game

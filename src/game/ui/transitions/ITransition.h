#pragma once
#include "engine/group/DisplayGroup.h"
#include "game/gameNamespace.h"

namespace game {

// A loading screen, shown while a scene loads behind it.
class ITransition : public DisplayGroup {
public:
    using DisplayGroup::DisplayGroup;

    virtual void transitionIn() = 0;  // Called when the screen's own art has loaded.
    virtual Done transitionOut() = 0; // Called when the scene is ready. The screen removes itself afterwards.

    // Whether the screen stays until the player closes it. The scene waits meanwhile, paused and hidden.
    virtual bool manualClose() const { return false; }
    virtual void transitionReady() {}
};

} // namespace game

#pragma once
#include "game/scenes/ice/IceScene.h"

namespace game::ice {

// The base of the two scenes in which the player asks five suspects what they were doing. When all have answered, Al
// says who the spy is.
class SpyScene : public IceScene {
public:
    void loaded() override;

protected:
    SpyScene() = default;
    // The character is that suspect, from 1 to 5.
    Story question(std::string id, int suspect);

private:
    static constexpr int SUSPECTS = 5;
    void countSuspects();
    Story report();
    void removeFindSpyEvents();
};

} // namespace game::ice

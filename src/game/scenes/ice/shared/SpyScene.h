#pragma once
#include "game/scenes/ice/IceScene.h"

namespace game::ice {

// The base of the two scenes in which the player asks five suspects what they were doing. Each one's answer stores
// "talked_to_char" and his number. When all have answered, Al says who the spy is.
class SpyScene : public IceScene {
public:
    void loaded() override;

protected:
    SpyScene() = default;

private:
    static constexpr int SUSPECTS = 5;
    Story countSuspects();
    Story report();
    void removeFindSpyEvents();
};

} // namespace game::ice

#pragma once
#include "game/gameNamespace.h"
#include "game/scene/Scene.h"

namespace game {
class Input;
}

namespace game::test {

// A meadow to try things out. Tap the grass and the ball rolls there, with the view behind it; tap the ball and it
// hops. The button lets everybody rest.
class First : public Scene {
public:
    void load() override;
    void loaded() override;

private:
    void addView();
    void roll(Input&);
    Story hop();
    Story rest();

    Thing ball_;
};

} // namespace game::test

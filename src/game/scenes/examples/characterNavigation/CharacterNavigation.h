#pragma once
#include "game/scenes/examples/ExampleScene.h"

namespace game::examples {

// Shows a character walking to a point and along a path, with the path's points and the hits drawn.
// Press the two buttons, and tap the character.
class CharacterNavigation : public ExampleScene {
public:
    CharacterNavigation() { showHits = true; }
    void loaded() override;

private:
    void warn();
    Story walkToPoint();
    Story walkAlongPath();
};

} // namespace game::examples

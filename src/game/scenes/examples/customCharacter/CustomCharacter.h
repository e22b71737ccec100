#pragma once
#include "game/scenes/examples/ExampleScene.h"

namespace game::examples {

// Shows a character that is a single clip instead of a rig: one copy is the player, and another follows it.
// Hold the pointer to the left or the right of it.
class CustomCharacter : public ExampleScene {
public:
    void loaded() override { replaceCharacters(); }

private:
    Story replaceCharacters();
    Ref<Entity> addCharacter(const std::string& id, Point position);
};

} // namespace game::examples

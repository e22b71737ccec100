#pragma once
#include "game/scene/Scene.h"

namespace game::examples {

// Shows the least that a character needs: a plain scene and a CharacterGroup.
// Its eyes follow the pointer.
class StandaloneCharacter : public Scene {
public:
    void load() override { build(); }

private:
    Story build();
};

} // namespace game::examples

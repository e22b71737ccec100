#pragma once
#include "game/effects/MirroredPreset.h"

namespace game {

// The breath of a character in the cold. `offset` is the x of its mouth.
class Breath : public MirroredPreset {
public:
    void init(Spatial* followed, int offset = 0);
};

} // namespace game

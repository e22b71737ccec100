#pragma once
#include "game/effects/MirroredPreset.h"

namespace game {

// The dust that a running character kicks up.
class Dust : public MirroredPreset {
public:
    void init(Spatial* followed);
};

} // namespace game

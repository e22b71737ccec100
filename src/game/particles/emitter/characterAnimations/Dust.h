#pragma once
#include "game/particles/MirroredPreset.h"

namespace game {

// The dust that a running character kicks up.
class Dust : public MirroredPreset {
public:
    void init(Spatial* followed);
};

} // namespace game

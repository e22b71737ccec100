#pragma once
#include "game/effects/EmitterPreset.h"

namespace game {

// Tears that spurt from one eye, to the left (−1) or the right (1). The owner controls them with `setRate`.
class Tears : public EmitterPreset {
public:
    void init(int direction);
};

} // namespace game

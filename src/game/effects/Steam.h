#pragma once
#include "game/effects/EmitterPreset.h"

namespace game {

// Puffs of anger at one side of the head, to the left (−1) or the right (1). The owner controls them with `setRate`.
class Steam : public EmitterPreset {
public:
    void init(int direction);
};

} // namespace game

#pragma once
#include "game/effects/EmitterPreset.h"

namespace game {

// Drops of sweat that fly off a straining character's head.
class Sweat : public EmitterPreset {
public:
    void init();
};

} // namespace game

#pragma once
#include "game/effects/EmitterPreset.h"

namespace game {

// One burst of white stars that shrink and fade over two seconds.
class StarSparkleExplosion : public EmitterPreset {
public:
    void init();
};

} // namespace game

#pragma once
#include "game/effects/EmitterPreset.h"

namespace game {

// Flames that flare up and die down along the top edge of a zone.
class Fire : public EmitterPreset {
public:
    void init(double size, const RectangleZone& base, Color color = 0xFFCC00);
};

} // namespace game

#pragma once
#include "game/effects/EmitterPreset.h"

namespace game {

// One burst of confetti. An empty list of colours selects the default ones.
class ConfettiBlast : public EmitterPreset {
public:
    static constexpr Color defaultColors[] = {0xFF3E3E, 0xFF9900, 0xFBF404, 0x66FF00, 0x0D91F2, 0xA476D1, 0xEF0065};

    void init(std::vector<Color> colors = {}, double size = 5, int count = 30);
};

} // namespace game

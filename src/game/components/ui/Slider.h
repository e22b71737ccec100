#pragma once
#include "game/gameNamespace.h"
#include "vessa/Component.h"

namespace game {

// Ties a draggable knob to its Ratio: a held knob sets the fraction, and otherwise the fraction places the knob. The
// track is the box of the knob's MotionBounds. SliderCreator puts all this together.
class Slider : public Component {
public:
    explicit Slider(bool inverse = false) : inverse(inverse) {}
    bool inverse; // The fraction runs from right to left, or from bottom to top.
};

} // namespace game

#pragma once
#include "game/scene/Thing.h"

namespace game::future {

// A slider that sets how loud its own sounds are.
class AudioSlider : public Component {
public:
    explicit AudioSlider(Thing lamp) : lamp(std::move(lamp)) {}

    double lastValue = 0; // The ratio that its sounds have now.
    Thing lamp;           // Grows as the sounds get louder.
};

} // namespace game::future

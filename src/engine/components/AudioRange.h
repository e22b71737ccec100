#pragma once
#include "engine/engineNamespace.h"
#include "platform/tween/Ease.h"
#include "vessa/Component.h"

#include <algorithm>

namespace engine {

// Makes the entity's sounds louder towards the centre of the view.
class AudioRange : public Component {
public:
    explicit AudioRange(double distance, double minimum = 0, double maximum = 1, Ease ease = Ease::Linear)
        : radius(distance),
          minVolume(std::max(0.0, minimum)),
          maxVolume(std::min(1.0, maximum)),
          tween(ease ? ease : Ease::Linear) {}

    double radius; // The distance at which the volume reaches its minimum.
    double minVolume, maxVolume;
    Ease tween;

    double volumeAt(double distance) const {
        return distance < radius ? tween(radius - distance, minVolume, maxVolume - minVolume, radius) : minVolume;
    }
};

} // namespace engine

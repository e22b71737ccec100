#pragma once
#include "engine/engineNamespace.h"
#include "platform/tween/Ease.h"
#include "vessa/Component.h"

#include <algorithm>

namespace engine {

// Makes the entity's sounds louder towards the centre of the view.
class AudioRange : public Component {
public:
    explicit AudioRange(double distance, double quietest = 0, double loudest = 1, Ease course = Ease::Linear)
        : radius(distance),
          minVolume(std::max(0.0, quietest)),
          maxVolume(std::min(1.0, loudest)),
          tween(course ? course : Ease::Linear) {}

    double radius; // from here on it is at its quietest
    double minVolume, maxVolume;
    Ease tween;

    double volumeAt(double distance) const {
        return distance < radius ? tween(radius - distance, minVolume, maxVolume - minVolume, radius) : minVolume;
    }
};

} // namespace engine

#pragma once
#include "engine/components/Spatial.h"
#include "game/gameNamespace.h"
#include "platform/base/geometry.h"
#include "vessa/Component.h"

namespace game {

// A letter on a spring.
class LoadingScreenLetterComponent : public Component {
public:
    LoadingScreenLetterComponent(const Spatial& spatial, int idNumber)
        : doWave(idNumber <= 11),
          hasBody(idNumber <= 10),
          start(spatial.position()),
          base(start),
          waveTime(idNumber * 0.6) {}

    static constexpr double waveSpeed = 0.08, waveMag = 5, damp = 0.8, k = 0.025, maxRepelDistance = 100;
    bool doWave;  // The letter bobs up and down.
    bool hasBody; // The clips "l1Extrusion" and "l1Outline" move with the letter.
    Point start;  // The rest position.
    Point base;   // The spring's current anchor.
    Point velocity;
    double waveTime;
};

} // namespace game

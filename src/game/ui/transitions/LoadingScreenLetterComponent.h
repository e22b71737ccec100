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
    bool doWave;  // it bobs
    bool hasBody; // its clips "l1Extrusion" and "l1Outline" move with it
    Point start;  // where it rests
    Point base;   // where the spring pulls it
    Point velocity;
    double waveTime;
};

} // namespace game

#pragma once
#include "game/gameNamespace.h"
#include "platform/display/DisplayObject.h"
#include "vessa/Component.h"

namespace game::map {

// A bird that chases a point on an ellipse around the blimp. Phases are in radians, rates in radians per second.
class Bird : public Component {
public:
    Ref<DisplayObject> blimp, wing1, wing2;
    double radius = 0; // Half the width of the ellipse, which is half as high as it is wide.
    Point offset;      // From the blimp to the point that the bird chases.

    double flapRate = 8, flapTime = 0;
    double flockRate = 1, flockTime = 0;
    double tempTime = 0; // The phase on the ellipse. It follows `flockTime`, but waits while the bird lags behind.
};

} // namespace game::map

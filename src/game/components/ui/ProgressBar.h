#pragma once
#include "game/gameNamespace.h"
#include "platform/data/numbers.h"
#include "vessa/Component.h"

#include <string>

namespace game {

// Shows a fraction as the horizontal scale of a child clip of the entity's art. The bar moves toward it in small steps.
class ProgressBar : public Component {
public:
    double percent = 0;             // The fraction to show, from 0 to 1.
    double scaleRate = 0.01;        // The largest change of the bar's scale per frame.
    std::string barAsset = "bar";   // The name of the child that is scaled.
    double barMaxScaleX = notGiven; // The scale of the full bar, which is taken from the art.
    double range = 1;               // The source value that shows an empty bar, and the upper limit of `percent`.

    bool hideWhenInactive = true; // Fades the bar out after it has stood still for `hideWait` seconds.
    double hideWait = 2, hideWaitTime = 0;
    bool reset = false; // Set this to empty the bar at once.

    // If set, the bar counts this component's reflected field down: 0 is a full bar.
    Ref<Component> sourceComponent;
    std::string sourceProperty;
};

} // namespace game

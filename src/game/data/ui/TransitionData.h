#pragma once
#include "game/gameNamespace.h"
#include "platform/base/geometry.h"
#include "platform/tween/Ease.h"

namespace game {

// The movement with which a popup's screen enters or leaves.
//
//     transitionIn = {.startPos = {0, -shellApi->viewportHeight}, .ease = Ease::BounceOut, .duration = 0.9};
//     transitionOut = transitionIn->duplicateSwitch(Ease::SineIn);
struct TransitionData {
    Point startPos = {}, endPos = {}; // In the popup's display layer.
    double startAlpha = 1, endAlpha = 1;
    double startScale = 1, endScale = 1;
    Ease ease = Ease::StrongOut;
    double duration = 1; // In seconds, after the popup's fixed delay.

    // Returns the reverse movement, with another ease if one is given.
    [[nodiscard]] TransitionData duplicateSwitch(Ease reverseEase = {}) const {
        return {endPos,  startPos, endAlpha, startAlpha, endScale, startScale, reverseEase ? reverseEase : ease,
                duration};
    }
};

} // namespace game

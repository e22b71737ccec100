/*
 * Holds a requested deformation as a state and an axis and derives the x and y scale factors from
 * them; a request stays active until stateComplete().
 */
#include "game/components/motion/StretchSquash.h"

#include "platform/base/trace.h"

namespace game {

StretchSquash::StretchSquash(double scalePercent, double duration, std::string_view axis, Anchor anchorEdge)
    : scalePercent(scalePercent), duration(duration), anchorEdge(anchorEdge) {
    setAxis(axis);
}

void StretchSquash::request(State state, std::string_view axis) {
    active_ = true;
    state_ = state;
    setAxis(axis);
}

void StretchSquash::setAxis(std::string_view axis) {
    if (axis == "x" || axis == "X") horizontal_ = true;
    else if (axis == "y" || axis == "Y") horizontal_ = false;
    else trace("Error :: StretchSquash :: valid axis values are x or y : {} is invalid.", axis);
}

Point StretchSquash::factors() const {
    if (state_ == ORIGINAL) return {1, 1};
    // With scalePercent 0.5 and inverseRate 1, a squash has a change of -0.5, which gives 0.5
    // along the axis and 1.5 across it; a stretch swaps the two.
    const double change = state_ == STRETCH ? 1 - scalePercent : scalePercent - 1;
    const double along = 1 + change, across = 1 - change * inverseRate;
    return horizontal_ ? Point{along, across} : Point{across, along};
}

void StretchSquash::stateComplete() {
    // Cleared before the dispatch, so that a request made by a listener keeps active_ set.
    morphing = active_ = false;
    complete.dispatchInTurns();
}

} // namespace game

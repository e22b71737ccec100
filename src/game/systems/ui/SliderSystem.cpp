/*
 * Ties a knob's place on its track to a ratio: while the knob is dragged its position sets the
 * ratio, and otherwise the ratio sets the position.
 */
#include "game/systems/ui/SliderSystem.h"

namespace game {

void SliderSystem::updateNode(SliderNode& node, double) {
    if (node.draggable->axis == Draggable::Both || !node.bounds->box) return;
    const bool horizontal = node.draggable->axis == Draggable::X;
    const Rectangle track = *node.bounds->box, knob = node.edge ? node.edge->rectangle : Rectangle{};
    // The knob's edge is relative to its position. A track from 0 to 200 and a knob from -10 to 10
    // give a range of 10 to 190.
    double low = horizontal ? track.left() - knob.left() : track.top() - knob.top();
    double high = horizontal ? track.right() - knob.right() : track.bottom() - knob.bottom();
    if (node.slider->inverse) std::swap(low, high);

    Watched& position = horizontal ? node.spatial->x : node.spatial->y;
    if (node.draggable->active) node.ratio->setFrom(position, low, high);
    else position = low + node.ratio->decimal() * (high - low);
}

} // namespace game

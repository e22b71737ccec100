#include "platform/display/LayerStack.h"

namespace platform {

namespace {

// Returns the transform of the parent that puts the child's origin on the nearest whole pixel.
Matrix snapped(const Matrix& parent, const DisplayObject& child) {
    const Matrix matrix = parent * child.matrix();
    return Matrix::moved(std::round(matrix.x) - matrix.x, std::round(matrix.y) - matrix.y) * parent;
}

} // namespace

void LayerStack::draw(DrawList& list, const Matrix& matrix, const ColorTransform& color) const {
    // During a zoom everything creeps by less than a pixel in a frame, and snapping would make it tremble.
    const bool zooms = std::exchange(drawnScale_, matrix.a) != matrix.a;
    const std::vector<Ref<DisplayObject>> layers = children();
    if (!scrolls || zooms || drawn() || std::ranges::any_of(layers, &DisplayObject::mask))
        return Container::draw(list, matrix, color);
    for (const Ref<DisplayObject>& layer : layers) layer->render(list, snapped(matrix, *layer), color);
}

} // namespace platform

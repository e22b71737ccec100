/*
 * Lays out the records of a scrollable grid. createSlots makes one slot per item and hands over to
 * reconfigSlots, which computes the cells, measures how far they overrun the frame and flags the
 * next update to start afresh. shiftSlots moves the rectangles themselves, so visibleSlots needs
 * no scroll offset when it compares them with the widened frame.
 */
#include "game/components/ui/GridControlScrollable.h"

#include "engine/util/GeomUtils.h"

namespace game {

void GridControlScrollable::createSlots(int count, const GridShape& shape) {
    slots.clear();
    for (int index = 0; index < count; ++index) slots.push_back(make<RectSlot>(index));
    reconfigSlots(shape);
}

void GridControlScrollable::reconfigSlots(const GridShape& shape) {
    rows_ = shape.rows.value_or(rows_);
    columns_ = shape.columns.value_or(columns_);
    slotRect = shape.slotRect.value_or(slotRect);

    const std::vector<Rectangle> cells = GeomUtils::getGridRectsCondensed(
        static_cast<int>(slots.size()), frameRect, slotRect, columns_, rows_, slotBuffer, isHorizontal);
    Bounds extent;
    for (size_t i = 0; i < std::min(cells.size(), slots.size()); ++i) {
        slots[i]->rect = cells[i];
        extent.add(Point{cells[i].left(), cells[i].top()});
        extent.add(Point{cells[i].right(), cells[i].bottom()});
    }
    // Cells that span 500 in a frame 300 wide give 200. If they all fit, the result is zero or
    // negative and canScroll() is false.
    totalLength = isHorizontal ? extent.box().width - frameRect.width : extent.box().height - frameRect.height;
    currentPercent = 0;
    refreshPositions = resetSlots = true;
}

// Slots that exist already keep their places until reconfigSlots runs.
void GridControlScrollable::setFrameRect(const Rectangle& frame) { frameRect = visibleFrame_ = frame; }

Rectangle GridControlScrollable::frameVisibleRect() const {
    // With a buffer of 20, a horizontal frame from 0 to 300 counts as -20 to 320.
    const double dx = isHorizontal ? frameBuffer_ : 0, dy = isHorizontal ? 0 : frameBuffer_;
    return {visibleFrame_.x - dx, visibleFrame_.y - dy, visibleFrame_.width + 2 * dx, visibleFrame_.height + 2 * dy};
}

std::vector<Ref<RectSlot>> GridControlScrollable::visibleSlots() const {
    const Rectangle frame = frameVisibleRect();
    std::vector<Ref<RectSlot>> visible;
    for (const Ref<RectSlot>& slot : slots)
        if (slot->rect.intersects(frame)) visible.push_back(slot);
    return visible;
}

void GridControlScrollable::shiftSlots(double distance) {
    for (const Ref<RectSlot>& slot : slots) (isHorizontal ? slot->rect.x : slot->rect.y) += distance;
}

} // namespace game

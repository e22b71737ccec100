#pragma once
#include "game/gameNamespace.h"
#include "platform/base/Signal.h"
#include "platform/base/geometry.h"
#include "platform/data/numbers.h"
#include "vessa/Component.h"

#include <optional>
#include <vector>

namespace game {

// Where one item of a grid lies. The entity that shows the item shares the record, and so sees the grid scroll.
struct RectSlot : Object {
    explicit RectSlot(int index = -1, const Rectangle& rect = {}) : index(index), rect(rect) {}
    int index;
    Rectangle rect;
};

// A change of a grid's layout. What is not given stays as it is.
struct GridShape {
    std::optional<int> rows = {}, columns = {};
    std::optional<Rectangle> slotRect = {};
};

// The layout of a scrollable grid: a slot for every item, of which only the visible ones get an entity. The scroll
// position is the Ratio on the same entity. See GridScrollableCreator.
class GridControlScrollable : public Component {
public:
    // These lay the slots out at scroll position 0. The next update activates all visible ones anew.
    void createSlots(int count, const GridShape& shape = {});
    void reconfigSlots(const GridShape& shape = {});

    Rectangle frameRect;                       // The area in which the slots are laid out.
    void setFrameRect(const Rectangle& frame); // Also makes it the area in which slots count as visible.
    int frameBuffer() const { return frameBuffer_; }
    void setFrameBuffer(int margin) { frameBuffer_ = std::abs(margin); } // Widens that area along the scroll axis.
    Rectangle frameVisibleRect() const;

    bool isHorizontal = true;
    int maxRows = 0, maxColumns = 0; // Limits for the two setters; 0 for none.
    int rows() const { return rows_; }
    int columns() const { return columns_; }
    void setRows(int rows) { rows_ = maxRows > 0 ? std::min(rows, maxRows) : rows; }
    void setColumns(int columns) { columns_ = maxColumns > 0 ? std::min(columns, maxColumns) : columns; }
    Rectangle slotRect;    // The size of one slot.
    double slotBuffer = 0; // The gap between slots.

    std::vector<Ref<RectSlot>> slots;
    bool rectIsVisible(const Rectangle& rect) const { return rect.intersects(frameVisibleRect()); }
    std::vector<Ref<RectSlot>> visibleSlots() const;
    void shiftSlots(double distance);

    double totalLength = 0; // How far the slots reach beyond the frame.
    bool canScroll() const { return totalLength > 0; }
    double currentPercent = notGiven; // The scroll position that the slots show, from 0 to 1.
    double delta = 0;                 // The last shift.
    bool lock = false;                // Stops the scrolling, but not a pending refresh.
    bool refreshPositions = false;    // The next update places the slots even without a scroll.
    bool resetSlots = false;          // The next update returns all slot entities to the pool.
    Signal<> didScroll;

private:
    Rectangle visibleFrame_;
    int frameBuffer_ = 0, rows_ = 0, columns_ = 0;
};

} // namespace game

namespace game::GridScrollableCreator {

constexpr char ACTIVE[] = "active", INACTIVE[] = "inactive"; // The kinds of the grid's EntityPool.

} // namespace game::GridScrollableCreator

/*
 * Places display objects by measuring a box in the parent's coordinates and moving the object by
 * the distance between that box and the wanted one, so it does not matter where the art's origin
 * lies. The scaling variants change the scale first and then align. For grids, a cell size and an
 * origin are worked out, and distribute passes each object with its cell to the grid's size
 * function. The other distribute functions only choose columns, rows and cell size before they
 * call it.
 */
#include "engine/util/DisplayAlignment.h"

#include "platform/display/Container.h"

#include <cmath>

namespace engine::DisplayAlignment {

namespace {

// Returns a side or the middle as a fraction of the length.
double across(Position position) { return position % 3 / 2.0; }
// The integer division has to come first: MID_X_MAX_Y is 7, 7 / 3 gives 2, and 2 / 2.0 gives 1,
// the bottom.
double down(Position position) { return position / 3 / 2.0; }

Rectangle boxOf(const DisplayObject& display, const Frame& frame) {
    if (!frame) return display.bounds(display.parent());
    Bounds corners;
    corners.add(Point{frame->left(), frame->top()});
    corners.add(Point{frame->right(), frame->bottom()});
    return display.matrix().apply(corners).box();
}

Rectangle sized(DisplayObject* display, const Rectangle& area, Position position, const Frame& frame,
                Point (*factors)(double across, double down)) {
    if (!display) return {};
    const Rectangle box = boxOf(*display, frame);
    const Point by = factors(area.width / box.width, area.height / box.height);
    // Multiplies the current scale, because the box was measured with that scale applied. For an
    // area of 200 by 100 and a box of 50 by 50 the ratios are 4 and 2, so alignFit doubles the
    // object and alignFill makes it four times as large. The box is out of date after this, so
    // align measures again.
    display->setScale(display->scaleX() * by.x, display->scaleY() * by.y);
    return align(display, area, position, frame);
}

} // namespace

Rectangle align(DisplayObject* display, const Rectangle& area, Position position, const Frame& frame) {
    if (!display) return {};
    const Rectangle box = boxOf(*display, frame);
    const Rectangle aligned{area.x + (area.width - box.width) * across(position),
                            area.y + (area.height - box.height) * down(position), box.width, box.height};
    // Moves by a difference, since the position belongs to the origin and not to the box. A box 50
    // wide at x = -25, centred in an area 200 wide at 0, belongs at 75, so the object moves by
    // 100.
    display->setPosition(display->position() + Point{aligned.x - box.x, aligned.y - box.y});
    return aligned;
}

Rectangle alignStretch(DisplayObject* display, const Rectangle& area, Position position, const Frame& frame) {
    return sized(display, area, position, frame, [](double x, double y) { return Point{x, y}; });
}

Rectangle alignFit(DisplayObject* display, const Rectangle& area, Position position, const Frame& frame) {
    return sized(display, area, position, frame, [](double x, double y) { return Point{1, 1} * std::min(x, y); });
}

Rectangle alignFill(DisplayObject* display, const Rectangle& area, Position position, const Frame& frame) {
    return sized(display, area, position, frame, [](double x, double y) { return Point{1, 1} * std::max(x, y); });
}

void alignEdge(DisplayObject* display, double coordinate, Edge edge) {
    if (!display) return;
    const Rectangle box = boxOf(*display, {});
    const double part = edge % 3 / 2.0;
    // Relies on the order of Edge, where the x values come first. The other axis keeps its
    // position.
    if (edge < MIN_Y) display->setX(display->x() + coordinate - (box.x + box.width * part));
    else display->setY(display->y() + coordinate - (box.y + box.height * part));
}

// --- Grids

double getCellDimension(double length, int count, double gap) { return (length - gap * (count - 1)) / count; }

Rectangle getCell(const Rectangle& area, const Grid& grid) {
    return {0, 0, getCellDimension(area.width, grid.columns, grid.gapX),
            getCellDimension(area.height, grid.rows, grid.gapY)};
}

namespace {

Point originOf(const Rectangle& area, const Rectangle& cell, const Grid& grid) {
    // When centred, only the gaps are halved.
    const double x = across(grid.gridPosition), y = down(grid.gridPosition);
    return {x == 0 ? area.x : area.right() - cell.width * grid.columns - (grid.columns - 1) * grid.gapX * x,
            y == 0 ? area.y : area.bottom() - cell.height * grid.rows - (grid.rows - 1) * grid.gapY * y};
}

Rectangle moved(Rectangle cell, Point origin, int column, int row, const Grid& grid) {
    cell.x = origin.x + column * (cell.width + grid.gapX);
    cell.y = origin.y + row * (cell.height + grid.gapY);
    return cell;
}

} // namespace

// Cells from getCell and their gaps fill the area exactly, so counting starts at its corner and
// gridPosition is not used.
Rectangle getCellAt(int column, int row, const Rectangle& area, const Grid& grid) {
    return moved(getCell(area, grid), {area.x, area.y}, column, row, grid);
}

std::vector<Rectangle> getCells(const Rectangle& area, const Grid& grid) {
    const Rectangle cell = getCell(area, grid);
    const Point origin = originOf(area, cell, grid);
    std::vector<Rectangle> cells;
    for (int row = 0; row < grid.rows; ++row)
        for (int column = 0; column < grid.columns; ++column) cells.push_back(moved(cell, origin, column, row, grid));
    return cells;
}

void distribute(const Displays& displays, const Rectangle& cell, const Rectangle& area, const Grid& grid) {
    const Point origin = originOf(area, cell, grid);
    const bool byRows = grid.order < DOWN_AND_RIGHT;
    const int inLine = byRows ? grid.columns : grid.rows;
    // A grid without columns or rows gives 0 here, which also keeps the loop from dividing by an
    // inLine of 0.
    const int count = std::min(static_cast<int>(displays.size()), grid.columns * grid.rows);
    for (int i = 0; i < count; ++i) {
        // In a grid of 3 columns and 2 rows, object 4 lands in column 1, row 1 when filling by
        // rows. By columns, inLine is 2 and the swap turns (0, 2) into column 2, row 0.
        int column = i % inLine, row = i / inLine;
        if (!byRows) std::swap(column, row);
        // The low bits of FillOrder trade meanings: 2 is leftwards by rows but upwards by columns,
        // and 1 is the reverse.
        if (grid.order & (byRows ? 2 : 1)) column = grid.columns - 1 - column; // Right to left.
        if (grid.order & (byRows ? 1 : 2)) row = grid.rows - 1 - row;          // Bottom to top.
        grid.size(displays[static_cast<size_t>(i)], moved(cell, origin, column, row, grid), grid.position, {});
    }
}

namespace {
// Rounds up: 7 objects in lines of 3 give (7 + 2) / 3 = 3 lines.
int linesFor(size_t count, int inLine) { return static_cast<int>((count + inLine - 1) / inLine); }
// std::clamp needs a count of at least 1, so callers must return early for an empty list.
int sensible(int lines, size_t count) { return std::clamp(lines, 1, static_cast<int>(count)); }
} // namespace

void distributeVertically(const Displays& displays, const Rectangle& area, Grid grid) {
    if (displays.empty()) return;
    grid.columns = sensible(grid.columns, displays.size());
    grid.rows = linesFor(displays.size(), grid.columns);
    const double width = getCellDimension(area.width, grid.columns, grid.gapX);
    // The height follows from the width and not from the number of rows, so a long list runs past
    // the bottom. In an area of 300 by 150, 3 columns without gaps make cells of 100 by 50, and 12
    // objects take up a height of 200.
    distribute(displays, {0, 0, width, area.height * width / area.width}, area, grid);
}

void distributeHorizontally(const Displays& displays, const Rectangle& area, Grid grid) {
    if (displays.empty()) return;
    grid.rows = sensible(grid.rows, displays.size());
    grid.columns = linesFor(displays.size(), grid.rows);
    const double height = getCellDimension(area.height, grid.rows, grid.gapY);
    distribute(displays, {0, 0, area.width * height / area.height, height}, area, grid);
}

void distributeScaled(const Displays& displays, const Rectangle& area, const Grid& grid) {
    distribute(displays, getCell(area, grid), area, grid);
}

void distributeScaledAuto(const Displays& displays, const Rectangle& area, Grid grid) {
    if (displays.empty()) return;
    const double side = std::sqrt(displays.size());
    grid.columns = static_cast<int>(std::ceil(side));
    // Rounding still leaves enough cells: 5 objects have a side of 2.24 and get 3 by 2, while 7
    // have 2.65 and get 3 by 3.
    grid.rows = static_cast<int>(std::floor(side + 0.5));
    distributeScaled(displays, area, grid);
}

} // namespace engine::DisplayAlignment

#pragma once
// Sizes displays to an area, aligns them in it, and lays them out in a grid:
//
//     DisplayAlignment::distributeVertically(pictures, area, {.columns = 3, .gapX = 10, .gapY = 80});

#include "engine/engineNamespace.h"
#include "platform/display/DisplayObject.h"

#include <optional>
#include <vector>

namespace engine::DisplayAlignment {

enum Edge { MIN_X, MID_X, MAX_X, MIN_Y, MID_Y, MAX_Y };
enum Position {
    MIN_X_MIN_Y,
    MID_X_MIN_Y,
    MAX_X_MIN_Y,
    MIN_X_MID_Y,
    MID_X_MID_Y,
    MAX_X_MID_Y,
    MIN_X_MAX_Y,
    MID_X_MAX_Y,
    MAX_X_MAX_Y
};

// These functions align an object's bounds, or a frame given in its own coordinates, within an area in its parent's
// coordinates. They return the resulting bounds in the parent's coordinates.
using Frame = std::optional<Rectangle>;
Rectangle align(DisplayObject*, const Rectangle& area, Position = MID_X_MID_Y, const Frame& = {}); // Keeps the size.
Rectangle alignStretch(DisplayObject*, const Rectangle& area, Position = MID_X_MID_Y, const Frame& = {});
// Scales to fit inside the area.
Rectangle alignFit(DisplayObject*, const Rectangle& area, Position = MID_X_MID_Y, const Frame& = {});
// Scales to cover the area.
Rectangle alignFill(DisplayObject*, const Rectangle& area, Position = MID_X_MID_Y, const Frame& = {});
void alignEdge(DisplayObject*, double coordinate, Edge);

enum FillOrder {
    RIGHT_AND_DOWN, // Row by row: each row left to right, the rows top to bottom.
    RIGHT_AND_UP,
    LEFT_AND_DOWN,
    LEFT_AND_UP,
    DOWN_AND_RIGHT, // Column by column.
    DOWN_AND_LEFT,
    UP_AND_RIGHT,
    UP_AND_LEFT
};

struct Grid {
    int columns = 1, rows = 1;
    double gapX = 0, gapY = 0;
    Position position = MID_X_MID_Y; // The alignment of each object in its cell.
    decltype(&alignFit) size = alignFit;
    FillOrder order = RIGHT_AND_DOWN;
    Position gridPosition = MIN_X_MIN_Y; // The alignment of the whole grid in the area.
};
double getCellDimension(double length, int count, double gap = 0);
Rectangle getCell(const Rectangle& area, const Grid&); // Returns a cell's size, at (0, 0).
Rectangle getCellAt(int column, int row, const Rectangle& area, const Grid&);
std::vector<Rectangle> getCells(const Rectangle& area, const Grid&); // Returns the cells row by row.

using Displays = std::vector<Ref<DisplayObject>>; // Objects beyond the last cell are not moved.
void distribute(const Displays&, const Rectangle& cell, const Rectangle& area, const Grid&);
// Uses cells with the area's aspect ratio and adds rows (vertically) or columns (horizontally) as needed.
void distributeVertically(const Displays&, const Rectangle& area, Grid);
void distributeHorizontally(const Displays&, const Rectangle& area, Grid);
// Uses cells that fill the area. The automatic form picks a nearly square grid.
void distributeScaled(const Displays&, const Rectangle& area, const Grid&);
void distributeScaledAuto(const Displays&, const Rectangle& area, Grid);

} // namespace engine::DisplayAlignment

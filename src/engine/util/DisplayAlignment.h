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

// What counts of a display is its box, or a frame in its own space. The area is in its parent's. All give the box as it
// is then, in the parent's space.
using Frame = std::optional<Rectangle>;
Rectangle align(DisplayObject*, const Rectangle& area, Position = MID_X_MID_Y, const Frame& = {}); // as large as it is
Rectangle alignStretch(DisplayObject*, const Rectangle& area, Position = MID_X_MID_Y, const Frame& = {});
Rectangle alignFit(DisplayObject*, const Rectangle& area, Position = MID_X_MID_Y, const Frame& = {});  // all of it
Rectangle alignFill(DisplayObject*, const Rectangle& area, Position = MID_X_MID_Y, const Frame& = {}); // all covered
void alignEdge(DisplayObject*, double coordinate, Edge);

enum FillOrder {
    RIGHT_AND_DOWN, // row by row: each to the right, the rows downward
    RIGHT_AND_UP,
    LEFT_AND_DOWN,
    LEFT_AND_UP,
    DOWN_AND_RIGHT, // column by column
    DOWN_AND_LEFT,
    UP_AND_RIGHT,
    UP_AND_LEFT
};

struct Grid {
    int columns = 1, rows = 1;
    double gapX = 0, gapY = 0;
    Position position = MID_X_MID_Y; // of each display in its cell
    decltype(&alignFit) size = alignFit;
    FillOrder order = RIGHT_AND_DOWN;
    Position gridPosition = MIN_X_MIN_Y; // of all cells in the area
};
double getCellDimension(double length, int count, double gap = 0);
Rectangle getCell(const Rectangle& area, const Grid&); // its size, at (0, 0)
Rectangle getCellAt(int column, int row, const Rectangle& area, const Grid&);
std::vector<Rectangle> getCells(const Rectangle& area, const Grid&); // row by row

using Displays = std::vector<Ref<DisplayObject>>; // those for which there is no cell stay where they are
void distribute(const Displays&, const Rectangle& cell, const Rectangle& area, const Grid&);
// Cells with the proportions of the area, as many rows as it takes. The other one: as many columns.
void distributeVertically(const Displays&, const Rectangle& area, Grid);
void distributeHorizontally(const Displays&, const Rectangle& area, Grid);
// Cells that fill the area; the second finds a number of columns and rows that are nearly equal.
void distributeScaled(const Displays&, const Rectangle& area, const Grid&);
void distributeScaledAuto(const Displays&, const Rectangle& area, Grid);

} // namespace engine::DisplayAlignment

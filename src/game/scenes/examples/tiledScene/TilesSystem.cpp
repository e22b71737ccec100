/*
 * Turns a grid of cells into bitmaps. TilesAsset cuts the art into pieces once, and TilesSystem
 * draws the whole grid when the refresh flag is set. Each filled cell gets a centre, plus edges
 * and corners where the building ends, and these lie outside the cell.
 */
#include "game/scenes/examples/tiledScene/TilesSystem.h"

#include "platform/base/random.h"
#include "platform/display/Bitmap.h"
#include "platform/display/snapshot.h"

#include <cmath>

namespace game::examples {

void TilesData::randomizeBuilding() {
    for (size_t column = 0; column < tileData2D[0].size(); ++column) {
        // The gap runs from 0 to 3, and rounding makes 0 and 3 half as likely as 1 and 2. With
        // four rows, a gap of 1 fills rows 2 and 3, and a gap of 3 empties all the rows below the
        // top one.
        const auto gap = static_cast<size_t>(std::lround(randomUnit() * 3));
        for (size_t row = 1; row < tileData2D.size(); ++row) tileData2D[row][column] = row > gap;
    }
    refresh = true;
}

TilesAsset::TilesAsset(const Container& tileSet, int pieceWidth, int pieceHeight) {
    for (const Ref<DisplayObject>& art : tileSet.children()) {
        Layer& layer = tileAssetGrid.emplace_back();
        for (int row = 0; row < 3; ++row)
            for (int column = 0; column < 3; ++column) {
                layer[row][column] = make<Surface>(pieceWidth, pieceHeight, true, 0);
                // Shifts the art so that the wanted part lands on the surface's origin. For row 1,
                // column 2 and pieces of 100, it moves by -200 and -100.
                drawInto(*layer[row][column], *art,
                         Matrix::moved(art->x() - column * pieceWidth, art->y() - row * pieceHeight));
            }
    }
}

void TilesSystem::updateNode(TilesNode& node, double) {
    // The exchange takes the request back as it reads it, so a grid is drawn once per request and
    // not in each update.
    if (!std::exchange(node.tilesData->refresh, false) || node.tilesAsset->tileAssetGrid.empty()) return;
    const auto& grid = node.tilesData->tileData2D;
    for (int row = 0; row < std::ssize(grid); ++row)
        for (int column = 0; column < std::ssize(grid[row]); ++column)
            if (grid[row][column]) drawCell(node, column, row);
}

// Column 2 of the initial top row has an empty cell to its left and a filled one to its right. It
// gets its centre, left edge, upper edge and upper left corner.
void TilesSystem::drawCell(TilesNode& node, int column, int row) {
    const auto& grid = node.tilesData->tileData2D;
    const auto bordersX = [&](int side) {
        const int next = column + side;
        return side == 0 || next < 0 || next == std::ssize(grid[row]) || !grid[row][next];
    };
    // Only the last row has a lower edge: the building has no underside.
    const auto bordersY = [&](int side) {
        return side == 0 || (side > 0 ? row + 1 == std::ssize(grid) : row == 0 || !grid[row - 1][column]);
    };
    constexpr std::pair<int, int> sides[] = {{0, 0},   {0, 1},  {0, -1}, {-1, 0}, {1, 0},
                                             {-1, -1}, {-1, 1}, {1, -1}, {1, 1}};
    for (const auto& [x, y] : sides)
        if (bordersX(x) && bordersY(y)) drawPiece(node, column, row, x, y);
}

void TilesSystem::drawPiece(TilesNode& node, int column, int row, int sideX, int sideY) {
    // A piece lies one cell away in the direction of its side: the upper left corner of cell (2,
    // 0) goes to (100, -100).
    const Point position{(column + sideX) * node.tilesData->cellWidth, (row + sideY) * node.tilesData->cellHeight};
    const auto place = [&](const TilesAsset::Layer& layer) {
        node.display->object<Container>()->add(make<Bitmap>(layer[sideY + 1][sideX + 1]))->setPosition(position);
    };
    place(node.tilesAsset->tileAssetGrid.front());
    for (const TilesAsset::Layer& layer : node.tilesAsset->tileAssetGrid)
        if (randomUnit() > 0.5) place(layer);
}

} // namespace game::examples

#pragma once
#include "engine/components/Display.h"
#include "game/gameNamespace.h"
#include "platform/display/Container.h"
#include "platform/paint/Surface.h"
#include "vessa/ListIteratingSystem.h"

#include <array>

namespace game::examples {

// A grid of filled and empty cells.
class TilesData : public Component {
public:
    double cellWidth = 100, cellHeight = 100;
    bool refresh = true; // Asks the system to draw the grid. Whoever sets it clears the surface first.
    std::vector<std::vector<int>> tileData2D{
        {0, 0, 1, 1, 1, 0, 0, 0}, {0, 0, 1, 1, 1, 1, 1, 0}, {1, 1, 1, 1, 1, 1, 1, 0}, {1, 1, 1, 1, 1, 1, 1, 1}};

    void randomizeBuilding(); // Gives the columns new heights. The top row stays as it is.
};

// A tile set. Each child of its art is a layer, which is cut into four corners, four edges and a centre.
class TilesAsset : public Component {
public:
    TilesAsset(const Container& tileSet, int pieceWidth, int pieceHeight);

    using Layer = std::array<std::array<Ref<Surface>, 3>, 3>; // Indexed by row, then column.
    std::vector<Layer> tileAssetGrid;                         // The base layer, then those with details.
};

struct TilesNode : Node {
    Slot<TilesAsset> tilesAsset;
    Slot<TilesData> tilesData;
    Slot<Display> display;
};

// Draws a grid into the entity's art. The pieces share their pixels.
class TilesSystem : public ListIteratingSystem<TilesNode> {
public:
    TilesSystem() : ListIteratingSystem(SystemPriorities::render) {}

private:
    void updateNode(TilesNode& node, double time) override;
    static void drawCell(TilesNode& node, int column, int row);
    // Places the piece for one side of a cell, or with (0, 0) its centre, and some details over it.
    static void drawPiece(TilesNode& node, int column, int row, int sideX, int sideY);
};

} // namespace game::examples

#pragma once
// Vector art made into pixels, and put exactly where the art stood. `scale` is how many pixels one unit of the art
// gets; the bitmap is shown at its inverse.

#include "engine/data/display/Conversion.h"
#include "engine/data/display/SharedBitmap.h"
#include "platform/display/Container.h"

namespace engine {
class BitmapWrapper;
}
namespace engine::BitmapUtils {

struct Options {
    double scale = 1;
    std::optional<Rectangle> bounds = {}; // else the display's own
    bool transparent = true;
    Color fill = 0; // with alpha
};

Ref<SharedBitmapData> createBitmapData(const DisplayObject&, const Options& = {}); // in its own coordinates
Ref<SharedBitmap> createBitmap(const DisplayObject&, const Options& = {});         // in its parent's
Ref<Container> createBitmapSprite(const DisplayObject&, const Options& = {}, Ref<Surface> data = nullptr);

// Tiles without a visible pixel are left out.
Ref<Container> createBitmapSpriteTiled(const DisplayObject&, Tiles, const Options& = {});

std::vector<Color> getColorFrequencies(const Surface&, bool withAlpha = true); // the most frequent first
bool equalBitmapData(const Surface* a, const Surface* b, bool withAlpha = true);

// Replaces the vector leaves of a tree, in place. Those of a clip with several frames stay, since they may change.
void convertContainer(Container*, double scale = 1, std::vector<Ref<BitmapWrapper>>* collected = nullptr);

} // namespace engine::BitmapUtils

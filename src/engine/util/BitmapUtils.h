#pragma once
// Rasterises vector art and positions the result exactly where the art was. `scale` is the number of pixels per unit of
// the art; the bitmap is displayed at the inverse scale.

#include "engine/data/display/Conversion.h"
#include "engine/data/display/SharedBitmap.h"
#include "platform/display/Container.h"

namespace engine {
class BitmapWrapper;
}
namespace engine::BitmapUtils {

struct Options {
    double scale = 1;
    std::optional<Rectangle> bounds = {}; // Defaults to the object's own bounds.
    bool transparent = true;
    Color fill = 0; // The background, as ARGB.
};

// Grows an area until its edges lie on whole pixels of a bitmap with that scale.
[[nodiscard]] Rectangle onWholePixels(const Rectangle&, double scale);

// Draws in the object's own coordinates.
[[nodiscard]] Ref<SharedBitmapData> createBitmapData(const DisplayObject&, const Options& = {});
[[nodiscard]] Ref<SharedBitmap> createBitmap(const DisplayObject&,
                                             const Options& = {}); // Draws in its parent's coordinates.
[[nodiscard]] Ref<Container> createBitmapSprite(const DisplayObject&, const Options& = {}, Ref<Surface> data = nullptr);

// Tiles without a visible pixel are left out. The others meet on whole pixels, so that no seam shows and they can be
// copied to the screen unfiltered.
[[nodiscard]] Ref<Container> createBitmapSpriteTiled(const DisplayObject&, Tiles, const Options& = {});

// Returns the colours, most frequent first.
std::vector<Color> getColorFrequencies(const Surface&, bool withAlpha = true);
bool equalBitmapData(const Surface* a, const Surface* b, bool withAlpha = true);

// Replaces the vector leaves of a tree with bitmaps. Clips with several frames are skipped, since their content
// changes.
void convertContainer(Container*, double scale = 1, std::vector<Ref<BitmapWrapper>>* collected = nullptr);

} // namespace engine::BitmapUtils

#pragma once
#include "engine/engineNamespace.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Container.h"

#include <vector>

namespace engine {

// The result of rasterising a display object.
class BitmapWrapper : public Object {
public:
    Ref<DisplayObject> source;
    Ref<Surface> data;                  // The pixels, if they are one surface.
    std::vector<Ref<Surface>> tileData; // The pixels, if they are tiled.
    Ref<Bitmap> bitmap;
    Ref<Container> sprite; // Holds the bitmap or the tiles.
    double depth = 1;      // A child index, for the creator's own use.

    void destroy(bool dispose = true);
    // Swaps the bitmap in for the source if `show` is true, and back otherwise.
    void sourceVisible(bool show = true);
    Ref<BitmapWrapper> duplicate(bool shareData = true, bool keepSource = false) const;
};

} // namespace engine

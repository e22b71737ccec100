#pragma once
#include "engine/engineNamespace.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Container.h"

#include <vector>

namespace engine {

// What became of a display object that was made into a bitmap.
class BitmapWrapper : public Object {
public:
    Ref<DisplayObject> source;
    Ref<Surface> data;                  // its own pixels
    std::vector<Ref<Surface>> tileData; // or those of its tiles
    Ref<Bitmap> bitmap;
    Ref<Container> sprite; // holds the bitmap or the tiles
    double depth = 1;      // a child index that its maker may remember

    void destroy(bool dispose = true);
    void sourceVisible(bool show = true); // puts the bitmap in the source's place, or the source in the bitmap's
    Ref<BitmapWrapper> duplicate(bool shareData = true, bool keepSource = false) const;
};

} // namespace engine

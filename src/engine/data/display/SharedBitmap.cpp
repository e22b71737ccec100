/*
 * Keeps the claims on a surface in step with the bitmaps showing it, through a setter that counts
 * every change.
 */
#include "engine/data/display/SharedBitmap.h"

namespace engine {

// The base starts with no surface, so that setSurface() sees a change and claims the pixels.
SharedBitmap::SharedBitmap(Ref<Surface> pixels, bool smooth) : Bitmap(nullptr, smooth) {
    setSurface(std::move(pixels));
}

SharedBitmap::~SharedBitmap() { count(surface(), -1); }

void SharedBitmap::setSurface(Ref<Surface> pixels) {
    if (pixels == surface()) return;
    count(pixels, 1);
    count(surface(), -1);
    Bitmap::setSurface(std::move(pixels));
}

void SharedBitmap::destroy() { setSurface(nullptr); }

void SharedBitmap::count(Surface* pixels, int change) {
    if (!pixels) return;
    if (auto* shared = dynamic_cast<SharedBitmapData*>(pixels)) shared->bitmaps_ += change;
    if (change > 0) pixels->claim();
    else pixels->dispose();
}

} // namespace engine

/*
 * Manages the lifetime of a rasterised display object: freeing its pixels, swapping it with its
 * source on screen, and duplicating it. A duplicate shares the original's surface or clones it,
 * and its `data` stays null when shared, so destroying it leaves the original's `data` alone.
 */
#include "engine/data/display/BitmapWrapper.h"

#include "engine/data/display/SharedBitmap.h"
#include "engine/util/DisplayUtils.h"

namespace engine {

void BitmapWrapper::destroy(bool dispose) {
    if (dispose) {
        if (data) data->dispose();
        data = nullptr;
        if (bitmap) bitmap->destroy();
    }
    // The bitmaps showing the tiles go first, while `sprite` can still reach them; the surfaces in
    // `tileData` follow.
    if (sprite && !tileData.empty())
        for (auto& tile : sprite->children())
            if (auto* shown = dynamic_cast<Bitmap*>(tile.get())) shown->destroy();
    for (auto& tile : std::exchange(tileData, {})) tile->dispose();
    sprite = nullptr;
    source = nullptr;
    bitmap = nullptr;
}

// Does nothing unless both `source` and `bitmap` are set, so a duplicate made without `keepSource`
// cannot swap.
void BitmapWrapper::sourceVisible(bool show) {
    if (!source || !bitmap) return;
    if (show) DisplayUtils::swap(bitmap, source);
    else DisplayUtils::swap(source, bitmap);
}

Ref<BitmapWrapper> BitmapWrapper::duplicate(bool shareData, bool keepSource) const {
    auto copy = make<BitmapWrapper>();
    if (bitmap) {
        Ref<Surface> pixels = bitmap->surface();
        if (!shareData && pixels) copy->data = pixels = pixels->clone();
        copy->bitmap = make<SharedBitmap>(pixels, bitmap->smooth());
        copy->bitmap->setPosition(bitmap->position());
        copy->bitmap->setWidth(bitmap->width());
        copy->bitmap->setHeight(bitmap->height());
    }
    // Tiles are not copied, so the new sprite holds at most the duplicated bitmap.
    if (sprite) {
        copy->sprite = make<Container>();
        copy->sprite->copyTransform(*sprite);
        copy->sprite->setName(sprite->name());
        copy->sprite->setPointerEnabled(sprite->pointerEnabled());
        copy->sprite->setPointerChildren(sprite->pointerChildren());
        if (copy->bitmap) copy->sprite->add(copy->bitmap);
    }
    if (keepSource) copy->source = source;
    return copy;
}

} // namespace engine

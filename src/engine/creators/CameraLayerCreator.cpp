/*
 * Builds the entity for a scene layer and, if asked, replaces its vector art with a bitmap. create
 * sets up position, offset and zoom first, since drawOnce reads the resulting scale to choose the
 * bitmap's resolution. drawOnce then rasterises the art as one sprite or as tiles, and closeEdges
 * treats the outermost pixels. The Display ends up showing the bitmap's sprite while keeping its
 * wrapper.
 */
#include "engine/creators/CameraLayerCreator.h"

#include "engine/components/CameraLayer.h"
#include "engine/components/Display.h"
#include "engine/components/Id.h"
#include "engine/data/display/BitmapWrapper.h"
#include "engine/util/BitmapUtils.h"
#include "engine/util/DisplayUtils.h"
#include "engine/util/PerformanceUtils.h"
#include "engine/util/PlatformUtils.h"
#include "platform/base/Error.h"

namespace engine::CameraLayerCreator {

namespace {

// Art that ends at the camera's limits covers its outermost pixels only in part, and what is dark behind them would
// show as a line along the screen's edge. They take the colour of their neighbours.
void closeEdges(const Container& layer) {
    const Rectangle whole = layer.localBounds().box();
    const auto close = [](uint32_t& outer, uint32_t inner) {
        // Only a fully opaque neighbour is copied, so art with a soft or transparent edge keeps
        // it.
        if (inner >> 24 == 0xFF) outer = inner;
    };
    for (int i = 0; i < layer.numChildren(); ++i) {
        const Ref<Bitmap> tile = layer.childAt<Bitmap>(i);
        const Rectangle area = tile->boundsThrough(tile->matrix()).box();
        // Half a bitmap pixel in the layer's units, for example 0.25 at a tile scale of 0.5. A
        // side closer than this to the layer's own side counts as lying on it; sides between tiles
        // stay untouched.
        const double half = tile->scaleX() / 2;
        const bool atLeft = area.left() - whole.left() < half, atRight = whole.right() - area.right() < half;
        const bool atTop = area.top() - whole.top() < half, atBottom = whole.bottom() - area.bottom() < half;
        tile->surface()->paint([=](Pixels& pixels) {
            // A single row or column has no neighbour to copy from.
            if (pixels.width < 2 || pixels.height < 2) return;
            const int right = pixels.width - 1, bottom = pixels.height - 1;
            for (int y = 0; y <= bottom; ++y) {
                uint32_t* row = pixels.row(y);
                if (atLeft) close(row[0], row[1]);
                if (atRight) close(row[right], row[right - 1]);
            }
            // Runs after the side columns are closed, so with opaque art a corner where two edges
            // meet takes the colour of the pixel diagonally inside.
            for (int x = 0; x <= right; ++x) {
                if (atTop) close(pixels.row(0)[x], pixels.row(1)[x]);
                if (atBottom) close(pixels.row(bottom)[x], pixels.row(bottom - 1)[x]);
            }
        });
    }
}

Ref<BitmapWrapper> drawOnce(DisplayObject* art, double layerScale, const Options& options) {
    const double quality = PerformanceUtils::qualityLevel < PerformanceUtils::QUALITY_LOW ? 0.5 : 1;
    // With camera scale 2, bitmap scale 1, quality 0.5 and layer scale 1.25, the result is 1.25.
    const double scale = options.cameraScale * options.bitmapScale * quality * layerScale;
    // Art fitted to the viewport is taken by its own bounds. Otherwise the area starts at the
    // camera's origin times the parallax rate: -400 at rate 0.5 gives -200.
    const Rectangle area = options.matchViewportSize
                               ? art->localBounds().box()
                               : Rectangle{options.bounds.x * options.rate, options.bounds.y * options.rate,
                                           options.size.x, options.size.y};
    const Conversion how{.scale = scale, .bounds = BitmapUtils::onWholePixels(area, scale)};
    const bool tiled = options.allowLayerGrid && PlatformUtils::onTouchDevice();
    auto wrapper =
        tiled ? DisplayUtils::convertToTiledBitmap(art, {options.tileSize, options.tileSize, options.overlap}, how)
              : DisplayUtils::convertToBitmapSprite(art, how);
    closeEdges(*wrapper->sprite);
    wrapper->sprite->setPointerChildren(false);
    return wrapper;
}

} // namespace

Ref<Entity> create(DisplayObject* art, const std::string& id, const Options& options) {
    auto entity = make<Entity>();
    auto* spatial = entity->add<Spatial>(0., 0.);
    auto* offset = entity->add<SpatialOffset>(options.offset.x, options.offset.y);
    offset->baseX = options.offset.x;
    offset->baseY = options.offset.y;
    entity->add<Id>(id);

    // Layers that repeat, fit the viewport or have no extent are given a zero size below.
    const bool scales = options.autoScale && !options.matchViewportSize && !options.wrapX && !options.wrapY &&
                        art->width() > 0 && art->height() > 0;
    if (options.matchViewportSize) {
        art->setWidth(options.viewport.x);
        art->setHeight(options.viewport.y);
    }
    auto* layer = entity->add<CameraLayer>(options.rate, scales ? options.size : Point{});
    spatial->setScale(1);
    if (options.viewport.x > 0 && options.viewport.y > 0)
        layer->adjustForZoom(*spatial, *offset, options.cameraScale, options.viewport);

    if (options.matchViewportSize) { // The render system writes the Spatial's scale over the art's.
        spatial->scaleX = art->scaleX();
        spatial->scaleY = art->scaleY();
    }
    auto* display = entity->add<Display>(art);
    // Empty art stays as it is and skips the size check, too.
    if (options.bitmap && !art->localBounds().empty()) {
        if (options.size.x == 0 || options.size.y == 0)
            throw Error("CameraLayerCreator :: create() :: Layer <" + id + "> has a width/height = 0. It's empty!");
        display->bitmapWrapper = drawOnce(art, spatial->scale(), options);
        display->displayObject = display->bitmapWrapper->sprite;
    }
    if (options.wrapX || options.wrapY) entity->add<SpatialWrap>(options.wrapX, options.wrapY);
    return entity;
}

} // namespace engine::CameraLayerCreator

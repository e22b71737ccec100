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

Ref<BitmapWrapper> drawOnce(DisplayObject* art, double layerScale, const Options& options) {
    const double quality = PerformanceUtils::qualityLevel < PerformanceUtils::QUALITY_LOW ? 0.5 : 1;
    const double scale = options.cameraScale * options.bitmapScale * quality * layerScale;
    const Rectangle area = options.matchViewportSize
                               ? art->localBounds().box()
                               : Rectangle{options.bounds.x * options.rate, options.bounds.y * options.rate,
                                           options.size.x, options.size.y};
    const Conversion how{.scale = scale, .bounds = BitmapUtils::onWholePixels(area, scale)};
    const bool tiled = options.allowLayerGrid && PlatformUtils::onTouchDevice();
    auto wrapper =
        tiled ? DisplayUtils::convertToTiledBitmap(art, {options.tileSize, options.tileSize, options.overlap}, how)
              : DisplayUtils::convertToBitmapSprite(art, how);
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

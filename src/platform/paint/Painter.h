#pragma once
#include "platform/paint/DrawList.h"
#include "platform/paint/Pixels.h"
#include "platform/paint/Quality.h"

#include <memory>

namespace platform {

class RetainedFrame;

// The software renderer. It caches rasterised vector art by art, scale and tint, so a typical frame only composites
// images.
class Painter {
public:
    Painter();
    ~Painter();
    Painter(const Painter&) = delete;

    void paint(const DrawList&, Pixels& onto, Quality = Quality::High);
    int64_t paint(const DrawList&, RetainedFrame& frame, Quality); // Returns the number of pixels that were repainted.
    void clearCache();                                             // Empties the raster cache.
    size_t cacheBytes() const;

private:
    std::unique_ptr<class RasterCache> cache_;
};

// Renders without a cache, so the result does not depend on earlier frames. For snapshots, the hit bitmap and tests.
void paintOnce(const DrawList&, Pixels& onto, Quality = Quality::High);

} // namespace platform

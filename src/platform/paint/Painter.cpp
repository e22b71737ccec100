/*
 * Brackets each cached paint with the cache's beginPaint and endPaint, so that its cleanup runs
 * after the composition has drawn; paintOnce passes no cache and needs neither.
 */
#include "platform/paint/Painter.h"

#include "platform/paint/Composition.h"
#include "platform/paint/RasterCache.h"
#include "platform/paint/RetainedFrame.h"

namespace platform {

Painter::Painter() : cache_(std::make_unique<RasterCache>()) {}
// Defined here because deleting the cache needs its complete type, which the header only declares.
Painter::~Painter() = default;

void Painter::paint(const DrawList& list, Pixels& onto, Quality quality) {
    cache_->beginPaint();
    // The composition is a temporary, so any images it holds are released before endPaint looks at
    // use counts.
    Composition(list, onto.box(), quality, cache_.get()).paint(onto);
    cache_->endPaint();
}

int64_t Painter::paint(const DrawList& list, RetainedFrame& frame, Quality quality) {
    cache_->beginPaint();
    const int64_t area = Composition(list, frame.pixels().box(), quality, cache_.get()).paint(frame);
    cache_->endPaint();
    return area;
}

void Painter::clearCache() { cache_->clear(); }
size_t Painter::cacheBytes() const { return cache_->bytes(); }

void paintOnce(const DrawList& list, Pixels& onto, Quality quality) {
    Composition(list, onto.box(), quality, nullptr).paint(onto);
}

} // namespace platform

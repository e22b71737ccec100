#include "platform/paint/Painter.h"

#include "platform/paint/Composition.h"
#include "platform/paint/RasterCache.h"

namespace platform {

Painter::Painter() : cache_(std::make_unique<RasterCache>()) {}
Painter::~Painter() = default;

void Painter::paint(const DrawList& list, Pixels& onto, Quality quality) {
    cache_->beginPaint();
    Composition(list, onto.box(), quality, cache_.get()).paint(onto);
    cache_->endPaint();
}

void Painter::clearCache() { cache_->clear(); }
size_t Painter::cacheBytes() const { return cache_->bytes(); }

void paintOnce(const DrawList& list, Pixels& onto, Quality quality) {
    Composition(list, onto.box(), quality, nullptr).paint(onto);
}

} // namespace platform

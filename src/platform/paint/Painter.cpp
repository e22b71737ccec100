#include "platform/paint/Painter.h"

#include "platform/paint/Composition.h"
#include "platform/paint/Gallery.h"

namespace platform {

Painter::Painter() : cache_(std::make_unique<Gallery>()) {}
Painter::~Painter() = default;

void Painter::paint(const DrawList& list, Pixels& onto, Quality quality) {
    cache_->beginPaint();
    Composition(list, onto.box(), quality, cache_.get()).paint(onto);
    cache_->endPaint();
}

void Painter::forget() { cache_->clear(); }
size_t Painter::keptBytes() const { return cache_->bytes(); }

void paintOnce(const DrawList& list, Pixels& onto, Quality quality) {
    Composition(list, onto.box(), quality, nullptr).paint(onto);
}

} // namespace platform

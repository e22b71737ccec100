#include "platform/paint/Painter.h"

#include "platform/paint/Composition.h"
#include "platform/paint/Gallery.h"

namespace platform {

Painter::Painter() : gallery_(std::make_unique<Gallery>()) {}
Painter::~Painter() = default;

void Painter::paint(const DrawList& list, Pixels& onto, Quality quality) {
    gallery_->beginPaint();
    Composition(list, onto.box(), quality, gallery_.get()).paint(onto);
    gallery_->endPaint();
}

void Painter::forget() { gallery_->clear(); }
size_t Painter::keptBytes() const { return gallery_->bytes(); }

void paintOnce(const DrawList& list, Pixels& onto, Quality quality) {
    Composition(list, onto.box(), quality, nullptr).paint(onto);
}

} // namespace platform

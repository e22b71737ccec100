/*
 * Shows a surface's pixels as one picture command in the draw list and takes its size from the
 * surface. The setters call changed() when a value really differs, which marks this object and its
 * ancestors. Pixel edits bypass the setters, so draw() finds them by comparing the surface's
 * revision with the one it saw last.
 */
#include "platform/display/Bitmap.h"

#include "platform/paint/DrawList.h"

namespace platform {

Bitmap::Bitmap(Ref<Surface> surface, bool smooth) : surface_(std::move(surface)), smooth_(smooth) {}

void Bitmap::setSurface(Ref<Surface> surface) {
    if (surface == surface_) return;
    surface_ = std::move(surface);
    changed();
}

void Bitmap::destroy() {
    // The local reference keeps the surface alive while setSurface() lets go of it, so dispose()
    // runs after this object has stopped showing it.
    const Ref<Surface> pixels = surface_;
    setSurface(nullptr);
    if (pixels) pixels->dispose();
}

void Bitmap::setSmooth(bool smooth) {
    if (smooth == smooth_) return;
    smooth_ = smooth;
    changed();
}

Bounds Bitmap::measure(bool) const {
    if (!surface_) return {};
    Bounds box;
    box.add(Point{0, 0});
    box.add(Point{double(surface_->width()), double(surface_->height())});
    return box;
}

bool Bitmap::containsLocal(Point) const { return surface_; } // Transparent pixels count too.

void Bitmap::draw(DrawList& list, const Matrix& matrix, const ColorTransform& color) const {
    if (!surface_ || surface_->disposed()) return;
    if (drawnRevision_ != surface_->revision()) {
        drawnRevision_ = surface_->revision();
        const_cast<Bitmap*>(this)->changed();
    }
    list.commands.push_back({.kind = DrawList::Kind::Picture,
                             .smooth = smooth_,
                             .matrix = matrix,
                             .color = color,
                             .picture = surface_->pixels(),
                             .pictureRevision = surface_->revision()});
}

} // namespace platform

/*
 * Rasterises a display object at a few fixed scales for the sprite batch, and builds the stock
 * images. `setSource` measures the source and empties the mipmaps; `mipmap` picks a level and
 * paints it the first time it is needed. The factories wrap a drawing or a picture in a display
 * object, which the image then keeps alive.
 */
#include "platform/particles/ParticleImage.h"

#include "platform/display/Bitmap.h"
#include "platform/display/Container.h"
#include "platform/display/Shape.h"
#include "platform/display/snapshot.h"

#include <numbers>

namespace platform {

void ParticleImage::setSource(DisplayObject* source) {
    const Bounds bounds = source ? source->localBounds() : Bounds{};
    // The farthest corner of the bounds from the origin: 3 to the left and 2 up or down give about
    // 3.6. A circle of this radius holds the image at any rotation.
    const double radius = std::hypot(std::max(-bounds.left, bounds.right), std::max(-bounds.top, bounds.bottom));
    // Empty, huge or non-finite bounds leave the image without a source.
    const bool drawable = !bounds.empty() && radius < 1e4;
    source_ = drawable ? source : nullptr;
    radius_ = drawable ? radius : 0;
    mipmaps_ = {};
}

// The pointer leads into this object's own array, and `setSource` empties the entry behind it.
const ParticleImage::Mipmap* ParticleImage::mipmap(double scale) const {
    if (!source_) return nullptr;
    constexpr double maxRadius = 1024; // In pixels. Larger images are magnified instead.
    int level = minLevel;
    double levelScale = 1. / (1 << -minLevel);
    // Doubles the scale until it suffices, allowing 10% of magnification: a request for 1.05 stays
    // at scale 1, while 1.2 goes on to 2. An image of radius 300 stops at 2, since 4 would make
    // its radius 1200 pixels.
    while (level < maxLevel && levelScale * 1.1 < scale && 2 * levelScale * radius_ <= maxRadius)
        ++level, levelScale *= 2;

    Mipmap& mipmap = mipmaps_[size_t(level - minLevel)];
    if (!mipmap.pixels) {
        const Matrix scaled = Matrix::scaled(levelScale, levelScale);
        // The margin gives the transparent border that `SpriteBatch` relies on when it leaves out
        // the outermost half pixel.
        const PixelBox box = pixelsAround(scaled.apply(source_->localBounds()), 1);
        // Moves the box's corner to pixel (0, 0).
        const Matrix toPixels = Matrix::moved(-box.left, -box.top) * scaled;
        const Ref<Surface> surface = make<Surface>(box.width(), box.height(), true, 0);
        drawInto(*surface, *source_, toPixels);
        mipmap = {surface->pixels(), toPixels.inverted()};
    }
    return &mipmap;
}

Ref<DisplayObject> ParticleImage::createBitmap() const {
    // Two pixels per unit keep the bitmap sharp when it is shown enlarged up to twice, unless the
    // size limit forces a smaller mipmap.
    const Mipmap* sharp = mipmap(2);
    if (!sharp) return make<Bitmap>();
    const Ref<Bitmap> bitmap = make<Bitmap>(make<Surface>(sharp->pixels));
    // Undoes the mipmap's scale and offset, so that the source's origin stays at the bitmap's
    // parent's origin.
    bitmap->setMatrix(sharp->toSource);
    return bitmap;
}

namespace particles {

namespace {

Ref<ParticleImage> imageOf(const Drawing& drawing) { return make<ParticleImage>(make<Shape>(drawing.art()).get()); }

Ref<ParticleImage> fadingCircle(double radius, Color color, double solidFraction) {
    // Stops run from 0 at the centre to 255 at the edge. A solid fraction of 0.2 keeps full
    // opacity up to 51 and then fades to nothing.
    const Fill fill =
        radialGradient({-radius, -radius, 2 * radius, 2 * radius}, {{color, 1, 255 * solidFraction}, {color, 0, 255}});
    return imageOf(Drawing().beginFill(fill).circle(0, 0, radius));
}

} // namespace

Ref<ParticleImage> dot(double radius, Color color) { return imageOf(Drawing().beginFill(color).circle(0, 0, radius)); }
Ref<ParticleImage> radialDot(double radius, Color color) { return fadingCircle(radius, color, 0.2); }
Ref<ParticleImage> blob(double radius, Color color) { return fadingCircle(radius, color, 0.65); }

Ref<ParticleImage> droplet(double radius, Color color) {
    const double r = radius;
    Drawing drawing;
    // Starts at the tip of the tail, three radii behind the origin, and goes around the head over
    // the top.
    drawing.beginFill(color).moveTo(-3 * r, 0).curveTo(-r, -r, 0, -r);
    drawing.curveTo(r, -r, r, 0).curveTo(r, r, 0, r).curveTo(-r, r, -3 * r, 0);
    return imageOf(drawing);
}

Ref<ParticleImage> line(double length, Color color) {
    return imageOf(Drawing().beginFill(color).rectangle(-length / 2, -0.75, length, 1.5));
}

Ref<ParticleImage> star(double radius, Color color) {
    Drawing drawing;
    drawing.beginFill(color).moveTo(0, -radius);
    // Corners are 36 degrees apart, starting from the top. Odd ones are the notches, at 0.45 of
    // the radius, and the tenth closes the outline.
    for (int corner = 1; corner <= 10; ++corner) {
        const double angle = corner * std::numbers::pi / 5, reach = corner % 2 ? radius * 0.45 : radius;
        drawing.lineTo(reach * std::sin(angle), -reach * std::cos(angle));
    }
    return imageOf(drawing);
}

Ref<ParticleImage> confetti(double size, Color color) {
    return imageOf(Drawing().beginFill(color).rectangle(-size / 2, -size / 3, size, size * 2 / 3));
}

Ref<ParticleImage> picture(std::shared_ptr<Pixels> pixels) {
    const Ref<Container> centered = make<Container>();
    // Without pixels the container stays childless.
    if (pixels)
        centered->add(make<Bitmap>(make<Surface>(pixels)))->setPosition({-pixels->width / 2., -pixels->height / 2.});
    return make<ParticleImage>(centered.get());
}

} // namespace particles

} // namespace platform

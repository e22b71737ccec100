/*
 * Turns display objects into bitmaps that take the place of the art. The create functions settle
 * on bounds, have draw() render that area at the requested scale, and use place() to put the
 * result back at the bounds' origin, shrunk by the same scale. Bounds and scale must therefore be
 * the same in both steps, or the picture shifts or changes size. The remaining functions compare
 * or count pixels and convert whole display trees.
 */
#include "engine/util/BitmapUtils.h"

#include "engine/data/display/BitmapWrapper.h"
#include "engine/util/DisplayUtils.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Clip.h"
#include "platform/display/snapshot.h"

#include <algorithm>
#include <cmath>
#include <unordered_map>

namespace engine::BitmapUtils {

namespace {

// `base` transforms the object's own coordinates into those of the bounds.
Ref<SharedBitmapData> draw(const DisplayObject& display, const Matrix& base, const Rectangle& bounds,
                           const Options& options) {
    // Without this allowance, a length that comes out as 30.0000000001 pixels would be rounded up
    // to 31 and add an empty edge.
    constexpr double rounding = 1e-6; // Of a length that was a whole number of pixels.
    // The clamp turns negative lengths into 0 and keeps huge ones within the range of int.
    auto pixels = [&](double length) { return int(std::clamp(std::ceil(length * options.scale - rounding), 0., 1e9)); };
    auto data = make<SharedBitmapData>(pixels(bounds.width), pixels(bounds.height), options.transparent, options.fill);
    // Applied from right to left: into the coordinates of the bounds, then their corner to the
    // origin, then up to pixels.
    drawInto(*data, display, Matrix::scaled(options.scale, options.scale) * Matrix::moved(-bounds.x, -bounds.y) * base);
    return data;
}

// At scale 2, an area 50 units wide has 100 pixels, and displaying them at 1 / 2 makes it 50 units
// wide again.
Ref<SharedBitmap> place(Ref<Surface> data, const Rectangle& bounds, double scale) {
    auto bitmap = make<SharedBitmap>(std::move(data), true);
    bitmap->setPosition({bounds.x, bounds.y});
    bitmap->setScale(1 / scale);
    return bitmap;
}

Rectangle localBounds(const DisplayObject& display, const Options& options) {
    return options.bounds.value_or(display.localBounds().box());
}

} // namespace

Rectangle onWholePixels(const Rectangle& area, double scale) {
    constexpr double rounding = 1e-6;
    // At scale 2, a left edge at 10.3 is pixel 20.6 and moves out to 20, which is 10 units. The
    // allowance keeps an edge at pixel 20.9999999999 on 21 instead of dropping it to 20.
    const auto before = [scale](double edge) { return std::floor(edge * scale + rounding) / scale; };
    const auto after = [scale](double edge) { return std::ceil(edge * scale - rounding) / scale; };
    return Rectangle::ofEdges(before(area.left()), before(area.top()), after(area.right()), after(area.bottom()));
}

Ref<SharedBitmapData> createBitmapData(const DisplayObject& display, const Options& options) {
    return draw(display, {}, localBounds(display, options), options);
}

Ref<SharedBitmap> createBitmap(const DisplayObject& display, const Options& options) {
    // On whole pixels, the bitmap is copied to the screen unfiltered.
    const Rectangle own = onWholePixels(display.boundsThrough(display.matrix()).box(), options.scale);
    // Bounds from the caller are in the parent's coordinates here and are used as given, without
    // being moved to whole pixels.
    const Rectangle bounds = options.bounds.value_or(own);
    return place(draw(display, display.matrix(), bounds, options), bounds, options.scale);
}

Ref<Container> createBitmapSprite(const DisplayObject& display, const Options& options, Ref<Surface> data) {
    const Rectangle bounds = localBounds(display, options);
    // Data passed in is not drawn again, so it has to have been made with the same bounds and
    // scale. This lets several sprites share one drawing.
    if (!data) data = draw(display, {}, bounds, options);
    auto holder = make<Container>();
    // The bitmap is drawn in the object's own coordinates, so the holder needs the object's
    // transform to put it where the art was.
    holder->copyTransform(display);
    holder->setPointerEnabled(false);
    holder->add(place(data, bounds, options.scale));
    return holder;
}

// Unlike in createBitmapSprite, the holder does not take over the object's transform, so the tiles
// stay in the object's own coordinates.
Ref<Container> createBitmapSpriteTiled(const DisplayObject& display, Tiles tiles, const Options& options) {
    auto holder = make<Container>();
    holder->setPointerEnabled(false);
    const Rectangle all = onWholePixels(localBounds(display, options), options.scale);
    // The sizes are unsigned, so an overlap larger than a tile would wrap around to a huge step,
    // and an equal one would give a step of zero.
    if (tiles.width <= tiles.overlap || tiles.height <= tiles.overlap) return holder;
    // Rounds down to whole pixels, but to no less than one, so that the loops advance. At scale
    // 0.75, 101 units are 75.75 pixels, which become 75 pixels or 100 units.
    const auto length = [&](unsigned units) { return std::max(1., std::floor(units * options.scale)) / options.scale; };
    const double across = length(tiles.width - tiles.overlap), down = length(tiles.height - tiles.overlap),
                 width = length(tiles.width), height = length(tiles.height);
    for (double y = all.top(); y < all.bottom(); y += down)
        for (double x = all.left(); x < all.right(); x += across) {
            // The last column and row are cut off at the edge of the whole area.
            const Rectangle tile = Rectangle{x, y, width, height}.intersection(all);
            Ref<SharedBitmapData> data = draw(display, {}, tile, options);
            if (data->anythingVisible()) holder->add(place(data, tile, options.scale));
            else data->dispose();
        }
    return holder;
}

std::vector<Color> getColorFrequencies(const Surface& data, bool withAlpha) {
    std::unordered_map<Color, int> counts;
    for (int y = 0; y < data.height(); ++y)
        for (int x = 0; x < data.width(); ++x) ++counts[withAlpha ? data.pixel32(x, y) : data.pixel(x, y)];
    std::vector<Color> colors;
    for (auto& [color, count] : counts) colors.push_back(color);
    // Negated counts put the most frequent first. Ties go by colour value, so the order does not
    // depend on the hash map.
    std::sort(colors.begin(), colors.end(),
              [&](Color a, Color b) { return std::pair(-counts[a], a) < std::pair(-counts[b], b); });
    return colors;
}

bool equalBitmapData(const Surface* a, const Surface* b, bool withAlpha) {
    // Two null surfaces are equal; a null and a real one are not.
    if (!a || !b) return a == b;
    return a->equals(*b, withAlpha);
}

void convertContainer(Container* container, double scale, std::vector<Ref<BitmapWrapper>>* collected) {
    if (!container) return;
    auto* clip = dynamic_cast<Clip*>(container);
    // Applies to direct leaves only: containers inside a clip with several frames are still
    // visited.
    const bool convertible = !clip || clip->totalFrames() == 1;
    if (clip) clip->gotoAndStop(1);
    // Counting down keeps the indices still to come valid while the current child is being
    // replaced.
    for (int i = container->numChildren() - 1; i >= 0; --i) {
        Ref<DisplayObject> child = container->childAt(i);
        if (auto* inside = dynamic_cast<Container*>(child.get())) convertContainer(inside, scale, collected);
        else if (convertible && !child->isMask() && !dynamic_cast<Bitmap*>(child.get())) {
            auto wrapper = DisplayUtils::convertToBitmap(child, {.scale = scale});
            if (collected) collected->push_back(wrapper);
        }
    }
    // The clip plays from its first frame afterwards, even if it was stopped before the call.
    if (clip) clip->gotoAndPlay(1);
}

} // namespace engine::BitmapUtils

#include "platform/paint/rasterize.h"

#include "platform/paint/Filler.h"
#include "platform/paint/bands.h"

namespace platform {

PixelBox boxOf(const Art& art, const Matrix& m, double unit) {
    const double fixed = art.fixedWidth / 2 * std::max({unit, std::hypot(m.a, m.b), std::hypot(m.c, m.d)});
    return pixelsAround(m.apply(art.bounds), 1 + fixed); // the thinnest line has a pixel
}

void rasterize(const Art& art, const Matrix& toPixels, const ArtLook& look, Pixels& onto) {
    if (onto.data.empty() || !toPixels.invertible()) return;
    const Outlines outlines(art, toPixels, look.unit, look.silhouette);
    std::vector<Brush> brushes;
    if (look.silhouette) brushes.emplace_back(Fill{}, toPixels, ColorTransform{});
    else
        for (const Outline& outline : outlines.all) {
            const Figure& figure = art.figures[outline.figure];
            brushes.emplace_back(figure.isStroke ? figure.stroke.fill : figure.fill, toPixels, look.color);
        }

    inBands(onto.width, onto.height, [&](int top, int bottom) {
        Filler filler(onto, top, bottom, look.quality);
        for (size_t i = 0; i < outlines.all.size(); ++i)
            filler.fill(outlines, outlines.all[i], brushes[look.silhouette ? 0 : i]);
        filler.finish();
    });
}

} // namespace platform

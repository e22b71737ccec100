#include "platform/paint/rasterize.h"

#include "platform/base/workers.h"
#include "platform/paint/filler.h"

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

    const int rows = std::clamp(40'000 / onto.width, 8, 256); // a band fits the processor's cache
    inParallel((onto.height + rows - 1) / rows, [&](int band) {
        Filler filler(onto, band * rows, std::min(onto.height, (band + 1) * rows), look.quality);
        for (size_t i = 0; i < outlines.all.size(); ++i)
            filler.fill(outlines, outlines.all[i], brushes[look.silhouette ? 0 : i]);
        filler.finish();
    });
}

} // namespace platform

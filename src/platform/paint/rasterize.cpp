/*
 * Draws vector art in two stages. The outlines and their brushes are prepared once for the whole
 * target; then each horizontal band gets its own rasterizer, fills the outlines in order and
 * resolves.
 */
#include "platform/paint/rasterize.h"

#include "platform/paint/ScanlineRasterizer.h"
#include "platform/paint/bands.h"

namespace platform {

PixelBox boxOf(const Art& art, const Matrix& m, double unit) {
    // Half the width is scaled by the largest of `unit` and the lengths the matrix gives the two
    // axes. A width of 4 under a threefold scale adds 4 / 2 × 3 = 6 pixels.
    const double fixed = art.fixedWidth / 2 * std::max({unit, std::hypot(m.a, m.b), std::hypot(m.c, m.d)});
    return pixelsAround(m.apply(art.bounds), 1 + fixed); // A hairline is one pixel wide.
}

void rasterize(const Art& art, const Matrix& toPixels, const RasterOptions& options, Pixels& onto) {
    if (onto.data.empty() || !toPixels.invertible()) return;
    const Outlines outlines(art, toPixels,
                            {.unit = options.unit,
                             .onlyFills = options.silhouette,
                             .visible = Bounds{0, 0, double(onto.width), double(onto.height)}});
    std::vector<Brush> brushes;
    brushes.reserve(outlines.all.size());
    // One plain brush serves all outlines of a silhouette.
    if (options.silhouette) brushes.emplace_back(Fill{}, toPixels, ColorTransform{});
    else
        for (const Outline& outline : outlines.all) {
            // One brush per outline in the same order, because the fill below finds the brush by
            // the outline's index.
            const Figure& figure = art.figures[outline.figure];
            brushes.emplace_back(figure.isStroke ? figure.stroke.fill : figure.fill, toPixels, options.color);
        }

    inBands(onto.width, onto.height, [&](int top, int bottom) {
        ScanlineRasterizer rasterizer(onto, top, bottom, options.quality);
        for (size_t i = 0; i < outlines.all.size(); ++i)
            rasterizer.fill(outlines, outlines.all[i], brushes[options.silhouette ? 0 : i]);
        rasterizer.resolve();
    });
}

} // namespace platform

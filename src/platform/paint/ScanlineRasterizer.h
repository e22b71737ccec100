#pragma once
// A scanline rasteriser with up to 16 coverage samples per pixel. All fills share the samples, so adjacent shapes leave
// no seam.

#include "platform/paint/BitRows.h"
#include "platform/paint/Brush.h"
#include "platform/paint/Outline.h"
#include "platform/paint/Quality.h"

namespace platform {

// The sample positions within a pixel, an n-rooks pattern: each sample has a row and a column of its own.
struct SampleGrid {
    int count, shift;               // The count is 1 << shift.
    std::array<double, 16> offsetX; // The x offset of each sample row, from 0 to 1.
    static const SampleGrid& of(Quality);
};

// Rasterises outlines into the rows from `top` to `bottom` of an image.
class ScanlineRasterizer {
public:
    ScanlineRasterizer(Pixels& onto, int top, int bottom, Quality);
    void fill(const Outlines&, const Outline&, const Brush&);
    // Resolves the multisampled pixels. The image is not valid until this has been called.
    void resolve();

private:
    using Coverage = uint16_t; // One bit per sample of a pixel.
    struct Crossing {
        int column, winding;
    };

    int sampleRowBelow(double y) const;
    bool intersectsBand(const Edge&) const;
    template <class Visitor> void eachCrossing(const Edge&, Visitor) const;
    void toggle(int row, int column);
    void toggleNonZero(const Edge* first, const Edge* last, const Bounds&);
    static void sortByColumn(Crossing* first, Crossing* last);
    void paintSpan(const Brush&, int y, int from, int to, Coverage);
    void coverOpaquely(uint32_t color, int y, int from, int to);
    void coverFully(const uint32_t* colors, int y, int from, int to);
    void blendSamples(int x, int y, uint32_t color, Coverage);
    uint32_t* samplesOf(int x, int y);
    uint32_t* samplesAt(uint32_t index) { return scratch_.samples.data() + (size_t(index) << grid_.shift); }

    // Scratch buffers, reused by the next rasteriser on the same thread.
    struct Scratch {
        // For each pixel, the samples whose coverage flips there. All entries are 0 between two fills.
        std::vector<Coverage> toggles;
        BitRows toggled, multisampled; // The rows count from the top of the band.
        // A pixel whose samples differ holds an index into `samples`, tagged by an alpha of 0: no premultiplied pixel
        // has colour without alpha.
        std::vector<uint32_t> samples, freeList;
        std::vector<uint32_t> colors; // The shaded colours of one span.
        std::vector<int> starts;
        std::vector<Crossing> crossings;
    };
    static Scratch& threadScratch();

    Pixels& onto_;
    const int top_, bottom_;
    const SampleGrid& grid_;
    const Coverage fullCoverage_;
    const size_t stride_;      // The row stride of the toggles.
    int left_ = 0, right_ = 0; // The columns that the current outline spans.
    uint32_t nextIndex_ = 1;   // Index 0 would read as a transparent pixel.
    Scratch& scratch_;
};

} // namespace platform

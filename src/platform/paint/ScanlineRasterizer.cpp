/*
 * Fills outlines with antialiasing in a horizontal band of the target. `fill` marks where each
 * sample row enters or leaves the shape, then sweeps each pixel row and paints spans of equal
 * coverage. Fully covered plain pixels are blended in place, whereas a partly covered pixel is
 * swapped for an index into a store of samples, so that later shapes blend with each sample.
 * `resolve` must therefore run after the last `fill`, to turn those indices back into colours.
 */
#include "platform/paint/ScanlineRasterizer.h"

#include "platform/paint/PixelBlock.h"
#include "platform/paint/blend.h"
#include "platform/paint/pixelMath.h"

#include <bit>
#include <cassert>
#include <utility>

namespace platform {

namespace {

// The position in the list is the sample row and the value its column, so each row has one sample.
// The count must be a power of two, since rows are split by shift and mask. Column 1 of 4 gives an
// offset of 0.375.
constexpr SampleGrid gridOf(std::initializer_list<int> columns) {
    SampleGrid grid{int(columns.size()), std::countr_zero(columns.size()), {}};
    int row = 0;
    for (int column : columns) grid.offsetX[row++] = (column + 0.5) / grid.count;
    return grid;
}
// `SampleGrid::of` indexes this by the value of `Quality`, so the order must match the
// enumeration.
constexpr SampleGrid grids[] = {gridOf({0}), gridOf({1, 3, 0, 2}), gridOf({2, 5, 0, 3, 6, 1, 4, 7}),
                                gridOf({1, 6, 11, 0, 5, 10, 15, 4, 9, 14, 3, 8, 13, 2, 7, 12})};

int roundedUp(double notNegative) {
    const int whole = int(notNegative);
    return whole + (notNegative > whole);
}

// A plain pixel without alpha must be exactly 0, which leaves the other values with zero alpha
// free to hold indices. A target that already contains such a value would have it taken for an
// index. Index 0 cannot be used, and larger ones must stay below the alpha byte.
constexpr bool isMultisampled(uint32_t pixel) { return pixel != 0 && alphaOf(pixel) == 0; }
constexpr size_t maxSampleIndex = 0xFFFFFF;

using FourSamples = PixelBlock<4>; // A pixel that is only partly covered has 4, 8 or 16 samples.

// The samples are read in fours, which suits the one-sample grid too: there, any coverage is full
// coverage, so no pixel ever becomes multisampled.
uint32_t meanOf(const uint32_t* samples, const SampleGrid& grid) {
    FourSamples::Channels sums{};
    for (int i = 0; i < grid.count; i += FourSamples::size) sums = sums + FourSamples::load(samples + i).channels();
    const auto mean = [&](FourSamples::HalfLanes twoChannels) { // 16 samples of 255 fit in each 16-bit half.
        const auto parts = FourSamples::Lanes(twoChannels);
        // Half the count is added to both 16-bit halves to round. With 4 samples, a sum of 510
        // gives 512 >> 2 = 128. The mask removes bits that the shift moved from the upper half
        // into the lower.
        return (parts[0] + parts[1] + parts[2] + parts[3] + uint32_t(grid.count / 2) * 0x10001) >> grid.shift &
               0xFF00FF;
    };
    return mean(sums.blueRed) | mean(sums.greenAlpha) << 8;
}

} // namespace

const SampleGrid& SampleGrid::of(Quality quality) { return grids[static_cast<int>(quality)]; }

ScanlineRasterizer::ScanlineRasterizer(Pixels& onto, int top, int bottom, Quality quality)
    : onto_(onto),
      top_(top),
      bottom_(bottom),
      grid_(SampleGrid::of(quality)),
      fullCoverage_(Coverage((1u << grid_.count) - 1)),
      stride_(size_t(onto.width) + 1),
      scratch_(threadScratch()) {
    assert(0 <= top && top <= bottom && bottom <= onto.height);
    // This only grows and does not clear: `fill` sets every toggle it uses back to 0, and the next
    // one relies on that. The stride has one extra column for spans that end at the right border.
    scratch_.toggles.resize(std::max(scratch_.toggles.size(), stride_ * size_t(bottom - top)));
    scratch_.toggled.reset(onto.width + 1, bottom - top);
    scratch_.multisampled.reset(onto.width, bottom - top);
    scratch_.freeList.clear();
    scratch_.colors.resize(size_t(onto.width));
}

// Rasterizers on one thread are handed the same memory, so their use must not overlap. Unusually
// large buffers are dropped here rather than kept for the life of the thread.
ScanlineRasterizer::Scratch& ScanlineRasterizer::threadScratch() {
    constexpr size_t maxRetained = 1 << 20;
    static thread_local Scratch scratch;
    if (scratch.samples.capacity() > maxRetained || scratch.toggles.capacity() > maxRetained) scratch = {};
    return scratch;
}

// Returns the first sample row below y, counted from the top of the band.
int ScanlineRasterizer::sampleRowBelow(double y) const {
    const int count = grid_.count;
    // Sample row r lies at (r + 0.5) / count. With 4 samples, y = 1 gives 3.5 and so row 4. A row
    // exactly at y counts as below it, so edges that meet there do not both cross it.
    return roundedUp(std::clamp((y - top_) * count - 0.5, 0.0, double((bottom_ - top_) * count)));
}

// Insertion sort: a row has few crossings and they are nearly in order.
void ScanlineRasterizer::sortByColumn(Crossing* first, Crossing* last) {
    for (Crossing* next = first; next < last; ++next) {
        const Crossing one = *next;
        Crossing* slot = next;
        for (; slot > first && slot[-1].column > one.column; --slot) *slot = slot[-1];
        *slot = one;
    }
}

bool ScanlineRasterizer::intersectsBand(const Edge& edge) const { return edge.bottom > top_ && edge.top < bottom_; }

template <class Visitor> void ScanlineRasterizer::eachCrossing(const Edge& edge, Visitor visit) const {
    if (!intersectsBand(edge)) return;
    const int last = sampleRowBelow(edge.bottom);
    const double step = 1.0 / grid_.count, left = left_, right = right_;
    for (int row = sampleRowBelow(edge.top); row < last; ++row) {
        // Subtracting the sample's offset makes rounding up find the first pixel whose sample is
        // not left of the edge. An edge at 3.5 with an offset of 0.375 gives 3.125 and so pixel 4,
        // as the sample of pixel 3 is at 3.375.
        const double x = edge.at(top_ + (row + 0.5) * step) - grid_.offsetX[size_t(row & (grid_.count - 1))];
        // Crossings outside the box are moved to its border rather than dropped, since each one
        // still changes what is inside. This also keeps the value non-negative for `roundedUp`.
        visit(row, roundedUp(x > left ? std::min(x, right) : left));
    }
}

void ScanlineRasterizer::toggle(int row, int column) {
    const int y = row >> grid_.shift;
    // Exclusive or lets two crossings of one sample row in the same pixel cancel out.
    scratch_.toggles[size_t(y) * stride_ + size_t(column)] ^= Coverage(1 << (row & (grid_.count - 1)));
    scratch_.toggled.mark(column, y);
}

VECTORIZED void ScanlineRasterizer::fill(const Outlines& outlines, const Outline& outline, const Brush& brush) {
    const int top = int(std::clamp(std::floor(outline.box.top), double(top_), double(bottom_)));
    const int bottom = int(std::clamp(std::ceil(outline.box.bottom), double(top_), double(bottom_)));
    // `eachCrossing` clamps to these two fields, so they must be set before any edge is visited.
    left_ = int(std::clamp(std::floor(outline.box.left), 0.0, double(onto_.width)));
    right_ = int(std::clamp(std::ceil(outline.box.right), 0.0, double(onto_.width)));
    if (top >= bottom || left_ >= right_ || (brush.isSolid() && brush.color() == 0)) return;

    const Edge* const first = outlines.edges.data() + outline.first;
    const Edge* const last = outlines.edges.data() + outline.last;
    if (outline.nonZero) toggleNonZero(first, last, outline.box);
    else
        for (const Edge* edge = first; edge != last; ++edge)
            eachCrossing(*edge, [this](int row, int column) { toggle(row, column); });

    for (int y = top; y < bottom; ++y) {
        Coverage* const toggles = scratch_.toggles.data() + size_t(y - top_) * stride_;
        Coverage inside = 0;
        int from = left_;
        // `inside` holds one bit per sample row. Toggles of 0011 at column 2, 1100 at 3 and 1111
        // at 6 paint pixel 2 with half coverage and pixels 3 to 5 in full. The range includes
        // `right_`, where spans may end.
        scratch_.toggled.take(y - top_, left_, right_ + 1, [&](int x) {
            if (!toggles[x]) return;
            if (inside) paintSpan(brush, y, from, x, inside);
            // Clearing the toggle while reading it leaves the buffer ready for the next outline.
            inside ^= std::exchange(toggles[x], 0);
            from = x;
        });
    }
}

// Under the non-zero rule, only crossings that take the winding number to or from 0 toggle coverage.
void ScanlineRasterizer::toggleNonZero(const Edge* first, const Edge* last, const Bounds& box) {
    // The box must enclose all the edges, because their rows index `starts` relative to its top.
    const int top = sampleRowBelow(box.top), rows = sampleRowBelow(box.bottom) - top;
    scratch_.starts.assign(size_t(rows) + 1, 0);
    for (const Edge* edge = first; edge != last; ++edge) {
        if (!intersectsBand(*edge)) continue;
        // Adding 1 where an edge begins and subtracting 1 where it ends lets a running sum count
        // the crossings of each row. Edges over rows 0 to 2 and row 0 give 2, -1, 0, -1, so the
        // counts are 2, 1, 1, 0 and the starts 0, 2, 3, 4.
        ++scratch_.starts[size_t(sampleRowBelow(edge->top) - top)];
        --scratch_.starts[size_t(sampleRowBelow(edge->bottom) - top)];
    }
    int crossings = 0, open = 0;
    for (int& start : scratch_.starts) {
        open += start;
        start = crossings;
        crossings += open;
    }
    scratch_.crossings.resize(size_t(crossings));
    for (const Edge* edge = first; edge != last; ++edge)
        eachCrossing(*edge, [&](int row, int column) {
            // This fills exactly the counted slots, since `eachCrossing` visits the same range of
            // rows as was counted above.
            scratch_.crossings[size_t(scratch_.starts[size_t(row - top)]++)] = {column, edge->winding};
        });

    Crossing* crossing = scratch_.crossings.data();
    for (int row = 0; row < rows; ++row) {
        Crossing* const end =
            scratch_.crossings.data() + scratch_.starts[size_t(row)]; // Filling moved `start` to the end.
        sortByColumn(crossing, end);
        for (int winding = 0; crossing != end; ++crossing) {
            const int before = std::exchange(winding, winding + crossing->winding);
            // Windings of 1, 1, -1, -1 at columns 2, 4, 6 and 8 toggle only at 2 and 8, so the
            // overlap stays filled.
            if (before == 0 || winding == 0) toggle(top + row, crossing->column);
        }
    }
}

void ScanlineRasterizer::paintSpan(const Brush& brush, int y, int from, int to, Coverage coverage) {
    const bool full = coverage == fullCoverage_;
    uint32_t* const colors = scratch_.colors.data();
    if (brush.isSolid()) {
        // An opaque colour hides whatever is below, so neither the colour buffer nor blending is
        // needed.
        if (full && alphaOf(brush.color()) == 255) return coverOpaquely(brush.color(), y, from, to);
        fillRow(colors + from, to - from, brush.color());
    } else brush.row(from, y, to - from, colors + from);

    if (full) coverFully(colors, y, from, to);
    else
        for (int x = from; x < to; ++x) blendSamples(x, y, colors[x], coverage);
}

void ScanlineRasterizer::coverOpaquely(uint32_t color, int y, int from, int to) {
    uint32_t* const row = onto_.row(y);
    // The indices must be collected before the row is overwritten, or their samples could not be
    // reused.
    scratch_.multisampled.take(y - top_, from, to, [&](int x) { scratch_.freeList.push_back(row[x]); });
    fillRow(row + from, to - from, color);
}

// Blends whole runs of plain pixels, and the multisampled pixels between them one by one.
void ScanlineRasterizer::coverFully(const uint32_t* colors, int y, int from, int to) {
    // For a span from 10 to 20 with a multisampled pixel at 13, this blends 10 to 12, skips 13,
    // and finally blends 14 to 19.
    const auto blendUpTo = [&, row = onto_.row(y), blend = blendRow(Blend::Normal)](int x) {
        if (x > from) blend(colors + from, row + from, x - from, 255);
        from = x + 1;
    };
    scratch_.multisampled.each(y - top_, from, to, [&](int x) {
        blendUpTo(x);
        blendSamples(x, y, colors[x], fullCoverage_);
    });
    blendUpTo(to);
}

void ScanlineRasterizer::blendSamples(int x, int y, uint32_t color, Coverage coverage) {
    uint32_t* const samples = samplesOf(x, y);
    if (!samples) { // Out of indices: approximate coverage by alpha.
        uint32_t& pixel = onto_.row(y)[x];
        // The pixel is still a plain colour here, as `samplesOf` fails only for one without
        // samples. Covering 8 of 16 samples fades the colour by 127 / 255.
        pixel = over(faded(color, uint32_t(std::popcount(coverage) * 255 / grid_.count)), pixel);
        return;
    }
    const FourSamples top = FourSamples::all(color);
    for (int i = 0; i < grid_.count; i += FourSamples::size) {
        const FourSamples below = FourSamples::load(samples + i);
        const FourSamples blended = alphaOf(color) == 255 ? top : top.over(below);
        // Each lane tests its own bit of the coverage, so 0101 changes samples 0 and 2 and leaves
        // the other two as they were.
        const auto covered = (FourSamples::Lanes{1, 2, 4, 8} & uint32_t(coverage >> i)) != 0;
        FourSamples{covered ? blended.lanes : below.lanes}.store(samples + i);
    }
}

// The returned pointer lasts only until the next call, which may enlarge the store and move it.
uint32_t* ScanlineRasterizer::samplesOf(int x, int y) {
    uint32_t& pixel = onto_.row(y)[x];
    if (isMultisampled(pixel)) return samplesAt(pixel);
    uint32_t index;
    if (scratch_.freeList.empty()) {
        if (nextIndex_ > maxSampleIndex) return nullptr;
        index = nextIndex_++;
        const size_t needed = size_t(nextIndex_) << grid_.shift;
        // Doubling keeps reallocation rare. It has to happen before `samplesAt` takes an address.
        if (scratch_.samples.size() < needed) scratch_.samples.resize(2 * needed);
    } else {
        index = scratch_.freeList.back();
        scratch_.freeList.pop_back();
    }
    uint32_t* const samples = samplesAt(index);
    // All samples start as the old colour, so those that the shape misses keep it. This also
    // overwrites what a reused slot held before.
    for (int i = 0; i < grid_.count; i += FourSamples::size) FourSamples::all(pixel).store(samples + i);
    pixel = index;
    scratch_.multisampled.mark(x, y - top_);
    return samples;
}

void ScanlineRasterizer::resolve() {
    for (int y = top_; y < bottom_; ++y) {
        uint32_t* const row = onto_.row(y);
        // Only marked pixels are visited, so the cost of averaging follows the number of edge
        // pixels rather than the area.
        scratch_.multisampled.take(y - top_, 0, onto_.width, [&](int x) { row[x] = meanOf(samplesAt(row[x]), grid_); });
    }
}

} // namespace platform

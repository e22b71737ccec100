#include "platform/paint/ScanlineRasterizer.h"

#include "platform/paint/pixelMath.h"

#include <bit>
#include <cassert>
#include <cstring>
#include <utility>

namespace platform {

namespace {

constexpr SampleGrid gridOf(std::initializer_list<int> columns) {
    SampleGrid grid{int(columns.size()), std::countr_zero(columns.size()), {}};
    int row = 0;
    for (int column : columns) grid.offsetX[row++] = (column + 0.5) / grid.count;
    return grid;
}
constexpr SampleGrid grids[] = {gridOf({0}), gridOf({1, 3, 0, 2}), gridOf({2, 5, 0, 3, 6, 1, 4, 7}),
                                gridOf({1, 6, 11, 0, 5, 10, 15, 4, 9, 14, 3, 8, 13, 2, 7, 12})};

int roundedUp(double notNegative) {
    const int whole = int(notNegative);
    return whole + (notNegative > whole);
}

constexpr bool isMultisampled(uint32_t pixel) { return pixel != 0 && alphaOf(pixel) == 0; }
constexpr size_t maxSampleIndex = 0xFFFFFF;

bool allZero(const uint16_t* four) {
    uint64_t all;
    std::memcpy(&all, four, sizeof all);
    return all == 0;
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
    scratch_.toggles.resize(std::max(scratch_.toggles.size(), stride_ * size_t(bottom - top)));
    scratch_.samples.resize(size_t(grid_.count)); // Index 0 would read as a transparent pixel.
    scratch_.freeList.clear();
    scratch_.colors.resize(size_t(onto.width));
}

ScanlineRasterizer::Scratch& ScanlineRasterizer::threadScratch() {
    constexpr size_t maxRetained = 1 << 20;
    static thread_local Scratch scratch;
    if (scratch.samples.capacity() > maxRetained || scratch.toggles.capacity() > maxRetained) scratch = {};
    return scratch;
}

// Returns the first sample row below y, counted from the top of the band.
int ScanlineRasterizer::sampleRowBelow(double y) const {
    const int count = grid_.count;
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
        const double x = edge.at(top_ + (row + 0.5) * step) - grid_.offsetX[size_t(row & (grid_.count - 1))];
        visit(row, roundedUp(x > left ? std::min(x, right) : left));
    }
}

void ScanlineRasterizer::toggle(int row, int column) {
    scratch_.toggles[size_t(row >> grid_.shift) * stride_ + size_t(column)] ^= Coverage(1 << (row & (grid_.count - 1)));
}

void ScanlineRasterizer::fill(const Outlines& outlines, const Outline& outline, const Brush& brush) {
    const int top = int(std::clamp(std::floor(outline.box.top), double(top_), double(bottom_)));
    const int bottom = int(std::clamp(std::ceil(outline.box.bottom), double(top_), double(bottom_)));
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
        for (int x = left_; x <= right_; ++x) {
            while (x + 4 <= right_ && allZero(toggles + x)) x += 4;
            if (!toggles[x]) continue;
            if (inside) paintSpan(brush, y, from, x, inside);
            inside ^= toggles[x];
            toggles[x] = 0;
            from = x;
        }
    }
}

// Under the non-zero rule, only crossings that take the winding number to or from 0 toggle coverage.
void ScanlineRasterizer::toggleNonZero(const Edge* first, const Edge* last, const Bounds& box) {
    const int top = sampleRowBelow(box.top), rows = sampleRowBelow(box.bottom) - top;
    scratch_.starts.assign(size_t(rows) + 1, 0);
    for (const Edge* edge = first; edge != last; ++edge) {
        if (!intersectsBand(*edge)) continue;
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
            scratch_.crossings[size_t(scratch_.starts[size_t(row - top)]++)] = {column, edge->winding};
        });

    Crossing* crossing = scratch_.crossings.data();
    for (int row = 0; row < rows; ++row) {
        Crossing* const end =
            scratch_.crossings.data() + scratch_.starts[size_t(row)]; // Filling moved `start` to the end.
        sortByColumn(crossing, end);
        for (int winding = 0; crossing != end; ++crossing) {
            const int before = std::exchange(winding, winding + crossing->winding);
            if (before == 0 || winding == 0) toggle(top + row, crossing->column);
        }
    }
}

void ScanlineRasterizer::paintSpan(const Brush& brush, int y, int from, int to, Coverage coverage) {
    uint32_t* const row = onto_.row(y);
    if (!brush.isSolid()) {
        brush.row(from, y, to - from, scratch_.colors.data());
        for (int x = from; x < to; ++x) blend(row[x], scratch_.colors[x - from], coverage);
        return;
    }
    const uint32_t color = brush.color();
    if (coverage != fullCoverage_ || alphaOf(color) < 255)
        for (int x = from; x < to; ++x) blend(row[x], color, coverage);
    else
        for (int x = from; x < to; ++x) {
            if (isMultisampled(row[x])) scratch_.freeList.push_back(row[x]);
            row[x] = color;
        }
}

void ScanlineRasterizer::blend(uint32_t& pixel, uint32_t color, Coverage coverage) {
    if (coverage == fullCoverage_ && !isMultisampled(pixel)) {
        pixel = over(color, pixel);
        return;
    }
    uint32_t* const samples = samplesOf(pixel);
    if (!samples) { // Out of indices: approximate coverage by alpha.
        pixel = over(faded(color, uint32_t(std::popcount(coverage) * 255 / grid_.count)), pixel);
        return;
    }
    const bool opaque = alphaOf(color) == 255;
    for (int i = 0; i < grid_.count; ++i)
        if (coverage >> i & 1) samples[i] = opaque ? color : over(color, samples[i]);
}

uint32_t* ScanlineRasterizer::samplesOf(uint32_t& pixel) {
    if (isMultisampled(pixel)) return scratch_.samples.data() + size_t(pixel) * grid_.count;
    uint32_t index;
    if (scratch_.freeList.empty()) {
        index = uint32_t(scratch_.samples.size() / grid_.count);
        if (index > maxSampleIndex) return nullptr;
        scratch_.samples.resize(scratch_.samples.size() + grid_.count);
    } else {
        index = scratch_.freeList.back();
        scratch_.freeList.pop_back();
    }
    uint32_t* samples = scratch_.samples.data() + size_t(index) * grid_.count;
    std::fill_n(samples, grid_.count, pixel);
    pixel = index;
    return samples;
}

void ScanlineRasterizer::resolve() {
    const auto count = uint32_t(grid_.count);
    for (int y = top_; y < bottom_; ++y) {
        uint32_t* const row = onto_.row(y);
        for (int x = 0; x < onto_.width; ++x) {
            if (!isMultisampled(row[x])) continue;
            const uint32_t* samples = scratch_.samples.data() + size_t(row[x]) * count;
            uint32_t redBlue = 0, alphaGreen = 0; // 16 samples of 255 fit in each 16-bit half.
            for (uint32_t i = 0; i < count; ++i) {
                redBlue += samples[i] & 0xFF00FF;
                alphaGreen += samples[i] >> 8 & 0xFF00FF;
            }
            const auto mean = [count](uint32_t sum) { return (sum + count / 2) / count; };
            row[x] =
                packed(mean(alphaGreen >> 16), mean(redBlue >> 16), mean(alphaGreen & 0xFFFF), mean(redBlue & 0xFFFF));
        }
    }
}

} // namespace platform

/*
 * Sweeps outlines over a band of rows and blends their brushes into the target. fill() finds where
 * edges cross the rows of samples and flips bits in the toggles there; a pass from left to right
 * turns those bits into runs that share one set of inside places, and paint() and blend() colour
 * them. A pixel covered only in part swaps its colour for the number of a sample group, so the
 * target holds no finished image until finish() has averaged the groups. The room belongs to the
 * thread, so one Filler must be done before the next begins there.
 */
#include "platform/paint/Filler.h"

#include "platform/paint/pixelMath.h"

#include <bit>
#include <cstring>
#include <utility>

namespace platform {

namespace {

// Takes one column for each row of samples; their count must be a power of two, at most 16. For
// {1, 3, 0, 2} the top row looks at (1 + 0.5) / 4 = 0.375 of the pixel's width.
constexpr SampleGrid gridOf(std::initializer_list<int> columns) {
    SampleGrid grid{int(columns.size()), std::countr_zero(columns.size()), {}};
    int row = 0;
    for (int column : columns) grid.across[row++] = (column + 0.5) / grid.count;
    return grid;
}
// Indexed by the value of Quality, so the order must follow its enumerators.
constexpr SampleGrid grids[] = {gridOf({0}), gridOf({1, 3, 0, 2}), gridOf({2, 5, 0, 3, 6, 1, 4, 7}),
                                gridOf({1, 6, 11, 0, 5, 10, 15, 4, 9, 14, 3, 8, 13, 2, 7, 12})};

// The cast cuts towards zero, so callers clamp to 0 or more first. 5.5 gives 6, and 5.0 stays 5.
int roundedUp(double notNegative) {
    const int whole = int(notNegative);
    return whole + (notNegative > whole);
}

constexpr bool isDivided(uint32_t pixel) { return pixel != 0 && alphaOf(pixel) == 0; }
// A number has to fit into the 24 colour bits, because the alpha must stay 0.
constexpr size_t mostDivided = 0xFFFFFF;

bool nothingIn(const uint16_t* four) {
    uint64_t all;
    std::memcpy(&all, four, sizeof all);
    return all == 0;
}

} // namespace

const SampleGrid& SampleGrid::of(Quality quality) { return grids[static_cast<int>(quality)]; }

Filler::Filler(Pixels& onto, int top, int bottom, Quality quality)
    : onto_(onto),
      top_(top),
      bottom_(bottom),
      grid_(SampleGrid::of(quality)),
      everywhere_(Places((1u << grid_.count) - 1)),
      stride_(size_t(onto.width) + 1),
      room_(ownRoom()) {
    // This only grows. New elements are 0, and old ones are too, since fill() clears the toggles
    // it has read.
    room_.toggles.resize(std::max(room_.toggles.size(), stride_ * size_t(bottom - top)));
    // Cuts off the groups of the thread's previous Filler. Group 0 stays reserved because a pixel
    // of 0 is plain transparency, not a number.
    room_.samples.resize(size_t(grid_.count)); // there is no number 0
    room_.unused.clear();
    room_.colors.resize(size_t(onto.width));
}

Filler::Room& Filler::ownRoom() {
    constexpr size_t most = 1 << 20;
    static thread_local Room room;
    if (room.samples.capacity() > most || room.toggles.capacity() > most) room = {};
    return room;
}

// The first row of places below y, counted from the top.
int Filler::rowBelow(double y) const {
    // Row r is sampled at top_ + (r + 0.5) / count. With 4 rows a pixel and top_ 0, a y of 1.5
    // gives 5.5 and so row 6, sampled at 1.625; row 5, at 1.375, lies above it.
    const int count = grid_.count;
    return roundedUp(std::clamp((y - top_) * count - 0.5, 0.0, double((bottom_ - top_) * count)));
}

// There are few, and they come nearly in order.
void Filler::sortByColumn(Crossing* first, Crossing* last) {
    for (Crossing* next = first; next < last; ++next) {
        const Crossing one = *next;
        Crossing* place = next;
        for (; place > first && place[-1].column > one.column; --place) *place = place[-1];
        *place = one;
    }
}

bool Filler::meets(const Edge& edge) const { return edge.bottom > top_ && edge.top < bottom_; }

template <class Meet> void Filler::eachCrossing(const Edge& edge, Meet meet) const {
    if (!meets(edge)) return;
    const int last = rowBelow(edge.bottom);
    const double step = 1.0 / grid_.count, left = left_, right = right_;
    // The row of the bottom end is left out, so two edges that meet at a point never both count in
    // one row.
    for (int row = rowBelow(edge.top); row < last; ++row) {
        // Gives the first pixel whose sample is not left of the edge: at 10.5 with a sample at
        // 0.375 that is 10.125, so pixel 11. Crossings beyond the outline's columns are moved to
        // the border, not dropped, or the inside would be wrong from there on.
        const double x = edge.at(top_ + (row + 0.5) * step) - grid_.across[size_t(row & (grid_.count - 1))];
        meet(row, roundedUp(x > left ? std::min(x, right) : left));
    }
}

void Filler::cross(int row, int column) {
    // Two crossings in the same place cancel out, which is what the even-odd rule needs.
    room_.toggles[size_t(row >> grid_.shift) * stride_ + size_t(column)] ^= Places(1 << (row & (grid_.count - 1)));
}

void Filler::fill(const Outlines& outlines, const Outline& outline, const Brush& brush) {
    // The box must enclose the edges: toggles set outside these rows and columns would not be
    // cleared below and would spoil a later fill.
    const int top = int(std::clamp(std::floor(outline.box.top), double(top_), double(bottom_)));
    const int bottom = int(std::clamp(std::ceil(outline.box.bottom), double(top_), double(bottom_)));
    left_ = int(std::clamp(std::floor(outline.box.left), 0.0, double(onto_.width)));
    right_ = int(std::clamp(std::ceil(outline.box.right), 0.0, double(onto_.width)));
    if (top >= bottom || left_ >= right_ || (brush.plain() && brush.color() == 0)) return;

    const Edge* const first = outlines.edges.data() + outline.first;
    const Edge* const last = outlines.edges.data() + outline.last;
    if (outline.nonZero) crossOuterOnly(first, last, outline.box);
    else
        for (const Edge* edge = first; edge != last; ++edge)
            eachCrossing(*edge, [this](int row, int column) { cross(row, column); });

    for (int y = top; y < bottom; ++y) {
        Places* const toggles = room_.toggles.data() + size_t(y - top_) * stride_;
        Places inside = 0;
        int from = left_;
        // Column right_ is included because runs may end there; this is why a row of toggles has
        // one more element than the target has pixels. A run is painted only when a later toggle
        // ends it, so outlines have to be closed.
        for (int x = left_; x <= right_; ++x) {
            while (x + 4 <= right_ && nothingIn(toggles + x)) x += 4;
            if (!toggles[x]) continue;
            if (inside) paint(brush, y, from, x, inside);
            inside ^= toggles[x];
            toggles[x] = 0;
            from = x;
        }
    }
}

// Under the non-zero rule only those edges count where the inside begins or ends.
void Filler::crossOuterOnly(const Edge* first, const Edge* last, const Bounds& box) {
    const int top = rowBelow(box.top), rows = rowBelow(box.bottom) - top;
    // Sorts the crossings by row in two passes. First each edge adds 1 at its first row and takes
    // 1 away after its last, so that the running sum tells how many edges cross a row.
    room_.starts.assign(size_t(rows) + 1, 0);
    for (const Edge* edge = first; edge != last; ++edge) {
        if (!meets(*edge)) continue;
        ++room_.starts[size_t(rowBelow(edge->top) - top)];
        --room_.starts[size_t(rowBelow(edge->bottom) - top)];
    }
    int crossings = 0, open = 0;
    for (int& start : room_.starts) {
        open += start;
        // Each count becomes the index of the row's first crossing: 2, 2 and 4 crossings start at
        // 0, 2 and 4. Storing them moves these on to 2, 4 and 8, the ends of the rows.
        start = crossings;
        crossings += open;
    }
    room_.crossings.resize(size_t(crossings));
    for (const Edge* edge = first; edge != last; ++edge)
        eachCrossing(*edge, [&](int row, int column) {
            room_.crossings[size_t(room_.starts[size_t(row - top)]++)] = {column, edge->turn};
        });

    Crossing* crossing = room_.crossings.data();
    for (int row = 0; row < rows; ++row) {
        Crossing* const end = room_.crossings.data() + room_.starts[size_t(row)]; // the row is full
        sortByColumn(crossing, end);
        for (int turns = 0; crossing != end; ++crossing) {
            const int before = std::exchange(turns, turns + crossing->turn);
            // With turns of 1, 1, -1, -1 the sum runs 1, 2, 1, 0, so only the first and last
            // crossing count. The order within one column does not matter, as needless pairs
            // cancel out in the toggles.
            if (before == 0 || turns == 0) cross(top + row, crossing->column);
        }
    }
}

void Filler::paint(const Brush& brush, int y, int from, int to, Places places) {
    uint32_t* const row = onto_.row(y);
    if (!brush.plain()) {
        brush.row(from, y, to - from, room_.colors.data());
        for (int x = from; x < to; ++x) blend(row[x], room_.colors[x - from], places);
        return;
    }
    const uint32_t color = brush.color();
    if (places != everywhere_ || alphaOf(color) < 255)
        for (int x = from; x < to; ++x) blend(row[x], color, places);
    else
        for (int x = from; x < to; ++x) {
            // The opaque colour hides all samples, so the group's number is free for another
            // pixel.
            if (isDivided(row[x])) room_.unused.push_back(row[x]);
            row[x] = color;
        }
}

void Filler::blend(uint32_t& pixel, uint32_t color, Places places) {
    if (places == everywhere_ && !isDivided(pixel)) {
        pixel = over(color, pixel);
        return;
    }
    uint32_t* const samples = samplesOf(pixel);
    if (!samples) { // more than can be numbered
        // Without samples the colour is thinned by its share of the places instead: 8 of 16 give
        // an alpha factor of 127.
        pixel = over(faded(color, uint32_t(std::popcount(places) * 255 / grid_.count)), pixel);
        return;
    }
    const bool opaque = alphaOf(color) == 255;
    for (int i = 0; i < grid_.count; ++i)
        if (places >> i & 1) samples[i] = opaque ? color : over(color, samples[i]);
}

// Returns the pixel's samples, and divides it first if need be. The pointer holds only until the
// next call, since a new group may move the vector.
uint32_t* Filler::samplesOf(uint32_t& pixel) {
    if (isDivided(pixel)) return room_.samples.data() + size_t(pixel) * grid_.count;
    uint32_t number;
    if (room_.unused.empty()) {
        number = uint32_t(room_.samples.size() / grid_.count);
        if (number > mostDivided) return nullptr;
        room_.samples.resize(room_.samples.size() + grid_.count);
    } else {
        number = room_.unused.back();
        room_.unused.pop_back();
    }
    uint32_t* samples = room_.samples.data() + size_t(number) * grid_.count;
    // All places start with the pixel's present colour, so those that the fill misses keep it.
    std::fill_n(samples, grid_.count, pixel);
    pixel = number;
    return samples;
}

void Filler::finish() {
    const auto count = uint32_t(grid_.count);
    for (int y = top_; y < bottom_; ++y) {
        uint32_t* const row = onto_.row(y);
        for (int x = 0; x < onto_.width; ++x) {
            if (!isDivided(row[x])) continue;
            const uint32_t* samples = room_.samples.data() + size_t(row[x]) * count;
            uint32_t redBlue = 0, alphaGreen = 0; // sums of 16 bits: 16 samples of 255 fit
            for (uint32_t i = 0; i < count; ++i) {
                redBlue += samples[i] & 0xFF00FF;
                alphaGreen += samples[i] >> 8 & 0xFF00FF;
            }
            // Rounds to the nearest: two of four samples at 255 give (510 + 2) / 4 = 128.
            const auto mean = [count](uint32_t sum) { return (sum + count / 2) / count; };
            row[x] =
                packed(mean(alphaGreen >> 16), mean(redBlue >> 16), mean(alphaGreen & 0xFFFF), mean(redBlue & 0xFFFF));
        }
    }
}

} // namespace platform

/*
 * Times readClip on three clips built in memory: a shape of ten thousand fills, a long scene of
 * many drawings, and the small clip from the test support. The generators write the bytes of one
 * shape tag each; the benchmarks join such tags with placements, frame marks and an end tag. All
 * of that is finished before read() starts its timed loop, so only the parsing counts.
 */
#include "../../../tests/support/clip_parts.h"
#include "platform/clip/reader.h"

#include <benchmark/benchmark.h>
#include <random>

using namespace platform;

namespace {
// A field of tiles, each with a fill of its own, which shares its edges with its neighbours.
std::string tiles(int id, int columns, int rows) {
    BitWriter out = words({id});
    out.box({0, 0, columns * 2.0, rows * 2.0});
    const int fills = columns * rows;
    out.u8(255), out.u16(fills);
    // The largest i * 97 here is 9999 * 97 = 969,903, which fits in 24 bits, so the colours differ
    // and the alpha stays 0xFF.
    for (int i = 0; i < fills; ++i) out.u8(0), out.color(0xFF000000 | i * 97);
    out.u8(0);
    // Fill numbers go up to 10,000, which needs 14 bits; 15 is also the largest width that the
    // four-bit field below can hold.
    constexpr int bits = 15, side = 40;
    out.bits(bits, 4), out.bits(0, 4);
    // Tiles count from 1, row by row, and 0 means outside the field: with 100 columns, row 2 and
    // column 3 give 204.
    const auto fill = [&](int column, int row) {
        return column < 0 || row < 0 || column == columns || row == rows ? 0 : 1 + row * columns + column;
    };
    // Moves to its own start before it draws, so edges may come in any order. Corner (3, 2) is
    // written as 120, 80.
    const auto edge = [&](int x, int y, int left, int right, bool down) {
        out.bits(0b000111, 6);
        out.bits(20, 5), out.bits(x * side, 20), out.bits(y * side, 20);
        out.bits(left, bits), out.bits(right, bits);
        out.bits(0b110101, 6), out.bits(0, 1), out.bits(down, 1), out.bits(side, 7);
    };
    // Both loops run one past the last tile for the closing border; 100 by 100 tiles make 20,200
    // edges.
    for (int row = 0; row <= rows; ++row)
        for (int column = 0; column <= columns; ++column) {
            // Seen along the edge, a horizontal one has the upper tile on its left, and one that
            // runs down has the tile of its own column there.
            if (column < columns) edge(column, row, fill(column, row - 1), fill(column, row), false);
            if (row < rows) edge(column, row, fill(column, row), fill(column - 1, row), true);
        }
    out.bits(0, 6);
    return tag(Tag::Shape3, out);
}

// Outlines as hands draw them: curves, two fills and a line.
std::string drawing(int id, int edges) {
    // Seeded with the id, so a drawing has the same outlines in each run.
    std::minstd_rand chance(id);
    const auto some = [&] { return static_cast<int>(chance() % 400) - 200; };
    std::vector<EdgeRun> runs;
    for (int run = 0; run < edges / 20; ++run) {
        runs.push_back({some(), some(), 1, run % 3, 1, {}});
        for (int i = 0; i < 20; ++i) runs.back().edges.push_back({some(), some(), true, some(), some()});
    }
    BitWriter out = words({id});
    out.box({0, 0, 400, 400});
    addSolidFills(out, {0xFFFF0000, 0xFF00FF00});
    out.u8(1), out.u16(40), out.color(0xFF0000FF);
    addEdges(out, runs);
    return tag(Tag::Shape3, out);
}

void read(benchmark::State& state, const File& file) {
    std::string error;
    for (auto _ : state)
        if (!readClip(file, error)) state.SkipWithError(error.c_str());
    state.SetBytesProcessed(static_cast<int64_t>(state.iterations() * file.size()));
}

void readTenThousandFills(benchmark::State& state) {
    read(state, clipFile(tiles(1, 100, 100) + place({.depth = 1, .character = 1}) + showFrame + endTag));
}
BENCHMARK(readTenThousandFills)->Unit(benchmark::kMillisecond);

// A big scene: 500 drawings, and a hundred parts that move through as many frames.
void readBigClip(benchmark::State& state) {
    std::string tags, frames;
    for (int id = 1; id <= 500; ++id) tags += drawing(id, 200);
    for (int depth = 1; depth <= 500; ++depth) frames += place({.depth = depth, .character = depth, .name = "part"});
    for (int frame = 0; frame < 100; ++frame) {
        for (int depth = 1; depth <= 100; ++depth)
            frames += place({.depth = depth, .changes = true, .matrix = Matrix::moved(frame, depth)});
        frames += showFrame;
    }
    read(state, clipFile(tags + frames + endTag));
}
BENCHMARK(readBigClip)->Unit(benchmark::kMillisecond);

void readSmallClip(benchmark::State& state) { read(state, richClip()); }
BENCHMARK(readSmallClip)->Unit(benchmark::kMicrosecond);
} // namespace

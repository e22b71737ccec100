/*
 * Reads shapes and font glyphs by feeding their records to a FigureBuilder, and charges the result
 * to the library. Both use drawEdges(), whose callback decides what new style lists mean: a shape
 * finishes its figures so far and reads the lists, a glyph refuses them.
 */
#include "platform/clip/shapes.h"

#include "platform/clip/ClipLibrary.h"
#include "platform/clip/ShapeRecords.h"
#include "platform/clip/styles.h"

namespace platform {

namespace {
template <class F> void drawEdges(ShapeRecords& records, FigureBuilder& builder, F readNewStyles) {
    while (const auto kind = records.next()) {
        if (kind == ShapeRecords::Line) builder.lineTo(records.to);
        else if (kind == ShapeRecords::Curve) builder.curveTo(records.control, records.to);
        else {
            // This must come before setSides(): the callback finishes the earlier edges, which
            // also resets the builder's sides, and the record's own sides already refer to the new
            // lists.
            if (records.newStyles) readNewStyles();
            if (records.moves) builder.moveTo(records.to);
            builder.setSides(records.sides);
        }
    }
}

// Counts capacity rather than size, since that is the memory held.
size_t memoryOf(const Path& path) { return path.steps.capacity() + path.points.capacity() * sizeof(Point); }
} // namespace

size_t memoryOf(const Art& art) {
    size_t memory = art.figures.capacity() * sizeof(Figure);
    for (const Figure& figure : art.figures) memory += memoryOf(figure.path);
    return memory;
}

SharedArt readShape(BitReader in, int version, ClipLibrary& library) {
    in.rectangle(); // its bounds, with lines
    bool nonZero = false;
    if (version == 4) {
        in.rectangle(); // and without
        nonZero = in.byte() & 4;
    }
    ShapeStyles styles = readStyles(in, version, library);
    ShapeRecords records(in);
    FigureBuilder builder;
    auto art = std::make_shared<Art>();
    drawEdges(records, builder, [&] {
        // The edges so far index the old lists, so they are finished before the lists are
        // replaced. The new bit widths follow the lists in the data.
        builder.finish(styles.fills, styles.lines, nonZero, art->figures);
        styles = readStyles(in, version, library);
        records.readSizes();
    });
    builder.finish(styles.fills, styles.lines, nonZero, art->figures);
    library.charge(memoryOf(*art));
    art->measure();
    return art;
}

Path readGlyph(BitReader in, ClipLibrary& library) {
    // `records` reads through a reference to `in`, so the drop in bytesLeft() gives the bytes
    // parsed.
    const size_t size = in.bytesLeft();
    ShapeRecords records(in);
    FigureBuilder builder;
    drawEdges(records, builder, [] { throw MalformedClip{"a letter with styles of its own"}; });
    std::vector<Figure> figures;
    // With one default fill and no lines, only edges with fill 1 count, and at most one figure
    // results. A blank glyph, such as a space, gives none.
    builder.finish({Fill()}, {}, false, figures);
    Path path = figures.empty() ? Path() : std::move(figures.front().path);
    library.charge(memoryOf(path) + size -
                   in.bytesLeft()); // glyphs may overlap in the file, so parsing work is charged too
    return path;
}

} // namespace platform

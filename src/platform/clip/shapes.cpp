#include "platform/clip/shapes.h"

#include "platform/clip/ClipLibrary.h"
#include "platform/clip/ShapeRecords.h"
#include "platform/clip/styles.h"

namespace platform {

namespace {
template <class F> void drawEdges(ShapeRecords& records, FigureMaker& maker, F readNewStyles) {
    while (const auto kind = records.next()) {
        if (kind == ShapeRecords::Line) maker.lineTo(records.to);
        else if (kind == ShapeRecords::Curve) maker.curveTo(records.control, records.to);
        else {
            if (records.newStyles) readNewStyles();
            if (records.moves) maker.moveTo(records.to);
            maker.setSides(records.sides);
        }
    }
}

size_t memoryOf(const Path& path) { return path.steps.capacity() + path.points.capacity() * sizeof(Point); }
} // namespace

size_t memoryOf(const Art& art) {
    size_t memory = art.figures.capacity() * sizeof(Figure);
    for (const Figure& figure : art.figures) memory += memoryOf(figure.path);
    return memory;
}

SharedArt readShape(Bits in, int version, ClipLibrary& library) {
    in.rectangle(); // its bounds, with lines
    bool nonZero = false;
    if (version == 4) {
        in.rectangle(); // and without
        nonZero = in.byte() & 4;
    }
    ShapeStyles styles = readStyles(in, version, library);
    ShapeRecords records(in);
    FigureMaker maker;
    auto art = std::make_shared<Art>();
    drawEdges(records, maker, [&] {
        maker.finish(styles.fills, styles.lines, nonZero, art->figures);
        styles = readStyles(in, version, library);
        records.readSizes();
    });
    maker.finish(styles.fills, styles.lines, nonZero, art->figures);
    library.spend(memoryOf(*art));
    art->measure();
    return art;
}

Path readGlyph(Bits in, ClipLibrary& library) {
    const size_t size = in.left();
    ShapeRecords records(in);
    FigureMaker maker;
    drawEdges(records, maker, [] { throw Damage{"a letter with styles of its own"}; });
    std::vector<Figure> figures;
    maker.finish({Fill()}, {}, false, figures);
    Path path = figures.empty() ? Path() : std::move(figures.front().path);
    library.spend(memoryOf(path) + size - in.left()); // letters may overlap in the file, so the way counts too
    return path;
}

} // namespace platform

/*
 * Parses the fill and line styles of a shape or a morph and blends the two ends of a morph at a
 * given ratio. One StyleReader serves both cases: it fills a pair of slots, of which a plain shape
 * uses just the first. Values that a morph stores twice are interleaved in the stream, start
 * before end, so the loops over the ends must keep their order. The blending walks both ends by
 * the same index and relies on the reader having given them equally many styles and stops.
 */
#include "platform/clip/styles.h"

#include "platform/clip/ClipLibrary.h"

#include <array>
#include <cmath>

namespace platform {

namespace {
enum FillKind : uint8_t {
    SolidFill = 0,
    LinearGradient = 0x10,
    RadialGradient = 0x12,
    FocalGradient = 0x13,
    RepeatedPicture = 0x40, // and three more: clipped, and both without smoothing
    LastPicture = 0x43
};

// From version 2 on, a byte of 255 says that the real count follows as a word: 255 and then 300
// gives 300. In version 1, 255 is the count itself and no word is read.
int readCount(BitReader& in, int version) {
    const int count = in.byte();
    return count == 255 && version > 1 ? in.word() : count;
}

// A morph stores each style twice, for its start and its end, so each function reads one or two values.
class StyleReader {
public:
    StyleReader(BitReader& in, int version, bool morph, ClipLibrary& library)
        : in_(in), version_(version), ends_(morph ? 2 : 1), library_(library) {}

    // The second slot is null for a plain shape and is not touched then, since ends_ is 1. Fills
    // precede lines in the stream, and each list has its own count.
    void read(ShapeStyles* const (&styles)[2]) {
        for (int count = readCount(in_, version_); count; --count) {
            const Fills fills = readFill();
            for (int i = 0; i < ends_; ++i) styles[i]->fills.push_back(fills[i]);
        }
        for (int count = readCount(in_, version_); count; --count) {
            const Strokes lines = readLine();
            for (int i = 0; i < ends_; ++i) styles[i]->lines.push_back(lines[i]);
        }
    }

private:
    using Fills = std::array<Fill, 2>;
    using Strokes = std::array<Stroke, 2>;

    Color readColor() { return version_ < 3 ? in_.rgb() : in_.rgba(); }

    Fills readFill() {
        Fills fills;
        // The kind decides how many bytes follow, so an unknown one can't be skipped and ends the
        // parse.
        const uint8_t kind = in_.byte();
        if (kind == SolidFill)
            for (int i = 0; i < ends_; ++i) fills[i].color = readColor();
        else if (kind == LinearGradient || kind == RadialGradient || kind == FocalGradient) readGradient(kind, fills);
        else if (kind >= RepeatedPicture && kind <= LastPicture) readPictureFill(kind, fills);
        else throw MalformedClip{"a fill of an unknown kind"};
        return fills;
    }

    // The stream holds the matrix of each end, one header for both, then the stops. In a morph
    // each stop is a start ratio and colour followed by an end ratio and colour.
    void readGradient(uint8_t kind, Fills& fills) {
        for (int i = 0; i < ends_; ++i) fills[i].matrix = in_.matrix();
        // The spread, the colour mode and the number of stops share one byte, as 2 + 2 + 4 bits,
        // so reading must resume at a byte boundary.
        in_.align();
        Gradient both;
        both.radial = kind != LinearGradient;
        both.spread = static_cast<Gradient::Spread>(std::min(in_.bits(2), 2u));
        both.linearLight = in_.bits(2) == 1;
        const int stops = static_cast<int>(in_.bits(4));

        // Each end needs a gradient of its own, because stops and focus differ; only the header is
        // copied to both.
        std::shared_ptr<Gradient> gradients[2];
        for (int i = 0; i < ends_; ++i) gradients[i] = std::make_shared<Gradient>(both);
        for (int stop = 0; stop < stops; ++stop)
            for (int i = 0; i < ends_; ++i) {
                const uint8_t ratio = in_.byte();
                gradients[i]->stops.push_back({readColor(), ratio});
            }
        // The focal points come after all the stops, so this can't join the loop above.
        if (kind == FocalGradient)
            for (int i = 0; i < ends_; ++i) gradients[i]->focus = std::clamp(in_.shortFixed(), -1.0, 1.0);
        for (int i = 0; i < ends_; ++i) {
            fills[i].kind = stops ? Fill::Shaded : Fill::Solid;
            fills[i].color = 0; // transparent if there are no stops
            if (stops) fills[i].gradient = std::move(gradients[i]);
        }
    }

    void readPictureFill(uint8_t kind, Fills& fills) {
        const auto picture = library_.picture(in_.word());
        for (int i = 0; i < ends_; ++i) {
            Fill& fill = fills[i];
            fill.matrix = in_.matrix(); // from pixels to twentieths of a unit
            // Only the linear factors are scaled; x and y stay as matrix() returned them.
            for (double* factor : {&fill.matrix.a, &fill.matrix.b, &fill.matrix.c, &fill.matrix.d})
                *factor *= unitsPerTwip;
            fill.kind = picture ? Fill::Picture : Fill::Solid;
            fill.color = 0; // transparent if the bitmap is missing
            fill.picture = picture;
            // The low bits of the kind are switches: 0x41 is clipped but smooth, 0x42 repeats
            // without smoothing, and 0x43 is clipped without smoothing.
            fill.repeats = !(kind & 1);
            fill.smooth = !(kind & 2);
        }
    }

    // The widths of both ends come first. Before version 4 only colours follow; from then on one
    // set of caps, joins and flags serves both ends.
    Strokes readLine() {
        Strokes lines;
        for (int i = 0; i < ends_; ++i) lines[i].width = in_.word() * unitsPerTwip;
        if (version_ < 4) {
            for (int i = 0; i < ends_; ++i) lines[i].fill.color = readColor();
            return lines;
        }
        Stroke both;
        both.startCap = static_cast<Stroke::Cap>(std::min(in_.bits(2), 2u));
        both.join = static_cast<Stroke::Join>(std::min(in_.bits(2), 2u));
        const bool filled = in_.flag();
        both.noHorizontalScale = in_.flag();
        both.noVerticalScale = in_.flag();
        // These must be consumed to reach the next flag; the fields from the start cap to the end
        // cap make up 16 bits.
        in_.bits(6); // reserved bits and the pixel hinting flag
        both.closes = !in_.flag();
        both.endCap = static_cast<Stroke::Cap>(std::min(in_.bits(2), 2u));
        // The limit is present for miter joins only, in 256ths: 768 means 3.
        if (both.join == Stroke::MiterJoin) both.miterLimit = in_.word() / 256.0;
        Fills fills;
        if (filled) fills = readFill();
        else
            for (int i = 0; i < ends_; ++i) fills[i].color = in_.rgba();
        for (int i = 0; i < ends_; ++i) {
            // The width has to move into the common stroke first, as the next line overwrites the
            // one that holds it.
            both.width = lines[i].width;
            lines[i] = both;
            lines[i].fill = std::move(fills[i]);
        }
        return lines;
    }

    BitReader& in_;
    int version_, ends_;
    ClipLibrary& library_;
};

// --- Morph interpolation

double interpolate(double a, double b, double ratio) { return a + (b - a) * ratio; }

// Blends each 8-bit channel by itself and rounds: 0 and 255 at 0.5 give 128. The ratio must lie
// from 0 to 1, or a channel could spill into its neighbour.
uint32_t interpolate(Color a, Color b, double ratio) {
    Color result = 0;
    for (int shift = 0; shift < 32; shift += 8)
        result |=
            static_cast<uint32_t>(std::lround(interpolate(double(a >> shift & 255), double(b >> shift & 255), ratio)))
            << shift;
    return result;
}

// The kind, the picture and its flags come from `a`; only colour, matrix and gradient are blended.
Fill interpolate(const Fill& a, const Fill& b, double ratio) {
    Fill fill = a;
    fill.color = interpolate(a.color, b.color, ratio);
    fill.matrix = {interpolate(a.matrix.a, b.matrix.a, ratio), interpolate(a.matrix.b, b.matrix.b, ratio),
                   interpolate(a.matrix.c, b.matrix.c, ratio), interpolate(a.matrix.d, b.matrix.d, ratio),
                   interpolate(a.matrix.x, b.matrix.x, ratio), interpolate(a.matrix.y, b.matrix.y, ratio)};
    if (!a.gradient) return fill;
    // A Fill shares its gradient through a pointer, so blending in place would change the start
    // style for later calls.
    auto gradient = std::make_shared<Gradient>(*a.gradient);
    gradient->focus = interpolate(a.gradient->focus, b.gradient->focus, ratio);
    for (size_t i = 0; i < gradient->stops.size(); ++i) {
        const Gradient::Stop &from = a.gradient->stops[i], &to = b.gradient->stops[i];
        gradient->stops[i] = {
            interpolate(from.color, to.color, ratio),
            static_cast<uint8_t>(std::lround(interpolate(double(from.ratio), double(to.ratio), ratio)))};
    }
    fill.gradient = std::move(gradient);
    return fill;
}
} // namespace

ShapeStyles readStyles(BitReader& in, int version, ClipLibrary& library) {
    ShapeStyles styles;
    StyleReader(in, version, false, library).read({&styles, nullptr});
    return styles;
}

MorphStyles readMorphStyles(BitReader& in, int version, ClipLibrary& library) {
    MorphStyles styles;
    StyleReader(in, version, true, library).read({&styles.start, &styles.end});
    return styles;
}

// Works on a copy of the start, so caps, joins and miter limits are those of the start. A width
// going from 2 to 6 is 3 at a ratio of 0.25.
ShapeStyles MorphStyles::at(double ratio) const {
    ShapeStyles now = start;
    for (size_t i = 0; i < now.fills.size(); ++i) now.fills[i] = interpolate(start.fills[i], end.fills[i], ratio);
    for (size_t i = 0; i < now.lines.size(); ++i) {
        now.lines[i].width = interpolate(start.lines[i].width, end.lines[i].width, ratio);
        now.lines[i].fill = interpolate(start.lines[i].fill, end.lines[i].fill, ratio);
    }
    return now;
}

} // namespace platform

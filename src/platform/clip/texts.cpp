/*
 * Parses the bodies of two kinds of text tag. Static text turns into an Art with a figure for each
 * glyph that has an outline, already in its final position, so that it can be drawn like a shape.
 * A text field keeps its text and format in a TextDefinition instead. In both, a field is present
 * only if its flag is set, so the order of the reads is the format itself.
 */
#include "platform/clip/texts.h"

#include "platform/clip/ClipLibrary.h"
#include "platform/clip/shapes.h"

namespace platform {

SharedArt readStaticText(BitReader in, bool alpha, ClipLibrary& library) {
    in.rectangle(); // its bounds
    const Matrix matrix = in.matrix();
    const int indexBits = in.byte(), advanceBits = in.byte();
    if (indexBits > 32 || advanceBits > 32) throw MalformedClip{"a text with numbers of an unknown size"};

    auto art = std::make_shared<Art>();
    // Font, fill, pen and size outlive a record: each one changes only what its flags name and
    // goes on from where the last one ended.
    GlyphFont* font = nullptr;
    Fill fill;
    Point pen;
    double size = 0;
    enum { HasX = 1, HasY = 2, HasColor = 4, HasFont = 8 };
    // A record without flags ends the text.
    while (const int flags = in.byte()) {
        if (flags & HasFont) font = library.font(in.word());
        if (flags & HasColor) fill.color = alpha ? in.rgba() : in.rgb();
        if (flags & HasX) pen.x = in.signedWord() * unitsPerTwip;
        if (flags & HasY) pen.y = in.signedWord() * unitsPerTwip;
        // Depends on the same flag as the font but is stored after the colour and the offsets, so
        // the two reads can't be merged.
        if (flags & HasFont) size = in.word();
        for (int count = in.byte(); count; --count) {
            const uint32_t index = in.bits(indexBits);
            const double advance = in.signedBits(advanceBits) * unitsPerTwip;
            // Without a font nothing is drawn, but the bits are still read and the pen still
            // moves.
            const Path* glyph = font ? &font->glyph(index, library) : nullptr;
            // Charged for each letter, because each holds its own copy of the points.
            library.charge(sizeof(Figure) + (glyph ? glyph->points.size() * (sizeof(Point) + 1) : 0));
            if (glyph && !glyph->empty()) {
                Figure& letter = art->figures.emplace_back();
                letter.fill = fill;
                letter.path = *glyph;
                const double scale = size / font->emSize();
                // The glyph is scaled about its origin, moved to the pen, and only then put
                // through the matrix of the text.
                for (Point& p : letter.path.points) p = matrix.apply(pen + p * scale);
            }
            pen.x += advance;
        }
    }
    art->measure();
    return art;
}

TextDefinition readEditText(BitReader in, ClipLibrary& library) {
    TextDefinition text;
    text.box = in.rectangle();
    in.align();
    // All 16 flags come before the values they announce. Some are stored inverted, as read-only
    // and not selectable.
    const bool hasText = in.flag();
    text.wordWrap = in.flag();
    text.multiline = in.flag();
    text.password = in.flag();
    text.editable = !in.flag();
    const bool hasColor = in.flag(), hasLength = in.flag(), hasFont = in.flag();
    const bool hasFontSymbol = in.flag();
    text.autoSize = in.flag() ? TextDefinition::Left : TextDefinition::None;
    const bool hasLayout = in.flag();
    text.selectable = !in.flag();
    text.border = in.flag();
    in.flag(); // the unused "was static" flag
    text.html = in.flag();
    in.flag(); // use the embedded glyphs

    const GlyphFont* font = nullptr;
    if (hasFont) font = library.font(in.word());
    // A font given by symbol replaces one given by id; the size below is stored once for either.
    if (hasFontSymbol) font = library.font(library.idOf(in.text()));
    if (font) text.format.font = font->name, text.format.bold = font->bold, text.format.italic = font->italic;
    if (hasFont || hasFontSymbol) text.format.size = in.word() * unitsPerTwip;
    if (hasColor) text.format.color = in.rgba() & 0xFFFFFF;
    if (hasLength) text.maxLength = in.word();
    if (hasLayout) {
        constexpr Align aligns[] = {Align::Left, Align::Right, Align::Center, Align::Justify};
        // The mask keeps the index within the four entries.
        text.format.align = aligns[in.byte() & 3];
        text.format.leftMargin = in.word() * unitsPerTwip;
        text.format.rightMargin = in.word() * unitsPerTwip;
        text.format.indent = in.word() * unitsPerTwip;
        text.format.leading = in.signedWord() * unitsPerTwip;
    }
    in.text(); // the variable name
    if (hasText) text.text = in.text();
    return text;
}

} // namespace platform

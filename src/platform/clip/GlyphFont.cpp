/*
 * Collects what the font tags say and parses glyph outlines on demand. add() stores the name, the
 * style and a reader placed at the offset table; glyph() looks up an offset there, parses the
 * outline with readGlyph() and keeps the path for later calls.
 */
#include "platform/clip/GlyphFont.h"

#include "platform/clip/ClipLibrary.h"
#include "platform/clip/shapes.h"

namespace platform {

void GlyphFont::add(Tag kind, BitReader in) {
    switch (kind) {
    case Tag::Font:
        glyphs_ = in;
        count_ = in.bytesLeft() ? in.word() / 2 : 0; // the first offset gives the size of the offset table
        break;
    case Tag::Font2:
    case Tag::Font3: {
        const int flags = in.byte();
        wideOffsets_ = flags & 8, italic = flags & 2, bold = flags & 1;
        in.byte(); // the language
        name = in.text(in.byte());
        count_ = in.word();
        // Stored only after the header is read, because offsets count from the start of the table.
        glyphs_ = in;
        if (kind == Tag::Font3) emSize_ = 20480;
        break;
    }
    case Tag::Font4: {
        const int flags = in.byte();
        italic = flags & 2, bold = flags & 1;
        name = in.text();
        break;
    }
    case Tag::FontInfo:
    case Tag::FontInfo2: {
        name = in.text(in.byte());
        const int flags = in.byte();
        italic = flags & 4, bold = flags & 2;
        break;
    }
    default:
        // A name from an earlier tag is kept.
        if (name.empty()) name = in.text();
    }
}

const Path& GlyphFont::glyph(uint32_t index, ClipLibrary& library) {
    static const Path none;
    if (index >= count_) return none;
    const auto [known, isNew] = parsed_.try_emplace(index);
    // An unordered_map does not move its elements when it grows, so paths returned earlier stay
    // valid.
    Path& path = known->second;
    if (isNew) {
        const size_t size = wideOffsets_ ? 4 : 2;
        // Two copies, so `glyphs_` itself stays at the start of the table.
        BitReader offsets = glyphs_, outline = glyphs_;
        offsets.take(index * size);
        outline.take(wideOffsets_ ? offsets.number() : offsets.word());
        path = readGlyph(outline, library);
    }
    return path;
}

} // namespace platform

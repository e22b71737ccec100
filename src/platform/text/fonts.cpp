/*
 * Finds, opens and caches the fonts and turns their glyphs into paths. A family and style lead to
 * a font file plus flags for what must be synthesised, and each such combination is opened once. A
 * face reads a glyph from FreeType when it is first asked for, scales it to a font size of 1 and
 * keeps it. Characters that a face lacks come from the fallback font, and failing that they become
 * a box. The font folder is read whenever a face opens, so changing it does not affect faces that
 * are already open.
 */
#include "platform/text/fonts.h"

#include "platform/base/trace.h"
#include "platform/data/ascii.h"

#include <algorithm>
#include <filesystem>
#include <fmt/core.h>
#include <ft2build.h>
#include <set>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

namespace platform {

namespace {
struct Files {
    std::string_view plain, bold, italic, boldItalic; // An empty style is synthesised from another.
};
constexpr Files hand = {"opentype/comic-neue/ComicNeue-Bold.otf", "opentype/comic-neue/ComicNeue-Bold.otf",
                        "opentype/comic-neue/ComicNeue-BoldItalic.otf", "opentype/comic-neue/ComicNeue-BoldItalic.otf"};
constexpr Files title = {"opentype/dosis/Dosis-Bold.otf", "opentype/dosis/Dosis-ExtraBold.otf"};
constexpr Files serif = {"truetype/averia-gwf/AveriaSerifGWF-Regular.ttf",
                         "truetype/averia-gwf/AveriaSerifGWF-Bold.ttf", "truetype/averia-gwf/AveriaSerifGWF-Italic.ttf",
                         "truetype/averia-gwf/AveriaSerifGWF-BoldItalic.ttf"};
constexpr Files soft = {"truetype/averia-gwf/AveriaSansGWF-Regular.ttf", "truetype/averia-gwf/AveriaSansGWF-Bold.ttf",
                        "truetype/averia-gwf/AveriaSansGWF-Italic.ttf",
                        "truetype/averia-gwf/AveriaSansGWF-BoldItalic.ttf"};
// Even the plain style is a bold file here, so text in this family is bold without asking for it.
constexpr Files softBold = {soft.bold, soft.bold, soft.boldItalic, soft.boldItalic};
constexpr Files gothic = {"truetype/open-sans/OpenSans-Semibold.ttf", "truetype/open-sans/OpenSans-ExtraBold.ttf",
                          "truetype/open-sans/OpenSans-SemiboldItalic.ttf",
                          "truetype/open-sans/OpenSans-ExtraBoldItalic.ttf"};
constexpr Files sans = {
    "truetype/liberation2/LiberationSans-Regular.ttf", "truetype/liberation2/LiberationSans-Bold.ttf",
    "truetype/liberation2/LiberationSans-Italic.ttf", "truetype/liberation2/LiberationSans-BoldItalic.ttf"};
constexpr Files wide = {"truetype/dejavu/DejaVuSans.ttf", "truetype/dejavu/DejaVuSans-Bold.ttf"};

// The names are compared without regard to case.
struct Family {
    std::string_view name;
    Files files;
};
constexpr Family families[] = {
    {"arial", sans}, // The first entry is the default for unknown names.
    {"verdana", wide},
    {"creativeblock bb", hand},
    {"creativeblock bb bold", hand},
    {"webletterer bb", hand},
    {"anime ace", hand},
    {"ghostkid aoe", title},
    {"billy serif", serif},
    {"billy light", soft},
    {"billy bold", softBold},
    {"franklin gothic", gothic},
    {"franklin gothic medium", gothic},
};
constexpr std::string_view widest = wide.plain; // The fallback font, which has the most glyphs.

std::string& folder() {
    static std::string chosen = [] { // Tools lie one folder below the game.
        // The link leads to the running executable. A program with a content folder beside it uses
        // that one, and any other program looks one folder higher.
        const std::filesystem::path here = std::filesystem::read_symlink("/proc/self/exe").parent_path();
        const bool beside = std::filesystem::exists(here / "content");
        return ((beside ? here : here.parent_path()) / "content/fonts").string();
    }();
    return chosen;
}

FT_Library library() {
    static FT_Library opened = [] {
        FT_Library library = nullptr;
        // A failed start leaves the library null. Faces then open without a file and show boxes,
        // and no second attempt is made.
        if (FT_Init_FreeType(&library)) trace("Fonts :: FreeType does not start");
        return library;
    }();
    return opened;
}

// Converts a FreeType outline (font units, y up) to a path (size 1, y down).
struct Writer {
    Path& path;
    double unit;

    // With 1000 units to the em, `unit` is 0.001 and the point (500, 700) becomes (0.5, -0.7).
    Point place(const FT_Vector* v) const { return {v->x * unit, -v->y * unit}; }

    // FreeType passes the writer back through the untyped pointer. A result other than 0 would
    // stop the decomposition.
    static int move(const FT_Vector* to, void* self) {
        auto& w = *static_cast<Writer*>(self);
        w.path.moveTo(w.place(to));
        return 0;
    }
    static int line(const FT_Vector* to, void* self) {
        auto& w = *static_cast<Writer*>(self);
        w.path.lineTo(w.place(to));
        return 0;
    }
    static int conic(const FT_Vector* control, const FT_Vector* to, void* self) {
        auto& w = *static_cast<Writer*>(self);
        w.path.curveTo(w.place(control), w.place(to));
        return 0;
    }
    static int cubic(const FT_Vector* b, const FT_Vector* c, const FT_Vector* d, void* self) {
        auto& w = *static_cast<Writer*>(self);
        w.path.cubicTo(w.place(b), w.place(c), w.place(d), 0.001);
        return 0;
    }
};

// The missing-glyph box, shown when no font has the character.
Glyph boxGlyph() {
    Glyph glyph{.advance = 0.6};
    glyph.outline.add(Rectangle::ofEdges(0.05, -0.7, 0.55, 0));
    glyph.outline.add(Rectangle::ofEdges(0.5, -0.65, 0.1, -0.05)); // The reversed winding makes a hole.
    return glyph;
}
} // namespace

void setFontFolder(std::string native) { folder() = std::move(native); }

std::vector<std::string> fontFiles() {
    // Families and styles share files, and the set lists each file once, in sorted order.
    std::set<std::string> all;
    for (const Family& family : families)
        for (const std::string_view file :
             {family.files.plain, family.files.bold, family.files.italic, family.files.boldItalic})
            if (!file.empty()) all.emplace(file);
    return {all.begin(), all.end()};
}

// Owns the FreeType face and closes it. It is created only after the file has opened, so `face` is
// not null in practice.
struct Face::File {
    FT_Face face = nullptr;
    bool makeBold, makeItalic;
    ~File() { FT_Done_Face(face); }
};

Face::Face(std::string_view file, bool makeBold, bool makeItalic) {
    const std::string path = fmt::format("{}/{}", folder(), file);
    FT_Face face = nullptr;
    // After a failure the face stays usable: it keeps the default ascent and descent, and its
    // glyphs come from the fallback font.
    if (!library() || FT_New_Face(library(), path.c_str(), 0, &face)) {
        trace("Fonts :: no font file {}", path);
        return;
    }
    file_ = std::make_unique<File>(face, makeBold, makeItalic);
    ascent_ = double(face->ascender) / face->units_per_EM;
    // FreeType gives the descender as a negative number below the baseline. With 2000 units to the
    // em, -500 becomes 0.25.
    descent_ = -double(face->descender) / face->units_per_EM;
}

// The destructor stands here because the pointer to File can only be deleted where File is
// complete.
Face::~Face() = default;

const Glyph& Face::glyph(char32_t letter) const {
    const auto known = glyphs_.find(letter);
    // References into an unordered_map survive its growth, so a layout can keep pointers to these
    // glyphs.
    return known != glyphs_.end() ? known->second : glyphs_.emplace(letter, read(letter)).first->second;
}

Glyph Face::read(char32_t letter) const {
    const FT_UInt index = file_ ? FT_Get_Char_Index(file_->face, letter) : 0;
    // Index 0 means that the font lacks the character, and a face without a file takes the same
    // path. The comparison with `rest` stops the fallback font from asking itself forever.
    if (!index) {
        static const Face rest(widest, false, false);
        return this == &rest ? boxGlyph() : rest.glyph(letter);
    }
    FT_Face face = file_->face;
    // Without scaling, FreeType delivers the outline and its metrics in font units. A glyph that
    // isn't an outline, such as a bitmap, can't become a path.
    if (FT_Load_Glyph(face, index, FT_LOAD_NO_SCALE) || face->glyph->format != FT_GLYPH_FORMAT_OUTLINE)
        return boxGlyph();
    FT_Outline& outline = face->glyph->outline;
    FT_Pos advance = face->glyph->metrics.horiAdvance;
    if (file_->makeBold) {
        // The strokes gain a 28th of the em, and the advance grows with them to keep the spacing.
        // A glyph with no advance, such as a combining mark, must stay without one.
        const FT_Pos weight = face->units_per_EM / 28;
        FT_Outline_Embolden(&outline, weight);
        if (advance) advance += weight;
    }
    if (file_->makeItalic) {
        // The numbers are 16.16 fixed point, so 0x3600 is about 0.21. A point 1000 units above the
        // baseline moves 211 to the right, while the baseline stays where it is.
        const FT_Matrix slant = {0x10000, 0x3600, 0, 0x10000};
        FT_Outline_Transform(&outline, &slant);
    }
    Glyph glyph;
    const double unit = 1.0 / face->units_per_EM;
    glyph.advance = advance * unit;
    Writer writer{glyph.outline, unit};
    const FT_Outline_Funcs steps = {Writer::move, Writer::line, Writer::conic, Writer::cubic, 0, 0};
    FT_Outline_Decompose(&outline, &steps, &writer);
    return glyph;
}

const Face& faceOf(std::string_view family, bool bold, bool italic) {
    const auto found =
        std::ranges::find_if(families, [&](auto& known) { return equalsIgnoreCase(known.name, family); });
    const Files& files = found == std::end(families) ? families[0].files : found->files;

    std::string_view file = files.plain;
    // Both effects are assumed to be synthesised until a file provides them. Bold italic Verdana
    // has no file of its own, so it takes the bold file and only the slant is made.
    bool makeBold = bold, makeItalic = italic;
    if (bold && italic && !files.boldItalic.empty()) file = files.boldItalic, makeBold = makeItalic = false;
    else if (bold && !files.bold.empty()) file = files.bold, makeBold = false;
    else if (italic && !files.italic.empty()) file = files.italic, makeItalic = false;

    struct Opened {
        std::string_view file;
        bool madeBold, madeItalic;
        std::unique_ptr<Face> face;
    };
    // The key is the file and not the family, so families with the same files share their faces.
    // The pointers keep a face at its address while the vector grows. A face whose file failed to
    // open is kept as well, so the failure is traced once.
    static std::vector<Opened> opened;
    for (const Opened& o : opened)
        if (o.file == file && o.madeBold == makeBold && o.madeItalic == makeItalic) return *o.face;
    opened.push_back({file, makeBold, makeItalic, std::make_unique<Face>(file, makeBold, makeItalic)});
    return *opened.back().face;
}

} // namespace platform

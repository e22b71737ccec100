#pragma once
// Sample definitions of every kind that a clip file can hold.

#include "clip_file.h"
#include "pictures.h"

namespace platform {

// Two squares side by side, red and green, with a blue wall between them. Each edge is drawn once, in pieces.
inline std::string twoSquares(int id) {
    BitWriter out = words({id});
    out.box({0, 0, 20, 10});
    addSolidFills(out, {0xFFFF0000, 0xFF00FF00});
    out.u8(1), out.u16(40), out.color(0xFF0000FF);
    addEdges(out, {{200, 0, 2, 1, 1, {{0, 200}}}, // the wall, downwards
                   {200, 200, 0, 1, 0, {{-200, 0}}},
                   {0, 0, 0, 1, 0, {{200, 0}}},
                   {0, 0, 1, 0, 0, {{0, 200}}}, // against the others
                   {200, 0, 0, 2, 0, {{200, 0}, {0, 200}, {-200, 0}}}});
    return tag(Tag::Shape3, out);
}

// Red with a grey line; above it, under styles of its own, a blue leaf.
inline std::string restyledShape(int id) {
    BitWriter out = words({id}), styles;
    out.box({0, 0, 20, 10});
    addSolidFills(out, {0xFFFF0000});
    out.u8(1), out.u16(20), out.color(0xFF808080);
    addSolidFills(styles, {0xFF00FF00, 0xFF0000FF});
    styles.u8(0);
    addEdges(out, {{0, 0, 0, 1, 1, {{200, 0}, {0, 200}, {-200, -200}}},
                   {100, 100, 0, 2, 0, {{0, 100, true, 100, 0}, {-100, -100}}, styles.data()}});
    return tag(Tag::Shape3, out);
}

// A focal gradient, the picture `picture` in natural size at (3, 4), and a line with all that a line can have.
inline std::string finestShape(int id, int picture) {
    BitWriter out = words({id});
    out.box({0, 0, 10, 10}), out.box({0, 0, 10, 10});
    out.u8(0b100); // the non-zero rule
    out.u8(2);
    out.u8(0x13), out.matrix({0.5, 0, 0, 0.5, 5, 5}), out.align();
    out.bits(0b0101, 4), out.bits(2, 4); // reflected, in linear light, two stops
    out.u8(0), out.color(0xFFFFFFFF), out.u8(255), out.color(0x00000000);
    out.fixed8(-0.5);
    out.u8(0x43), out.u16(picture), out.matrix({20, 0, 0, 20, 3, 4}); // neither smoothed nor repeated
    out.u8(1);
    out.u16(60);
    out.bits(0b1010'0100, 8); // square cap, miter join; its width does not follow the horizontal scale
    out.bits(0b0000'0101, 8); // not closed, no cap at the end
    out.u16(5 << 8), out.color(0xFF000000);
    addEdges(out, {{0, 0, 0, 1, 1, {{200, 0}, {0, 200}}}, {0, 0, 0, 2, 0, {{0, 200}, {200, 0}}}});
    return tag(Tag::Shape4, out);
}

// A red square that becomes a blue one of twice the size.
inline std::string growingSquare(int id) {
    BitWriter out = words({id}), start, end;
    out.box({0, 0, 10, 10}), out.box({0, 0, 20, 20});
    start.u8(1), start.u8(0), start.color(0xFFFF0000), start.color(0xFF0000FF), start.u8(0);
    addEdges(start, {{0, 0, 0, 1, 0, squareEdges(200)}});
    addEdges(end, {{0, 0, 0, 0, 0, {{400, 0}, {0, 200, true, 0, 200}, {-400, 0}, {0, -400}}}});
    out.u32(static_cast<uint32_t>(start.data().size()));
    out.raw(start.data() + end.data());
    return tag(Tag::Morph, out);
}

// "Round" in bold. Its only letter is a square of half the font's height.
inline std::string squareFont(int id) {
    BitWriter out = words({id});
    out.u8(0b101), out.u8(0);
    out.u8(5), out.raw("Round"), out.u16(1);
    out.u16(4), out.u16(0); // where the letter is, and what follows the letters
    addEdges(out, {{0, 0, 0, 1, 0, squareEdges(10240)}});
    return tag(Tag::Font3, out);
}

// Two green letters of 10 units, 15 apart, from (101, 2) on.
inline std::string staticText(int id, int font) {
    BitWriter out = words({id});
    out.box({0, 0, 100, 10}), out.matrix(Matrix::moved(100, 0));
    out.u8(1), out.u8(12);
    out.u8(0b10001111), out.u16(font), out.color(0xFF00FF00), out.u16(20), out.u16(40), out.u16(200);
    out.u8(2);
    for (int i = 0; i < 2; ++i) out.bits(0, 1), out.bits(300, 12);
    out.u8(0);
    return tag(Tag::StaticText2, out);
}

inline std::string editText(int id, int font) {
    BitWriter out = words({id});
    out.box({5, 0, 50, 20});
    out.u8(0b11101111); // text, word wrap, lines, to be read only, colour, length, font
    out.u8(0b00110010); // layout, not to be selected, html
    out.u16(font), out.u16(360), out.color(0xFF123456), out.u16(30);
    out.u8(2), out.u16(20), out.u16(40), out.u16(60), out.u16(-40);
    out.text("variable"), out.text("<b>Hi</b>");
    return tag(Tag::EditText, out);
}

// One thing for up, two for over and down, one as the area.
inline std::string button(int id, int one, int other) {
    BitWriter out = words({id});
    out.u8(0), out.u16(0);
    const auto part = [&](int states, int what, int depth) {
        out.u8(states), out.u16(what), out.u16(depth), out.matrix({}), out.u8(0); // no colours
    };
    part(0b0111, one, 1);
    part(0b0110, other, 2);
    part(0b1000, other, 1);
    out.u8(0);
    return tag(Tag::Button2, out);
}

// --- pictures

inline std::string pictureTag(Tag kind, int id, std::initializer_list<std::string> parts) {
    BitWriter out = words({id});
    for (const std::string& part : parts) out.raw(part);
    return tag(kind, out);
}

inline std::string losslessPicture(Tag kind, int id, int form, int width, int height, std::string data,
                                   int colors = 0) {
    BitWriter head;
    head.u8(form), head.u16(width), head.u16(height);
    if (colors) head.u8(colors - 1);
    return pictureTag(kind, id, {head.data(), deflated(data)});
}

inline std::string jpegWithAlpha(int id, const std::string& jpeg, const std::string& alpha) {
    BitWriter size;
    size.u32(static_cast<uint32_t>(jpeg.size()));
    return pictureTag(Tag::Jpeg3, id, {size.data(), jpeg, deflated(alpha)});
}

// --- a placement with all that it can carry: see the test

inline std::string richPlacement(int depth, int what) {
    BitWriter out;
    out.u8(0b10011110); // scripts, ratio, colours, matrix, what
    out.u8(0b00100111); // visible, cache, blend, filters
    out.u16(depth), out.u16(what);
    out.matrix(Matrix::scaled(2, 0.5)), out.align();
    out.bits(0b11, 2), out.bits(10, 4);
    for (int value : {128, 256, 0, 128, -255, 0, 17, 0}) out.bits(value, 10);
    out.u16(65535);
    out.u8(2);
    out.u8(0), out.color(0x80112233), out.fixed(5), out.fixed(300), out.fixed(3.14159265), out.fixed(7);
    out.fixed8(1.5), out.u8(0b10100011);
    out.u8(3), out.color(0xFFAAAAAA), out.color(0xFF555555), out.fixed(1), out.fixed(2), out.fixed(0), out.fixed(3);
    out.fixed8(1), out.u8(0b00110010);
    out.u8(3), out.u8(1), out.u8(0);
    out.raw("scripts that nobody reads");
    return tag(Tag::Place3, out);
}

// Everything above in one clip.
inline File richClip() {
    const std::string pixel("\x80\0\0\0", 4), jpeg = jpegFile(8, 8, 0x606060);
    const std::string tags = losslessPicture(Tag::Lossless2, 1, 5, 1, 1, pixel) +
                             jpegWithAlpha(2, jpeg, std::string(64, 'x')) +
                             pictureTag(Tag::Jpeg2, 3, {pngFile(1, 1, {0x80FF0000})}) + twoSquares(4) +
                             restyledShape(5) + finestShape(6, 1) + finestShape(7, 2) + growingSquare(8) +
                             squareFont(9) + staticText(10, 9) + editText(11, 9) + button(12, 4, 5) +
                             sprite(13, richPlacement(1, 6) + richPlacement(2, 7) + showFrame +
                                            place({.depth = 1, .character = 3, .changes = true}) + showFrame);
    std::string shown;
    for (int id = 1; id <= 13; ++id) shown += place({.depth = id, .character = id, .name = "child"});
    return clipFile(tags + shown + showFrame + place({.depth = 8, .changes = true, .matrix = Matrix::moved(1, 2)}) +
                    showFrame + endTag);
}

} // namespace platform

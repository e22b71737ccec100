/*
 * Builders for test art: paths become figures, figures become measured art, and art or images
 * become draw commands that painted() runs on a fresh canvas and returns as pixels.
 */
#pragma once
// Small art for the painter's tests.

#include "platform/paint/Painter.h"

namespace platform {

// Ends with an explicit line back to the first corner, so n corners give n + 1 points and a stroke
// is closed too. The list must not be empty, because its first element is read again after the
// loop.
inline Path polygon(std::initializer_list<Point> corners) {
    Path path;
    for (Point p : corners) path.empty() ? path.moveTo(p) : path.lineTo(p);
    path.lineTo(*corners.begin());
    return path;
}

// The corners always follow the same order, which tests of winding rely on when they join two
// rectangles.
inline Path rectangle(double left, double top, double width, double height) {
    return polygon({{left, top}, {left + width, top}, {left + width, top + height}, {left, top + height}});
}

inline Figure filled(Path path, Color color) { return {.path = std::move(path), .fill = {.color = color}}; }

inline Figure lined(Path path, double width, Color color = 0xFF000000) {
    return {.path = std::move(path), .isStroke = true, .stroke = {.width = width, .fill = {.color = color}}};
}

inline SharedArt artOf(std::vector<Figure> figures) {
    auto art = std::make_shared<Art>();
    art->figures = std::move(figures);
    // Must come after the figures are set, since it can only measure those it finds.
    art->measure();
    return art;
}

using Commands = std::vector<DrawList::Command>;

inline DrawList::Command shown(SharedArt art, const Matrix& matrix = {}) {
    return {.kind = DrawList::Kind::Art, .matrix = matrix, .art = std::move(art)};
}

// Takes the pixels by value and moves them into a shared image, so a caller can go on using and
// changing its own.
inline DrawList::Command shown(Pixels pixels, const Matrix& matrix = {}, bool smooth = true) {
    return {.kind = DrawList::Kind::Picture,
            .smooth = smooth,
            .matrix = matrix,
            .picture = std::make_shared<const Pixels>(std::move(pixels))};
}

inline Pixels painted(Commands commands, int width, int height, Quality quality = Quality::Low, uint32_t ground = 0) {
    DrawList list;
    list.commands = std::move(commands);
    Pixels pixels(width, height, ground);
    paintOnce(list, pixels, quality);
    return pixels;
}

} // namespace platform

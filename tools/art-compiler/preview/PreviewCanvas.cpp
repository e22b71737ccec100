/*
 * Draws art and annotations into a pixel surface. Art goes straight to the surface through
 * `toPixels_`, while lines and labels are first built as figures in pixel coordinates and then go
 * through `paint`, which applies no matrix. That split is why zooming moves annotations but
 * doesn't thicken or enlarge them.
 */
#include "art-compiler/preview/PreviewCanvas.h"

#include "platform/display/Shape.h"
#include "platform/paint/png.h"
#include "platform/text/fonts.h"
#include "platform/text/utf8.h"

#include <stdexcept>

namespace art {

// The matrix first moves the area's corner to the origin and then scales: with x = 10 and scale 2,
// the position 15 lands on pixel 10.
PreviewCanvas::PreviewCanvas(const Rectangle& area, double scale, Color background)
    : area_(area), toPixels_(Matrix::scaled(scale, scale) * Matrix::moved(-area.x, -area.y)) {
    // The size is checked as doubles, before the casts to int. The negated condition also rejects
    // NaN, for which each comparison is false.
    const double width = std::ceil(area.width * scale), height = std::ceil(area.height * scale);
    if (!(width >= 1 && height >= 1 && width * height <= Pixels::maxArea))
        throw std::runtime_error("the picture would be empty or too large");
    surface_ = make<Surface>(static_cast<int>(width), static_cast<int>(height), false, background);
}

void PreviewCanvas::draw(const DisplayObject& object, const Matrix& matrix, float alpha) {
    drawInto(*surface_, object, toPixels_ * matrix, {.color = {.alphaFactor = alpha}});
}

void PreviewCanvas::line(Point from, Point to, Color color, double width) {
    Figure figure{.isStroke = true, .stroke = {.width = width, .fill = {.color = color}}};
    figure.path.moveTo(toPixels_.apply(from));
    figure.path.lineTo(toPixels_.apply(to));
    paint({figure});
}

void PreviewCanvas::box(const Rectangle& box, Color color, double width) {
    const Point corners[] = {
        {box.left(), box.top()}, {box.right(), box.top()}, {box.right(), box.bottom()}, {box.left(), box.bottom()}};
    // The modulo joins the last corner to the first.
    for (int i = 0; i < 4; ++i) line(corners[i], corners[(i + 1) % 4], color, width);
}

void PreviewCanvas::label(const std::string& text, Point at, Color color) {
    constexpr double size = 13;
    Path path;
    double width = 0;
    for (const char32_t letter : decodeUtf8(text)) {
        const Glyph& glyph = faceOf("Arial", true, false).glyph(letter);
        path.steps.insert(path.steps.end(), glyph.outline.steps.begin(), glyph.outline.steps.end());
        // Outlines are scaled by the font size and shifted by the advances so far, which makes the
        // text one path starting at the origin.
        for (const Point p : glyph.outline.points) path.points.push_back(p * size + Point{width, 0});
        width += glyph.advance * size;
    }
    Point pen = toPixels_.apply(at);
    // The outer max wins if the text is wider than the picture, so its beginning stays visible.
    pen.x = std::max(2.0, std::min(pen.x, surface_->width() - width - 2));
    pen.y = std::max(size, std::min(pen.y, surface_->height() - 4.0));
    for (Point& p : path.points) p = p + pen;
    // The halo comes first, so that the letters cover its inner half.
    paint({{.path = path, .isStroke = true, .stroke = {.width = 3.5, .fill = {.color = 0xFFFFFFFF}}},
           {.path = path, .nonZero = true, .fill = {.color = color}}});
}

void PreviewCanvas::save(const std::string& path) const {
    if (!writePng(path, *surface_->pixels())) throw std::runtime_error(path + " can't be written");
}

void PreviewCanvas::paint(std::vector<Figure> figures) {
    auto shape = std::make_shared<Art>();
    shape->figures = std::move(figures);
    shape->measure();
    drawInto(*surface_, *make<Shape>(std::move(shape)));
}

} // namespace art

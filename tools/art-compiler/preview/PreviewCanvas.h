#pragma once
#include "art-compiler/names.h"
#include "platform/display/snapshot.h"
#include "platform/paint/Art.h"

#include <string>

namespace art {

// A picture that the preview tools draw art and annotations on. Positions are in the art's units, while line widths and
// labels keep their size in pixels.
class PreviewCanvas {
public:
    // Shows `area` at `scale`. Throws if the picture would be empty or too large.
    PreviewCanvas(const Rectangle& area, double scale, Color background = 0xFFFFFFFF);

    void draw(const DisplayObject& object, const Matrix& matrix = {}, float alpha = 1);
    void line(Point from, Point to, Color color, double width = 1);
    void box(const Rectangle& box, Color color, double width = 1.5);
    // Writes a text with a white halo. `at` is the start of its baseline, which is moved to keep it in the picture.
    void label(const std::string& text, Point at, Color color = 0xFF202030);

    const Rectangle& area() const { return area_; }
    double scale() const { return toPixels_.a; }
    const Ref<Surface>& surface() const { return surface_; }
    // Writes a PNG file, and throws on failure.
    void save(const std::string& path) const;

private:
    void paint(std::vector<Figure> figures);

    Rectangle area_;
    Matrix toPixels_;
    Ref<Surface> surface_;
};

} // namespace art

/*
 * Paints a coloured rectangle with circular holes straight into target pixels, one row at a time.
 * set() stores the colour and holes, and draw() converts them to target space in a paint object,
 * which it hands out again until the matrix, tint or contents change. When that object paints,
 * each row starts fully dark, every circle swaps dark and clear, and gradients are laid on before
 * the row is blended. Row colours are premultiplied, which allows the swap to be a subtraction of
 * whole pixels.
 */
#include "platform/display/Darkness.h"

#include "platform/paint/CustomPaint.h"
#include "platform/paint/DrawList.h"
#include "platform/paint/blend.h"
#include "platform/paint/gradient.h"
#include "platform/paint/pixelMath.h"

namespace platform {

namespace {

class DarknessPaint : public CustomPaint {
public:
    struct Circle {
        Point center;
        double radius;
        bool gradient;
        ColorTable ramp;
    };
    std::vector<Circle> circles; // In target pixels.
    uint32_t color = 0;

    void paint(const PixelView& onto) const override {
        // Wide rows are split so that the buffer stays on the stack with a fixed size of 2048 × 4
        // bytes.
        constexpr int chunkSize = 2048;
        uint32_t colors[chunkSize];
        for (int y = onto.box.top; y < onto.box.bottom; ++y)
            for (int left = onto.box.left; left < onto.box.right; left += chunkSize) {
                const Row row{y, left, std::min(left + chunkSize, onto.box.right), colors};
                std::fill_n(colors, row.right - left, color);
                // All swaps come before any gradient. A swap subtracts from the dark colour, so
                // each channel must still lie between clear and dark, or it would borrow from its
                // neighbour.
                for (const Circle& circle : circles) invert(row, circle);
                for (const Circle& circle : circles)
                    if (circle.gradient) shade(row, circle);
                blendRow(Blend::Normal)(colors, onto.at(left, y), row.right - left, 255);
            }
    }

private:
    struct Row {
        int y, left, right;
        uint32_t* colors;

        uint32_t& operator[](int x) const { return colors[x - left]; }
        // Returns the columns whose centres lie within the circle.
        std::pair<int, int> span(Point center, double radius) const {
            const double dy = y + 0.5 - center.y;
            // Also catches a zero or negative radius, which the inner edge of a very small bare
            // hole can have.
            if (std::abs(dy) >= radius) return {left, left};
            const double half = std::sqrt(radius * radius - dy * dy);
            // Column x has its centre at x + 0.5. An edge at 3.2 gives column 3, and one at 3.6
            // gives column 4. The same rounding at the right edge yields an exclusive end.
            const auto column = [&](double x) { return std::clamp(toPixel(std::ceil(x - 0.5)), left, right); };
            return {column(center.x - half), column(center.x + half)};
        }
    };

    // Swaps dark and clear inside the circle. Only a bare hole is anti-aliased: a gradient must meet the darkness
    // exactly, or a seam would show.
    void invert(const Row& row, const Circle& circle) const {
        const double fringe = circle.gradient ? 0 : 0.5;
        const auto [from, to] = row.span(circle.center, circle.radius + fringe);
        auto [innerFrom, innerTo] = row.span(circle.center, circle.radius - fringe);
        // If the inner circle misses this row, the whole span is fringe. The first loop below then
        // covers all of it and the second nothing.
        if (innerFrom == innerTo) innerFrom = innerTo = to;
        const uint32_t dark = color;
        // Turns dark into 0 and 0 into dark, so a second circle over the same pixel restores the
        // darkness.
        for (int x = innerFrom; x < innerTo; ++x) row[x] = dark - row[x];
        const auto invertPartly = [&](int x) {
            const double distance = (Point{x + 0.5, row.y + 0.5} - circle.center).length();
            // Coverage falls from 255 to 0 across one pixel around the rim. With radius 10, a
            // distance of 9.5 is full, 10 is about half and 10.5 is none.
            const uint32_t coverage = toChannel(float(255 * (circle.radius + fringe - distance)));
            row[x] = faded(row[x], 255 - coverage) + faded(dark - row[x], coverage);
        };
        for (int x = from; x < innerFrom; ++x) invertPartly(x);
        for (int x = innerTo; x < to; ++x) invertPartly(x);
    }

    static void shade(const Row& row, const Circle& circle) {
        const auto [from, to] = row.span(circle.center, circle.radius);
        // Scales distances so that the rim lies at 256 and the result can index the ramp. With
        // radius 64 the step is 4, so a pixel 32 away from the centre uses entry 128.
        const float step = float(256 / circle.radius), dy = float(row.y + 0.5 - circle.center.y) * step;
        float dx = float(from + 0.5 - circle.center.x) * step;
        for (int x = from; x < to; ++x, dx += step) {
            const uint32_t light = circle.ramp[size_t(std::min(255, int(std::sqrt(dx * dx + dy * dy))))];
            // A clear pixel takes the light as it is. Where circles overlap in darkness, the light
            // is laid over the dark colour.
            row[x] = row[x] ? over(light, row[x]) : light;
        }
    }
};

} // namespace

void Darkness::set(Color color, std::vector<Hole> holes) {
    // The tests are negated so that NaN, for which every comparison is false, is erased as well.
    std::erase_if(holes, [](const Hole& hole) {
        return !(hole.radius > 0.01) || !(std::abs(hole.center.x) + std::abs(hole.center.y) + hole.radius < 1e7);
    });
    if (color == color_ && holes == holes_) return;
    color_ = color;
    holes_ = std::move(holes);
    // Without this, draw() would hand out the old paint, since it compares only the matrix and the
    // tint.
    paint_ = nullptr;
    changed();
}

void Darkness::draw(DrawList& list, const Matrix& toTarget, const ColorTransform& color) const {
    if (paint_ && toTarget == paintedTo_ && color == paintedIn_)
        return list.commands.push_back({.kind = DrawList::Kind::Custom, .custom = paint_});
    // One counter serves all objects of this class, so two different paints do not share a
    // revision.
    static uint64_t lastRevision = 0;
    const auto paint = std::make_shared<DarknessPaint>();
    paint->revision = ++lastRevision;
    paint->box = pixelsAround(toTarget.apply(localBounds()));
    paint->color = premultiplied(transformed(color_, color));
    // The determinant is the change in area, so its root is the change in length: a uniform scale
    // of 2 has determinant 4. Taking the absolute value allows for mirroring.
    const double scale = std::sqrt(std::abs(toTarget.determinant()));
    for (const Hole& hole : holes_) {
        const Gradient gradient{.stops = {{hole.centerColor, 0}, {hole.rimColor, 255}}};
        paint->circles.push_back({toTarget.apply(hole.center), hole.radius * scale, hole.gradient,
                                  hole.gradient ? colorTable(gradient, color) : ColorTable{}});
    }
    paint_ = paint;
    paintedTo_ = toTarget;
    paintedIn_ = color;
    list.commands.push_back({.kind = DrawList::Kind::Custom, .custom = paint});
}

} // namespace platform

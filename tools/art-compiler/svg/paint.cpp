/*
 * Converts the paint settings of a style into the platform's fills and strokes. readPaint()
 * chooses between no paint, a plain colour and a gradient. For a gradient, GradientElement gathers
 * the chain of linked elements, from which the stops, the geometry and the spreading are read.
 * Opacity is multiplied into the colours, and a gradient that can't be spread out falls back to
 * one colour. readStroke() receives a finished fill and adds the width, caps and joins.
 */
#include "art-compiler/svg/paint.h"

#include "art-compiler/svg/values.h"

#include <fmt/core.h>

namespace art {

namespace {

// A gradient may take its stops and its settings from another one.
class GradientElement {
public:
    GradientElement(SvgSources& sources, Element element) {
        // The chain runs from the gradient that the shape names to the one linked last. An element
        // without a link ends it, since an empty Element tests false.
        while (element) {
            if (chain_.size() > 16) element.fail("gradients refer to each other in a circle");
            chain_.push_back(element);
            element = element.link().empty() ? Element{} : sources.linked(element, element.link());
        }
    }
    std::string_view text(const char* name) const {
        // The first element that has the attribute wins, so a gradient overrides those it links
        // to.
        for (const Element& element : chain_)
            if (element.has(name)) return element.text(name);
        return {};
    }
    double fraction(const char* name, double otherwise) const {
        const std::string_view value = text(name);
        return value.empty() ? otherwise : readFraction(value);
    }
    std::vector<Element> stops() const {
        // Stops aren't mixed: the first element with any supplies all of them.
        for (const Element& element : chain_) {
            std::vector<Element> found;
            for (const Element& child : element.children())
                if (child.is("stop")) found.push_back(child);
            if (!found.empty()) return found;
        }
        return {};
    }
    const Element& element() const { return chain_.front(); }
    // The bounding box is the default, so a missing attribute counts as true.
    bool spreadsOverBox() const { return text("gradientUnits") != "userSpaceOnUse"; }

private:
    std::vector<Element> chain_;
};

Color colorOf(const Element& element, const Style& style, std::string_view value) {
    try {
        return readColor(value == "currentColor" ? style[Property::Color] : value).value_or(0);
    } catch (const BadValue& bad) { element.fail(bad.what()); }
}

std::vector<Gradient::Stop> readStops(const GradientElement& gradient, double opacity) {
    std::vector<Gradient::Stop> stops;
    for (const Element& element : gradient.stops()) {
        // Starts from an empty style, not from the shape's, so the stops don't inherit from the
        // shape that uses the gradient.
        const Style style = Style().inside(gradient.element()).inside(element);
        const Color color = colorOf(element, style, style[Property::StopColor]);
        const double offset = element.has("offset") ? readFraction(element.text("offset")) : 0;
        // Offsets become steps from 0 to 255: 0.5 gives 127.5, rounded to 128.
        const int ratio = static_cast<int>(std::lround(std::clamp(offset, 0.0, 1.0) * 255));
        // A stop can't lie before the previous one: offsets 0.6 and 0.4 give 153 and 102, and the
        // second is raised to 153. The alpha is the product of the colour's own, the stop's and
        // the shape's.
        stops.push_back({withAlpha(color, alphaOf(color) / 255.0 * style.number(Property::StopOpacity) * opacity),
                         static_cast<uint8_t>(stops.empty() ? ratio : std::max<int>(ratio, stops.back().ratio))});
    }
    return stops;
}

// Returns the transform from the gradient square to the gradient's line or circle.
Matrix readSpan(const GradientElement& source, Gradient& gradient) {
    constexpr double half = Gradient::half;
    if (!gradient.radial) {
        const Point from{source.fraction("x1", 0), source.fraction("y1", 0)},
            to{source.fraction("x2", 1), source.fraction("y2", 0)};
        // The square reaches from -half to half, so its x axis is scaled to half the line. The
        // point (half, 0) thus lands on `to` and (-half, 0) on `from`. The second column is the
        // same vector turned by 90 degrees, which keeps the square undistorted.
        const Point along = (to - from) * (0.5 / half), middle = (from + to) * 0.5;
        return {along.x, along.y, -along.y, along.x, middle.x, middle.y};
    }
    const Point center{source.fraction("cx", 0.5), source.fraction("cy", 0.5)};
    const Point focus{source.fraction("fx", center.x), source.fraction("fy", center.y)};
    const double radius = source.fraction("r", 0.5);
    const Point away = focus - center;
    // The focus is stored as a share of the radius: 0.25 away from the centre with a radius of 0.5
    // gives 0.5. The limit keeps it inside the circle, and a radius of 0 is not divided by.
    gradient.focus = radius > 0 ? std::min(away.length() / radius, 0.99) : 0;
    // The focus is a single number without a direction, so the square is turned until its x axis
    // points from the centre to the focus.
    const double angle = gradient.focus > 0 ? std::atan2(away.y, away.x) : 0, scale = radius / half;
    const double cosine = std::cos(angle) * scale, sine = std::sin(angle) * scale;
    return {cosine, sine, -sine, cosine, center.x, center.y};
}

Fill readGradient(SvgSources& sources, const Element& element, double opacity, const Outline& outline,
                  const Matrix& matrix) {
    const GradientElement source(sources, element);
    Gradient gradient;
    // The kind comes from the element itself and isn't taken from a linked gradient.
    gradient.radial = element.is("radialGradient");
    gradient.stops = readStops(source, opacity);
    if (gradient.stops.empty()) return {.color = 0};
    if (gradient.stops.size() > 15) element.fail("a gradient can have 15 stops at most");
    const std::string_view spread = source.text("spreadMethod");
    gradient.spread = spread == "reflect" ? Gradient::Reflect : spread == "repeat" ? Gradient::Repeat : Gradient::Pad;

    Matrix place = readTransform(source.text("gradientTransform")) * readSpan(source, gradient);
    if (source.spreadsOverBox()) {
        // Maps the unit square onto the outline's bounds: with x 10 and a width of 40, 0.5 becomes
        // 30.
        const Rectangle box = outline.bounds().box();
        place = Matrix{box.width, 0, 0, box.height, box.x, box.y} * place;
    }
    // Taken before the gradient is moved away below. It also serves where the matrix collapses, as
    // with equal end points or a horizontal line whose box has no height.
    const Color last = gradient.stops.back().color;
    if (gradient.stops.size() == 1 || !(matrix * place).invertible()) return {.color = last};
    return {
        .kind = Fill::Shaded, .matrix = matrix * place, .gradient = std::make_shared<Gradient>(std::move(gradient))};
}

} // namespace

std::optional<Fill> readPaint(SvgSources& sources, const Element& element, const Style& style, Property look,
                              const Outline& outline, const Matrix& matrix, double alpha) {
    const std::string_view value = style[look];
    // An empty result means no paint at all, as opposed to a fill that is fully transparent.
    if (value == "none") return {};
    const double opacity =
        style.number(look == Property::Fill ? Property::FillOpacity : Property::StrokeOpacity) * alpha;
    if (!value.starts_with("url(")) {
        const Color color = colorOf(element, style, value);
        return Fill{.color = withAlpha(color, alphaOf(color) / 255.0 * opacity)};
    }
    const Element target = sources.linked(element, linkIn(value));
    if (!target.is("linearGradient") && !target.is("radialGradient"))
        element.fail(fmt::format("a fill can be a colour or a gradient, not a <{}>", target.kind()));
    return readGradient(sources, target, opacity, outline, matrix);
}

Stroke readStroke(const Style& style, Fill fill, double scale) {
    const std::string_view cap = style[Property::StrokeLinecap], join = style[Property::StrokeLinejoin];
    Stroke stroke;
    // The width is scaled, but the miter limit isn't, because it is a ratio of lengths.
    stroke.width = style.number(Property::StrokeWidth) * scale;
    stroke.fill = std::move(fill);
    // Both ends get the same cap. Any value other than "round" and "square" counts as none.
    stroke.startCap = stroke.endCap = cap == "round"    ? Stroke::RoundCap
                                      : cap == "square" ? Stroke::SquareCap
                                                        : Stroke::NoCap;
    stroke.join = join == "round" ? Stroke::RoundJoin : join == "bevel" ? Stroke::BevelJoin : Stroke::MiterJoin;
    stroke.miterLimit = style.number(Property::StrokeMiterlimit);
    return stroke;
}

} // namespace art

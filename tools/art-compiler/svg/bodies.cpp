/*
 * Adds shade and highlight figures to a filled body, depending on its style. `isShaded` tells
 * whether a style asks for either, and `shadingFigures` builds them with the same two tests, so
 * the answers agree.
 */
#include "art-compiler/svg/bodies.h"

#include "art-compiler/svg/shading.h"
#include "art-compiler/svg/values.h"

namespace art {

namespace {

// Compares the fill as written: the same colour given directly doesn't count as the palette's.
bool hasPaletteFill(const Style& style) { return style.declared(Property::Fill) == "var(--color)"; }

// "all" shades every fill and "none" no fill. Other values, including the default "palette", shade
// only palette fills.
bool wantsShade(const Style& style) {
    const std::string_view shading = style[Property::Shading];
    return shading == "all" || (shading != "none" && hasPaletteFill(style));
}

// Details with a fill of their own do not inherit the highlight of the body around them.
bool wantsHighlight(const Style& style) {
    return style[Property::Shine] == "yes" && (hasPaletteFill(style) || wantsShade(style));
}

} // namespace

bool isShaded(const Style& style) { return wantsShade(style) || wantsHighlight(style); }

std::vector<Figure> shadingFigures(const Figure& body, const Style& style, double lineWidth, double scale) {
    const bool fromPalette = hasPaletteFill(style), shades = wantsShade(style), shines = wantsHighlight(style);
    if (body.fill.kind != Fill::Solid || !(shades || shines)) return {};

    const Color color = body.fill.color;
    // A palette fill takes its tones from the style, with the body's opacity. Other fills get a
    // tone derived from their own colour.
    const auto tone = [&](Property property, Color guessed) {
        return Fill{.color = fromPalette ? withAlpha(readColor(style[property]).value_or(0), alphaOf(color) / 255.0)
                                         : guessed};
    };
    // The shading is designed at the size that the player sees.
    Path shown = body.path;
    // At scale 2, a point at 10 is shaded at 20 and brought back to 10 by `back`; line widths are
    // converted likewise. `scale` must not be 0.
    for (Point& p : shown.points) p = p * scale;
    const Matrix back = Matrix::scaled(1 / scale, 1 / scale);
    const ShadingOptions options{.depth = style.number(Property::Depth), .lineWidth = lineWidth * scale};

    std::vector<Figure> figures;
    // Separate parts are shaded one by one, each with its shade before its highlight.
    for (const Region& part : Region(shown, body.nonZero).components()) {
        if (const Region shade = shades ? shadeOf(part, options) : Region(); !shade.empty())
            figures.push_back({.path = shade.path(back), .fill = tone(Property::ShadeColor, shadeTone(color))});
        if (Highlight light = shines ? highlightOf(part, options) : Highlight(); !light.path.empty()) {
            for (Point& p : light.path.points) p = back.apply(p);
            const Stroke pen{.width = light.width / scale, .fill = tone(Property::LightColor, lightTone(color))};
            figures.push_back({.path = std::move(light.path), .isStroke = true, .stroke = pen});
        }
    }
    return figures;
}

} // namespace art

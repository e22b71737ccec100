#pragma once
#include "art-compiler/svg/source.h"

#include <array>

namespace platform::svg {

// What of CSS and of SVG's attributes says how an element looks. The first group passes on to what is inside.
enum class Look : uint8_t {
    Color,
    Fill,
    FillRule,
    FillOpacity,
    Stroke,
    StrokeOpacity,
    StrokeWidth,
    StrokeLinecap,
    StrokeLinejoin,
    StrokeMiterlimit,
    FontFamily,
    FontSize,
    FontWeight,
    FontStyle,
    TextAnchor,
    LastInherited = TextAnchor,
    Visibility,
    TextDecoration,
    Opacity,
    Display,
    Filter,
    ClipPath,
    MixBlendMode,
    Isolation,
    StopColor,
    StopOpacity,
    Count
};

// The values that hold for one element.
class Style {
public:
    Style();                            // SVG's own defaults
    Style inside(const Element&) const; // for an element inside one that has this style

    std::string_view operator[](Look look) const { return values_[static_cast<int>(look)]; }
    double number(Look) const;

private:
    void set(const Element&, std::string_view name, std::string_view value);
    std::array<std::string_view, static_cast<int>(Look::Count)> values_; // texts of the sources, or constants
};

std::vector<CssRule> readRules(std::string_view css);

// Whether this attribute has a meaning here, or at least does no harm.
bool isKnownAttribute(std::string_view name);

} // namespace platform::svg

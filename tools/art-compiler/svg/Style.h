#pragma once
#include "art-compiler/svg/source.h"

#include <array>

namespace art {

// The supported CSS properties and presentation attributes. Those up to LastInherited are inherited.
enum class Property : uint8_t {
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

// The computed style of one element.
class Style {
public:
    Style();                            // Creates SVG's initial values.
    Style inside(const Element&) const; // Computes the style of a child element.

    std::string_view operator[](Property look) const { return values_[static_cast<int>(look)]; }
    double number(Property) const;

private:
    void set(const Element&, std::string_view name, std::string_view value);
    // The values point into the source files or at constants.
    std::array<std::string_view, static_cast<int>(Property::Count)> values_;
};

std::vector<CssRule> readRules(std::string_view css);

// Returns whether an attribute is supported or can safely be ignored.
bool isKnownAttribute(std::string_view name);

} // namespace art

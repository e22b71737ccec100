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
    PaintOrder,
    MainColor, // This and the following up to Shine are the custom properties of palette.css.
    ShadeColor,
    LightColor,
    EdgeColor,
    Ink,
    LineWidth,
    Shading,
    Depth,
    Shine,
    VectorEffect,
    LastInherited = VectorEffect,
    Merge,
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

    // Returns a property's value, with "var(--name)" resolved.
    std::string_view operator[](Property property) const;
    // Returns a property's value as it was written.
    std::string_view declared(Property property) const { return values_[static_cast<int>(property)]; }
    // Returns whether the stroke has the same width at every scale, as the palette's outline has.
    bool hasFixedLine() const;
    double number(Property) const;

private:
    void set(const Element&, std::string_view name, std::string_view value);
    // The values point into the source files or at constants.
    std::array<std::string_view, static_cast<int>(Property::Count)> values_;
};

// Parses a style sheet, and appends the links of its "@import" lines to `imports`.
std::vector<CssRule> readRules(std::string_view css, std::vector<std::string>& imports);

// Returns whether an attribute is supported or can safely be ignored.
bool isKnownAttribute(std::string_view name);

} // namespace art

/*
 * Resolves an element into the Object to draw, following links until it reaches something other
 * than a <use>. readObject() takes the name from the outermost element, then has add() merge each
 * element of the chain into the same Object. Transforms and styles build on those merged before,
 * so the chain must be walked from the outside in. Unknown attributes and blend modes that a clip
 * lacks end the reading with an error.
 */
#include "art-compiler/svg/objects.h"

#include "art-compiler/svg/filterEffects.h"
#include "art-compiler/svg/values.h"

#include <algorithm>
#include <fmt/core.h>

namespace art {

namespace {

Blend readBlend(const Style& style) {
    constexpr std::pair<std::string_view, Blend> modes[] = {
        {"multiply", Blend::Multiply}, {"screen", Blend::Screen},         {"lighten", Blend::Lighten},
        {"darken", Blend::Darken},     {"difference", Blend::Difference}, {"plus-lighter", Blend::Add},
        {"overlay", Blend::Overlay},   {"hard-light", Blend::HardLight}};
    const std::string_view mode = style[Property::MixBlendMode];
    for (const auto& [name, blend] : modes)
        if (mode == name) return blend;
    if (mode != "normal") throw BadValue(fmt::format("the blend mode \"{}\" can't be expressed in a clip", mode));
    // Isolation matters just for the normal mode; the other modes have returned by now.
    return style[Property::Isolation] == "isolate" ? Blend::Layer : Blend::Normal;
}

// Adds what one element of the chain says.
void add(Object& object, SvgSources& sources, const Element& element) {
    for (pugi::xml_attribute attribute : element.node.attributes())
        if (!isKnownAttribute(attribute.name()))
            element.fail(fmt::format("the attribute \"{}\" is unknown", attribute.name()));
    object.chain.push_back(element);
    // The style so far is the parent, so the linked element inherits from the <use> that leads to
    // it.
    const Style style = object.style = object.style.inside(element);
    object.matrix = object.matrix * readTransform(element.text("transform"));
    // Once set by one element of the chain, these flags stay set; an inner element can't undo
    // them.
    object.isOmitted = object.isOmitted || style[Property::Display] == "none";
    object.isHidden = object.isHidden || style[Property::Visibility] == "hidden";
    object.isMerged = object.isMerged || style[Property::Merge] == "yes";
    // Each factor is clamped before it is multiplied: 0.5 on a <use> and 0.5 on its target give
    // 0.25, and a 3 counts as 1.
    object.opacity *= std::clamp(style.number(Property::Opacity), 0.0, 1.0);
    const Filters filters = readFilters(element, style);
    // The inner element's filters go in front, because they apply to the picture before those of
    // the <use> around it.
    object.filters.insert(object.filters.begin(), filters.begin(), filters.end());
    // A normal mode leaves that of an outer element in place, while any other replaces it.
    if (const Blend blend = readBlend(style); blend != Blend::Normal) object.blend = blend;
    // The matrix is copied as it stands here, with this element's transform but without what later
    // elements of the chain add.
    if (style[Property::ClipPath] != "none")
        object.clipPaths.push_back({sources.linked(element, linkIn(style[Property::ClipPath])), object.matrix});
}

} // namespace

std::string_view Object::text(const char* attribute) const {
    for (const Element& link : chain)
        if (link.has(attribute)) return link.text(attribute);
    return {};
}

Object readObject(SvgSources& sources, Element element, const Matrix& outer, const Style& outside) {
    Object object{.matrix = outer, .style = outside};
    // If data-name exists, it decides alone: an empty one leaves the object unnamed even if there
    // is an id.
    object.isNamed = element.has("data-name") ? !element.text("data-name").empty() : element.has("id");
    if (object.isNamed) object.name = element.text(element.has("data-name") ? "data-name" : "id");
    add(object, sources, element);
    while (element.is("use")) {
        // Without this limit, links that form a circle would keep the loop running forever.
        if (object.chain.size() > 32) element.fail("a <use> refers to itself");
        // `element` is about to become the target, but the position and size are still read from
        // the <use>.
        const Element use = element;
        const Point at{use.number("x"), use.number("y")};
        element = sources.linked(use, use.link());
        if (element.has("data-repeat")) element.fail("a <use> can't link to a repeat: put the repeat into a group");
        if (element.is("symbol") && element.has("viewBox")) {
            if (!use.has("width") || !use.has("height")) use.fail("a <symbol> with a viewBox needs width and height");
            // The position is part of the target box here, so no separate shift is added.
            object.matrix = object.matrix * fitted(readBox(element.text("viewBox")),
                                                   {at.x, at.y, use.number("width"), use.number("height")},
                                                   element.text("preserveAspectRatio"));
        } else object.matrix = object.matrix * Matrix::moved(at.x, at.y);
        // Comes after the shift, so that the target's own transform acts inside the shifted space.
        add(object, sources, element);
    }
    object.element = element;
    return object;
}

} // namespace art

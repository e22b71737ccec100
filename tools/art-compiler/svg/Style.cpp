/*
 * Works out which CSS values apply to an SVG element. `readRules` turns a style sheet into rules
 * sorted by specificity. `Style::inside` copies the parent's style, resets what isn't inherited,
 * and then passes imported rules, attributes, the file's own rules and the style attribute to
 * `set`, each overriding the ones before. Values stay as written, and "var()" is followed only
 * when one is read. The tables at the top decide which names are stored, refused or ignored.
 */
#include "art-compiler/svg/Style.h"

#include "art-compiler/svg/values.h"

#include <algorithm>
#include <fmt/core.h>

namespace art {

namespace {

// `otherwise` is the initial value, to which a property that isn't inherited also returns in every
// child.
struct PropertyInfo {
    std::string_view name, otherwise;
};

// In the order of Property.
constexpr PropertyInfo properties[] = {{"color", "black"},
                                       {"fill", "black"},
                                       {"fill-rule", "nonzero"},
                                       {"fill-opacity", "1"},
                                       {"stroke", "none"},
                                       {"stroke-opacity", "1"},
                                       {"stroke-width", "1"},
                                       {"stroke-linecap", "butt"},
                                       {"stroke-linejoin", "miter"},
                                       {"stroke-miterlimit", "4"},
                                       {"font-family", "Arial"},
                                       {"font-size", "16"},
                                       {"font-weight", "normal"},
                                       {"font-style", "normal"},
                                       {"text-anchor", "start"},
                                       {"paint-order", "normal"},
                                       {"--color", "black"},
                                       {"--shade", "black"},
                                       {"--light", "white"},
                                       {"--edge", "#4b2e39"},
                                       {"--ink", "#4b2e39"},
                                       {"--line", "1"},
                                       {"--shading", "palette"},
                                       {"--depth", "1"},
                                       {"--shine", "no"},
                                       {"vector-effect", "none"},
                                       {"--merge", "no"},
                                       {"visibility", "visible"},
                                       {"text-decoration", "none"},
                                       {"opacity", "1"},
                                       {"display", "inline"},
                                       {"filter", "none"},
                                       {"clip-path", "none"},
                                       {"mix-blend-mode", "normal"},
                                       {"isolation", "auto"},
                                       {"stop-color", "black"},
                                       {"stop-opacity", "1"}};
// This compares only the number of entries. A new property needs its row at the same position as
// its enumerator, or the properties after it would swap names and defaults.
static_assert(std::size(properties) == static_cast<size_t>(Property::Count));

// Unsupported properties that would change the picture, with the values at which they have no effect.
struct Missing {
    // For example, "stroke-dasharray" may be "none" or "0", while a value such as "4 2" is
    // reported as an error by `set`.
    std::string_view name, harmless, alsoHarmless = {};
};
constexpr Missing missing[] = {{"mask", "none"},
                               {"stroke-dasharray", "none", "0"},
                               {"marker", "none"},
                               {"marker-start", "none"},
                               {"marker-mid", "none"},
                               {"marker-end", "none"},

                               {"writing-mode", "lr-tb", "horizontal-tb"},
                               {"letter-spacing", "normal", "0"},
                               {"clip-rule", "nonzero"},
                               {"transform", "none"},
                               {"transform-origin", "0 0"},
                               {"transform-box", "view-box"}};

// Attributes that are read elsewhere, and those that only matter to browsers and drawing programs.
constexpr std::string_view otherAttributes =
    " id class style d x y width height rx ry cx cy r x1 y1 x2 y2 points transform href viewBox"
    " preserveAspectRatio dx dy version xmlns baseProfile enable-background overflow pathLength role"
    " tabindex cursor pointer-events shape-rendering text-rendering image-rendering color-rendering"
    " color-interpolation color-interpolation-filters clipPathUnits font font-variant font-stretch"
    " dominant-baseline alignment-baseline baseline-shift direction word-spacing line-height white-space"
    " clip stroke-dashoffset data-name data-frame data-hold data-frames data-labels data-on data-motion"
    " data-filter data-box data-text data-repeat data-vary ";

// The list is taken by reference because callers compare the result with its end and subtract its
// start to get an index: "fill" is at 1, which is Property::Fill.
template <class List> auto find(const List& list, std::string_view name) {
    return std::find_if(std::begin(list), std::end(list), [&](const auto& entry) { return entry.name == name; });
}

// Each part that the selector names must match, and an empty part matches everything. So
// "path.big" needs both the element and the class, while "*" applies to all elements.
bool applies(const CssRule& rule, const Element& element, const std::vector<std::string_view>& classes) {
    if (!rule.element.empty() && rule.element != element.kind()) return false;
    if (!rule.id.empty() && rule.id != element.text("id")) return false;
    return rule.className.empty() || std::ranges::count(classes, rule.className);
}

// A misspelt colour would otherwise silently draw nothing.
void checkClasses(const Element& element, const std::vector<std::string_view>& classes) {
    const SvgFile& file = *element.file;
    if (file.imports.empty() && !file.rules.empty()) return; // drawing programs leave unused classes behind
    for (const std::string_view name : classes)
        if (!std::ranges::count(file.rules, name, &CssRule::className) &&
            !std::ranges::count(file.importedRules, name, &CssRule::className))
            element.fail(fmt::format("the class \"{}\" is not defined{}", name,
                                     file.imports.empty() ? ": import /palette.css" : ""));
}

// Returns names and values in the order written, so that a repeated property ends with its last
// value. They are views into `css`, which has to outlive them.
std::vector<std::pair<std::string_view, std::string_view>> declarations(std::string_view css) {
    std::vector<std::pair<std::string_view, std::string_view>> result;
    for (std::string_view one : parts(css, ';')) {
        // Only the first colon separates, so a value may contain more of them.
        const size_t colon = one.find(':');
        if (colon == one.npos) throw BadValue(fmt::format("\":\" is missing in \"{}\"", one));
        std::string_view value = trimmed(one.substr(colon + 1));
        // The marker is 10 characters long, so "red !important" leaves "red". It is dropped
        // without giving the declaration any priority.
        if (value.ends_with("!important")) value = trimmed(value.substr(0, value.size() - 10));
        result.emplace_back(trimmed(one.substr(0, colon)), value);
    }
    return result;
}

} // namespace

Style::Style() {
    for (size_t i = 0; i < values_.size(); ++i) values_[i] = properties[i].otherwise;
}

// Variables are looked up in this style and not in the one where the value was written. A child
// that inherits "var(--color)" as its fill but sets its own "--color" is therefore filled with its
// own colour.
std::string_view Style::operator[](Property property) const {
    std::string_view value = declared(property);
    while (value.starts_with("var(")) {
        // Cuts "--ink" out of "var(--ink)": 5 characters from position 4. The loop continues
        // because a variable may refer to another one. Fallbacks aren't supported: "var(--ink,
        // red)" is looked up as "--ink, red" and throws.
        const auto variable = find(properties, value.substr(4, value.size() - 5));
        if (variable == std::end(properties)) throw BadValue(fmt::format("\"{}\" is unknown", value));
        value = values_[variable - properties];
    }
    return value;
}

// Looks at the values as written, since a resolved "--line" can't be told from a plain number.
bool Style::hasFixedLine() const {
    return declared(Property::StrokeWidth) == "var(--line)" || declared(Property::VectorEffect) == "non-scaling-stroke";
}

double Style::number(Property look) const { return readFraction((*this)[look]); }

// Stores a view, so the text behind `value` must live as long as the style and those derived from
// it. Names in neither table are passed over without an error.
void Style::set(const Element& element, std::string_view name, std::string_view value) {
    if (value == "inherit") return;
    if (const auto known = find(properties, name); known != std::end(properties)) {
        values_[known - properties] = value;
    } else if (const auto lacks = find(missing, name); lacks != std::end(missing)) {
        if (value != lacks->harmless && value != lacks->alsoHarmless)
            element.fail(fmt::format("\"{}: {}\" can't be expressed in a clip", name, value));
    }
}

Style Style::inside(const Element& element) const {
    Style style = *this;
    const Style defaults;
    // Everything up to LastInherited keeps the parent's value. The rest starts afresh, or a
    // group's opacity, for instance, would be applied again to each child.
    for (int i = static_cast<int>(Property::LastInherited) + 1; i < static_cast<int>(Property::Count); ++i)
        style.values_[i] = defaults.values_[i];
    const auto classes = parts(element.text("class"), ' ');
    checkClasses(element, classes);
    // Matching rules overwrite each other in list order, so the lists must come sorted as
    // `readRules` leaves them.
    const auto apply = [&](const std::vector<CssRule>& rules) {
        for (const CssRule& rule : rules)
            if (applies(rule, element, classes))
                for (const auto& [name, value] : rule.values) style.set(element, name, value);
    };
    apply(element.file->importedRules); // unlike in a browser, attributes override the palette
    // The transform attribute is left out because `missing` lists the property of that name, and
    // `set` would reject each value but "none".
    for (pugi::xml_attribute attribute : element.node.attributes())
        if (const std::string_view name = attribute.name(); name != "transform")
            style.set(element, name, attribute.value());
    // The file's own rules override attributes, as in a browser, and the style attribute comes
    // last because it beats both.
    apply(element.file->rules);
    for (const auto& [name, value] : declarations(element.text("style"))) style.set(element, name, value);
    return style;
}

std::vector<CssRule> readRules(std::string_view text, std::vector<std::string>& imports) {
    std::string css(text);
    // Comments go first, so that braces inside them can't confuse the scanner. If one is never
    // closed, min() limits the end to the text's size and erase() removes the rest, so the loop
    // still ends.
    for (size_t start; (start = css.find("/*")) != css.npos;)
        css.erase(start, std::min(css.find("*/", start), css.size()) + 2 - start);
    std::vector<CssRule> rules;
    Scanner scanner(css);
    while (!scanner.done()) {
        if (scanner.take('@')) {
            if (scanner.word() != "import" || !scanner.take('"'))
                throw BadValue("the only at-rule is @import \"file\";");
            imports.emplace_back(scanner.upTo('"'));
            // The semicolon after an import is optional.
            scanner.take(';');
            continue;
        }
        const std::string_view selectors = scanner.upTo('{'), values = scanner.upTo('}');
        // Each selector of a comma-separated list becomes a separate rule with all the
        // declarations, because "text" and ".big" differ in specificity and are sorted apart.
        for (std::string_view selector : parts(selectors, ',')) {
            CssRule rule;
            // Points at the field that receives the next characters: "path.big" fills `element`
            // with "path", and the dot switches to `className` for "big".
            std::string* part = &rule.element;
            for (char c : selector) {
                if (c == '.') part = &rule.className;
                else if (c == '#') part = &rule.id;
                else if (std::string_view(" >:+~[@").find(c) != std::string_view::npos)
                    throw BadValue(fmt::format("the selector \"{}\" is more than element, .class or #id", selector));
                else *part += c;
            }
            // An empty element name is what `applies` takes as matching everything.
            if (rule.element == "*") rule.element.clear();
            for (const auto& [name, value] : declarations(values)) rule.values.emplace_back(name, value);
            rules.push_back(std::move(rule));
        }
    }
    // The sort must be stable: among rules of equal specificity the later one in the file has to
    // win.
    std::stable_sort(rules.begin(), rules.end(),
                     [](const CssRule& a, const CssRule& b) { return a.specificity() < b.specificity(); });
    return rules;
}

// Names with a prefix, such as "xmlns:xlink", always pass. The spaces around the name make the
// search match whole words only, so "height" is found but "eight" is not.
bool isKnownAttribute(std::string_view name) {
    return name.find(':') != name.npos || find(properties, name) != std::end(properties) ||
           find(missing, name) != std::end(missing) ||
           otherAttributes.find(fmt::format(" {} ", name)) != std::string_view::npos;
}

} // namespace art

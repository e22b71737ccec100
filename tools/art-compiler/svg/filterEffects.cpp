/*
 * Turns filter settings into the platform's Filter values, from two notations that end in one
 * list. Functions of the CSS property are cut into name and argument text and go to cssFilter(),
 * while the entries of data-filter go to ownFilter(), and the CSS ones come first in the list. A
 * filter name that its parser doesn't know raises BadValue. The outline of a text field takes a
 * path of its own and reads nothing but the stroke style.
 */
#include "art-compiler/svg/filterEffects.h"

#include "art-compiler/svg/values.h"
#include "platform/paint/colorMatrix.h"

#include <fmt/core.h>
#include <numbers>

namespace art {

namespace {

// CSS gives the standard deviation of a Gaussian blur; three box blurs of twice that width approximate it.
void soften(Filter& filter, double deviation) { filter.blurX = filter.blurY = 2 * deviation, filter.quality = 3; }

Filter cssFilter(std::string_view kind, std::string_view arguments) {
    Scanner scanner(arguments);
    // Reads the whole argument text instead of advancing the scanner, so brightness can call it
    // three times and get the same value. An empty argument list counts as 1.
    auto fraction = [&] { return scanner.done() ? 1 : readFraction(arguments); };
    if (kind == "blur") {
        Filter filter{.kind = Filter::Blur};
        soften(filter, scanner.done() ? 0 : scanner.number());
        return filter;
    }
    if (kind == "drop-shadow") {
        Filter filter{.kind = Filter::DropShadow};
        std::string_view color;
        if (!scanner.atNumber()) throw BadValue("a drop-shadow begins with its two distances");
        const double x = scanner.number(), y = scanner.number();
        soften(filter, scanner.atNumber() ? scanner.number() : 0);
        // The colour is whatever follows the numbers, so it has to come last. Without one, the
        // filter keeps its default colour.
        if (!scanner.done()) filter.color = readColor(scanner.rest()).value_or(0);
        // The two distances become a length and a direction: 3 and 4 give a distance of 5 at about
        // 53 degrees.
        filter.distance = std::hypot(x, y);
        filter.angle = std::atan2(y, x) * 180 / std::numbers::pi;
        return filter;
    }
    if (kind == "brightness") return colorMatrix({fraction(), 0, 0}, {0, fraction(), 0}, {0, 0, fraction()});
    if (kind == "contrast") return contrasted(fraction());
    if (kind == "saturate") return saturated(fraction());
    if (kind == "grayscale") return saturated(1 - fraction());
    if (kind == "hue-rotate") return hueRotated(scanner.number()); // degrees
    throw BadValue(fmt::format("the filter \"{}\" can't be expressed in a clip", kind));
}

Filter ownFilter(std::string_view text) {
    Scanner scanner(text);
    const std::string_view kind = scanner.word();
    Filter filter;
    if (kind == "glow") filter = Filter::glow();
    else if (kind == "shadow") filter = Filter::dropShadow();
    else if (kind == "blur") {
        const double across = scanner.number();
        filter = Filter::blur(across, scanner.atNumber() ? scanner.number() : across);
    } else if (kind == "matrix") {
        filter.kind = Filter::ColorMatrix;
        for (float& value : filter.matrix) value = static_cast<float>(scanner.number());
    } else throw BadValue(fmt::format("there is no filter \"{}\"", kind));
    while (!scanner.done()) {
        // Taking the "#" consumes it, so it is put back for readColor().
        if (scanner.take('#')) {
            filter.color = *readColor("#" + std::string(scanner.word()));
            continue;
        }
        // The settings apply in the order of the text. A colour replaces the alpha set before it,
        // so "alpha" must follow the colour to have an effect.
        const std::string_view word = scanner.word();
        if (word == "blur") {
            filter.blurX = scanner.number();
            filter.blurY = scanner.atNumber() ? scanner.number() : filter.blurX;
        } else if (word == "strength") filter.strength = scanner.number();
        else if (word == "distance") filter.distance = scanner.number();
        else if (word == "angle") filter.angle = scanner.number();
        else if (word == "alpha") filter.color = withAlpha(filter.color, scanner.number());
        else if (word == "quality") filter.quality = static_cast<int>(scanner.number());
        else if (word == "inner") filter.inner = true;
        else if (word == "knockout") filter.knockout = true;
        else if (word == "only") filter.hideObject = true;
        else throw BadValue(fmt::format("a filter has no \"{}\"", word.empty() ? scanner.rest() : word));
    }
    return filter;
}

} // namespace

Filter outlineFilter(const Style& style) {
    // Blur and strength work together: the blur reaches out in proportion to the stroke, 2.4 for a
    // width of 2, and the high strength hardens its soft edge.
    Filter filter = Filter::glow();
    filter.color = readColor(style[Property::Stroke]).value_or(0);
    filter.blurX = filter.blurY = 1.2 * style.number(Property::StrokeWidth);
    filter.quality = 2;
    filter.strength = 12;
    return filter;
}

Filters readFilters(const Element& element, const Style& style) {
    Filters filters;
    Scanner scanner(style[Property::Filter] == "none" ? "" : style[Property::Filter]);
    while (!scanner.done()) {
        const std::string_view kind = scanner.word();
        scanner.expect('(');
        // Stops at the first closing parenthesis. In "1 2 rgb(0,0,0)" that is the one of the
        // colour, so it is added again with the text up to the next one. One level of nesting is
        // handled.
        std::string arguments(scanner.upTo(')'));
        // nested, as in rgb(…)
        if (arguments.find('(') != arguments.npos) arguments += ")" + std::string(scanner.upTo(')'));
        filters.push_back(cssFilter(kind, arguments));
    }
    for (std::string_view one : parts(element.text("data-filter"), ';')) filters.push_back(ownFilter(one));
    return filters;
}

} // namespace art

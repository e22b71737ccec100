/*
 * Turns the text of SVG attributes into numbers, colours, matrices, boxes and links. Several
 * readers build on Scanner, which holds a view of the unread text and shortens it from the front
 * as tokens are taken. Separators are skipped before a token, so callers needn't deal with commas
 * or white space between values. Malformed input ends in a BadValue. Views that come back point
 * into the caller's text, which has to outlive them.
 */
#include "art-compiler/svg/values.h"

#include "art-compiler/svg/source.h"

#include <algorithm>
#include <charconv>
#include <fmt/core.h>
#include <numbers>

namespace art {

namespace {

// The colours that SVG knows by name.
constexpr std::string_view namedColors =
    " aliceblue=f0f8ff antiquewhite=faebd7 aqua=00ffff aquamarine=7fffd4 azure=f0ffff beige=f5f5dc bisque=ffe4c4"
    " black=000000 blanchedalmond=ffebcd blue=0000ff blueviolet=8a2be2 brown=a52a2a burlywood=deb887"
    " cadetblue=5f9ea0 chartreuse=7fff00 chocolate=d2691e coral=ff7f50 cornflowerblue=6495ed cornsilk=fff8dc"
    " crimson=dc143c cyan=00ffff darkblue=00008b darkcyan=008b8b darkgoldenrod=b8860b darkgray=a9a9a9"
    " darkgreen=006400 darkgrey=a9a9a9 darkkhaki=bdb76b darkmagenta=8b008b darkolivegreen=556b2f darkorange=ff8c00"
    " darkorchid=9932cc darkred=8b0000 darksalmon=e9967a darkseagreen=8fbc8f darkslateblue=483d8b"
    " darkslategray=2f4f4f darkslategrey=2f4f4f darkturquoise=00ced1 darkviolet=9400d3 deeppink=ff1493"
    " deepskyblue=00bfff dimgray=696969 dimgrey=696969 dodgerblue=1e90ff firebrick=b22222 floralwhite=fffaf0"
    " forestgreen=228b22 fuchsia=ff00ff gainsboro=dcdcdc ghostwhite=f8f8ff gold=ffd700 goldenrod=daa520"
    " gray=808080 green=008000 greenyellow=adff2f grey=808080 honeydew=f0fff0 hotpink=ff69b4 indianred=cd5c5c"
    " indigo=4b0082 ivory=fffff0 khaki=f0e68c lavender=e6e6fa lavenderblush=fff0f5 lawngreen=7cfc00"
    " lemonchiffon=fffacd lightblue=add8e6 lightcoral=f08080 lightcyan=e0ffff lightgoldenrodyellow=fafad2"
    " lightgray=d3d3d3 lightgreen=90ee90 lightgrey=d3d3d3 lightpink=ffb6c1 lightsalmon=ffa07a lightseagreen=20b2aa"
    " lightskyblue=87cefa lightslategray=778899 lightslategrey=778899 lightsteelblue=b0c4de lightyellow=ffffe0"
    " lime=00ff00 limegreen=32cd32 linen=faf0e6 magenta=ff00ff maroon=800000 mediumaquamarine=66cdaa"
    " mediumblue=0000cd mediumorchid=ba55d3 mediumpurple=9370db mediumseagreen=3cb371 mediumslateblue=7b68ee"
    " mediumspringgreen=00fa9a mediumturquoise=48d1cc mediumvioletred=c71585 midnightblue=191970 mintcream=f5fffa"
    " mistyrose=ffe4e1 moccasin=ffe4b5 navajowhite=ffdead navy=000080 oldlace=fdf5e6 olive=808000 olivedrab=6b8e23"
    " orange=ffa500 orangered=ff4500 orchid=da70d6 palegoldenrod=eee8aa palegreen=98fb98 paleturquoise=afeeee"
    " palevioletred=db7093 papayawhip=ffefd5 peachpuff=ffdab9 peru=cd853f pink=ffc0cb plum=dda0dd"
    " powderblue=b0e0e6 purple=800080 rebeccapurple=663399 red=ff0000 rosybrown=bc8f8f royalblue=4169e1"
    " saddlebrown=8b4513 salmon=fa8072 sandybrown=f4a460 seagreen=2e8b57 seashell=fff5ee sienna=a0522d"
    " silver=c0c0c0 skyblue=87ceeb slateblue=6a5acd slategray=708090 slategrey=708090 snow=fffafa"
    " springgreen=00ff7f steelblue=4682b4 tan=d2b48c teal=008080 thistle=d8bfd8 tomato=ff6347 turquoise=40e0d0"
    " violet=ee82ee wheat=f5deb3 white=ffffff whitesmoke=f5f5f5 yellow=ffff00 yellowgreen=9acd32";

// Gives 0xAARRGGBB, or empty if a character isn't a hex digit or the length is not 3, 6 or 8.
// Three digits are doubled by multiplication: "f80" is 0xF80, whose digits times 0x110000, 0x1100
// and 0x11 give 0xFFFF8800 with the opaque alpha.
std::optional<Color> hexColor(std::string_view digits) {
    uint32_t value = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value, 16);
    if (error != std::errc() || end != digits.data() + digits.size()) return {};
    switch (digits.size()) {
    case 3: return 0xFF000000 | (value >> 8) * 0x110000 | (value >> 4 & 15) * 0x1100 | (value & 15) * 0x11;
    case 6: return 0xFF000000 | value;
    // Eight digits end with the alpha, which has to move to the top: "11223380" becomes
    // 0x80112233.
    case 8: return value >> 8 | value << 24;
    default: return {};
    }
}

std::optional<Color> namedColor(std::string_view name) {
    // The leading space and the "=" make whole names match, so "red" doesn't hit the end of
    // "darkred". They also account for the 2 in the offset of the six digits.
    const size_t at = namedColors.find(fmt::format(" {}=", name));
    if (at == namedColors.npos) return {};
    return hexColor(namedColors.substr(at + name.size() + 2, 6));
}

} // namespace

void Scanner::skip() {
    while (!rest_.empty() && (isSpace(rest_.front()) || rest_.front() == ',')) rest_.remove_prefix(1);
}

// Looks ahead and consumes nothing but separators. A sign and a point may come before the first
// digit, so "-.5" has sign 1 and point 2 and is a number, while "-" or "." alone is not.
bool Scanner::atNumber() {
    skip();
    const size_t sign = !rest_.empty() && (rest_[0] == '-' || rest_[0] == '+');
    const size_t point = sign + (rest_.size() > sign && rest_[sign] == '.');
    return rest_.size() > point && isDigit(rest_[point]);
}

double Scanner::number() {
    if (!atNumber()) throw BadValue(fmt::format("a number is missing before \"{}\"", rest_.substr(0, 20)));
    // std::from_chars accepts a minus but no plus.
    if (rest_.front() == '+') rest_.remove_prefix(1);
    double value = 0;
    // Stops at the first character that can't continue the number, so "10-5" gives 10 and then -5,
    // and "1.5.5" gives 1.5 and then .5.
    const auto [end, error] = std::from_chars(rest_.data(), rest_.data() + rest_.size(), value);
    if (error != std::errc()) throw BadValue("a number is out of range");
    rest_.remove_prefix(end - rest_.data());
    // A unit counts only if it directly follows the number. Results are in px at 96 to the inch:
    // "12pt" is 12 * 4 / 3 = 16. Other suffixes, such as "%", stay unread for the caller.
    for (const auto& [unit, factor] :
         {std::pair{"px", 1.0}, {"pt", 4 / 3.0}, {"mm", 96 / 25.4}, {"cm", 96 / 2.54}, {"in", 96.0}}) {
        if (!rest_.starts_with(unit)) continue;
        rest_.remove_prefix(2);
        return value * factor;
    }
    return value;
}

bool Scanner::flag() {
    skip();
    // Takes one character and not a number, because arc flags may be written without separators:
    // "01" is two flags. At the end of the text letter() gives a null character, which is rejected
    // too.
    const char next = letter();
    if (next != '0' && next != '1') throw BadValue("an arc has a flag that is neither 0 nor 1");
    return next == '1';
}

std::string_view Scanner::word() {
    skip();
    size_t end = 0;
    while (end < rest_.size() && (isLetter(rest_[end]) || isDigit(rest_[end]) || rest_[end] == '-')) ++end;
    const std::string_view result = rest_.substr(0, end);
    rest_.remove_prefix(end);
    return result;
}

bool Scanner::take(char wanted) {
    skip();
    if (rest_.empty() || rest_.front() != wanted) return false;
    rest_.remove_prefix(1);
    return true;
}

void Scanner::expect(char wanted) {
    if (!take(wanted)) throw BadValue(fmt::format("\"{}\" is missing before \"{}\"", wanted, rest_.substr(0, 20)));
}

std::string_view Scanner::upTo(char end) {
    skip();
    const size_t at = rest_.find(end);
    if (at == rest_.npos) throw BadValue(fmt::format("\"{}\" is missing after \"{}\"", end, rest_.substr(0, 20)));
    const std::string_view result = rest_.substr(0, at);
    rest_.remove_prefix(at + 1);
    return result;
}

char Scanner::letter() {
    skip();
    if (rest_.empty()) return 0;
    const char next = rest_.front();
    rest_.remove_prefix(1);
    return next;
}

std::vector<std::string_view> parts(std::string_view text, char separator) {
    std::vector<std::string_view> result;
    while (!text.empty()) {
        // Without a separator, find() gives npos, which is cut to the length so that the last part
        // runs to the end.
        const size_t end = std::min(text.find(separator), text.size());
        if (const std::string_view part = trimmed(text.substr(0, end)); !part.empty()) result.push_back(part);
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return result;
}

double readNumber(std::string_view text) {
    Scanner scanner(text);
    const double value = scanner.number();
    if (!scanner.done()) throw BadValue(fmt::format("\"{}\" is no number", text));
    return value;
}

// The result isn't limited to the range from 0 to 1: "150%" gives 1.5.
double readFraction(std::string_view text) {
    text = trimmed(text);
    if (!text.ends_with('%')) return readNumber(text);
    return readNumber(text.substr(0, text.size() - 1)) / 100;
}

// An empty result differs from "transparent", which is a colour with the value 0. A malformed "#"
// colour falls out of its branch and reaches the throw at the end.
std::optional<Color> readColor(std::string_view text) {
    text = trimmed(text);
    if (text.empty() || text == "none") return {};
    if (text == "transparent") return 0;
    if (text.front() == '#') {
        if (const auto color = hexColor(text.substr(1))) return color;
    } else if (text.starts_with("rgb")) {
        Scanner scanner(text);
        scanner.word();
        scanner.expect('(');
        uint32_t color = 0;
        for (int i = 0; i < 3; ++i) {
            const double value = scanner.number() * (scanner.take('%') ? 2.55 : 1);
            // Clamping comes before the channels are joined, so none can spill into its
            // neighbours. Red ends up highest: 255, 128, 0 builds 0xFF8000.
            color = color << 8 | static_cast<uint32_t>(std::lround(std::clamp(value, 0.0, 255.0)));
        }
        scanner.take('/');
        double alpha = 1;
        if (scanner.atNumber()) alpha = scanner.number() * (scanner.take('%') ? 0.01 : 1);
        scanner.expect(')');
        return withAlpha(color, alpha);
    } else if (const auto color = namedColor(text)) return color;
    throw BadValue(fmt::format("\"{}\" is no colour", text));
}

Matrix readTransform(std::string_view text) {
    Matrix result;
    Scanner scanner(text);
    while (!scanner.done()) {
        const std::string_view kind = scanner.word();
        // The word may be empty, but the bracket is required, so stray characters throw instead of
        // keeping the loop at the same place.
        scanner.expect('(');
        std::vector<double> n;
        while (!scanner.take(')')) n.push_back(scanner.number());
        // The count helps to choose the branch. A single number for scale serves both axes, since
        // n[count - 1] is then n[0].
        const size_t count = n.size();
        // Called only in the branches that have checked for one number, because n may be empty
        // here.
        auto slope = [&] { return std::tan(n[0] * std::numbers::pi / 180); };
        if (kind == "matrix" && count == 6) result = result * Matrix{n[0], n[1], n[2], n[3], n[4], n[5]};
        else if (kind == "translate" && (count == 1 || count == 2))
            result = result * Matrix::moved(n[0], count > 1 ? n[1] : 0);
        else if (kind == "scale" && (count == 1 || count == 2)) result = result * Matrix::scaled(n[0], n[count - 1]);
        else if (kind == "rotate" && count == 1) result = result * Matrix::turned(n[0]);
        else if (kind == "rotate" && count == 3)
            result = result * Matrix::moved(n[1], n[2]) * Matrix::turned(n[0]) * Matrix::moved(-n[1], -n[2]);
        else if (kind == "skewX" && count == 1) result = result * Matrix{1, 0, slope(), 1, 0, 0};
        else if (kind == "skewY" && count == 1) result = result * Matrix{1, slope(), 0, 1, 0, 0};
        else throw BadValue(fmt::format("the transform \"{}\" with {} numbers is unknown", kind, count));
    }
    return result;
}

Rectangle readBox(std::string_view text) {
    Scanner box(text);
    // Declarators are evaluated in order, so the numbers are consumed as x, y, width and, in the
    // return, height. Text after the fourth number isn't looked at.
    const double x = box.number(), y = box.number(), width = box.number();
    return {x, y, width, box.number()};
}

// `box` needs a width and height other than zero, as both are divisors. A box of 100 by 50 at (0,
// 0) fitted into 200 by 200 has the scales 2 and 4 and uses 2 for both axes; its centre (50, 25)
// reaches (100, 100) through a translation of (0, 50). An empty `preserved` is treated like
// "xMidYMid".
Matrix fitted(const Rectangle& box, const Rectangle& into, std::string_view preserved) {
    Point scale{into.width / box.width, into.height / box.height};
    if (preserved != "none") scale.x = scale.y = std::min(scale.x, scale.y);
    if (!preserved.empty() && preserved != "none" && !preserved.starts_with("xMidYMid"))
        throw BadValue("preserveAspectRatio can be \"none\" or \"xMidYMid\"");
    const Point middle = into.center(), own = box.center();
    return {scale.x, 0, 0, scale.y, middle.x - own.x * scale.x, middle.y - own.y * scale.y};
}

std::string_view linkIn(std::string_view url) {
    Scanner scanner(url);
    if (scanner.word() != "url") throw BadValue(fmt::format("\"{}\" is no url(…)", url));
    scanner.expect('(');
    std::string_view link = trimmed(scanner.upTo(')'));
    if (link.size() > 1 && (link.front() == '"' || link.front() == '\'')) link = link.substr(1, link.size() - 2);
    return link;
}

} // namespace art

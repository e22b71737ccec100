/*
 * Turns the text of SVG attributes into numbers, colours, matrices and links. A Scanner holds a
 * view of the text and drops from its front whatever has been read; the functions below it are
 * built on that. Its reading calls skip blanks and commas first, so lists parse alike however they
 * are separated. Text that makes no sense raises BadValue. The string views handed out point into
 * the caller's text, which must outlive them.
 */
#include "platform/clip/svg/values.h"

#include "platform/clip/svg/source.h"

#include <algorithm>
#include <charconv>
#include <fmt/core.h>
#include <numbers>

namespace platform::svg {

namespace {

// Holds no alpha; readColor() adds an opaque one.
struct NamedColor {
    std::string_view name;
    uint32_t rgb;
};
// Names are compared exactly, so they match in lower case only. "none" and "transparent" are
// absent because readColor() handles them before it searches here.
constexpr NamedColor namedColors[] = {
    {"aliceblue", 0xf0f8ff}, {"antiquewhite", 0xfaebd7}, {"aqua", 0x00ffff}, {"aquamarine", 0x7fffd4},
    {"azure", 0xf0ffff}, {"beige", 0xf5f5dc}, {"bisque", 0xffe4c4}, {"black", 0x000000}, {"blanchedalmond", 0xffebcd},
    {"blue", 0x0000ff}, {"blueviolet", 0x8a2be2}, {"brown", 0xa52a2a}, {"burlywood", 0xdeb887}, {"cadetblue", 0x5f9ea0},
    {"chartreuse", 0x7fff00}, {"chocolate", 0xd2691e}, {"coral", 0xff7f50}, {"cornflowerblue", 0x6495ed},
    {"cornsilk", 0xfff8dc}, {"crimson", 0xdc143c}, {"cyan", 0x00ffff}, {"darkblue", 0x00008b}, {"darkcyan", 0x008b8b},
    {"darkgoldenrod", 0xb8860b}, {"darkgray", 0xa9a9a9}, {"darkgreen", 0x006400}, {"darkgrey", 0xa9a9a9},
    {"darkkhaki", 0xbdb76b}, {"darkmagenta", 0x8b008b}, {"darkolivegreen", 0x556b2f}, {"darkorange", 0xff8c00},
    {"darkorchid", 0x9932cc}, {"darkred", 0x8b0000}, {"darksalmon", 0xe9967a}, {"darkseagreen", 0x8fbc8f},
    {"darkslateblue", 0x483d8b}, {"darkslategray", 0x2f4f4f}, {"darkslategrey", 0x2f4f4f}, {"darkturquoise", 0x00ced1},
    {"darkviolet", 0x9400d3}, {"deeppink", 0xff1493}, {"deepskyblue", 0x00bfff}, {"dimgray", 0x696969},
    {"dimgrey", 0x696969}, {"dodgerblue", 0x1e90ff}, {"firebrick", 0xb22222}, {"floralwhite", 0xfffaf0},
    {"forestgreen", 0x228b22}, {"fuchsia", 0xff00ff}, {"gainsboro", 0xdcdcdc}, {"ghostwhite", 0xf8f8ff},
    {"gold", 0xffd700}, {"goldenrod", 0xdaa520}, {"gray", 0x808080}, {"green", 0x008000}, {"greenyellow", 0xadff2f},
    {"grey", 0x808080}, {"honeydew", 0xf0fff0}, {"hotpink", 0xff69b4}, {"indianred", 0xcd5c5c}, {"indigo", 0x4b0082},
    {"ivory", 0xfffff0}, {"khaki", 0xf0e68c}, {"lavender", 0xe6e6fa}, {"lavenderblush", 0xfff0f5},
    {"lawngreen", 0x7cfc00}, {"lemonchiffon", 0xfffacd}, {"lightblue", 0xadd8e6}, {"lightcoral", 0xf08080},
    {"lightcyan", 0xe0ffff}, {"lightgoldenrodyellow", 0xfafad2}, {"lightgray", 0xd3d3d3}, {"lightgreen", 0x90ee90},
    {"lightgrey", 0xd3d3d3}, {"lightpink", 0xffb6c1}, {"lightsalmon", 0xffa07a}, {"lightseagreen", 0x20b2aa},
    {"lightskyblue", 0x87cefa}, {"lightslategray", 0x778899}, {"lightslategrey", 0x778899}, {"lightsteelblue", 0xb0c4de},
    {"lightyellow", 0xffffe0}, {"lime", 0x00ff00}, {"limegreen", 0x32cd32}, {"linen", 0xfaf0e6}, {"magenta", 0xff00ff},
    {"maroon", 0x800000}, {"mediumaquamarine", 0x66cdaa}, {"mediumblue", 0x0000cd}, {"mediumorchid", 0xba55d3},
    {"mediumpurple", 0x9370db}, {"mediumseagreen", 0x3cb371}, {"mediumslateblue", 0x7b68ee},
    {"mediumspringgreen", 0x00fa9a}, {"mediumturquoise", 0x48d1cc}, {"mediumvioletred", 0xc71585},
    {"midnightblue", 0x191970}, {"mintcream", 0xf5fffa}, {"mistyrose", 0xffe4e1}, {"moccasin", 0xffe4b5},
    {"navajowhite", 0xffdead}, {"navy", 0x000080}, {"oldlace", 0xfdf5e6}, {"olive", 0x808000}, {"olivedrab", 0x6b8e23},
    {"orange", 0xffa500}, {"orangered", 0xff4500}, {"orchid", 0xda70d6}, {"palegoldenrod", 0xeee8aa},
    {"palegreen", 0x98fb98}, {"paleturquoise", 0xafeeee}, {"palevioletred", 0xdb7093}, {"papayawhip", 0xffefd5},
    {"peachpuff", 0xffdab9}, {"peru", 0xcd853f}, {"pink", 0xffc0cb}, {"plum", 0xdda0dd}, {"powderblue", 0xb0e0e6},
    {"purple", 0x800080}, {"rebeccapurple", 0x663399}, {"red", 0xff0000}, {"rosybrown", 0xbc8f8f},
    {"royalblue", 0x4169e1}, {"saddlebrown", 0x8b4513}, {"salmon", 0xfa8072}, {"sandybrown", 0xf4a460},
    {"seagreen", 0x2e8b57}, {"seashell", 0xfff5ee}, {"sienna", 0xa0522d}, {"silver", 0xc0c0c0}, {"skyblue", 0x87ceeb},
    {"slateblue", 0x6a5acd}, {"slategray", 0x708090}, {"slategrey", 0x708090}, {"snow", 0xfffafa},
    {"springgreen", 0x00ff7f}, {"steelblue", 0x4682b4}, {"tan", 0xd2b48c}, {"teal", 0x008080}, {"thistle", 0xd8bfd8},
    {"tomato", 0xff6347}, {"turquoise", 0x40e0d0}, {"violet", 0xee82ee}, {"wheat", 0xf5deb3}, {"white", 0xffffff},
    {"whitesmoke", 0xf5f5f5}, {"yellow", 0xffff00}, {"yellowgreen", 0x9acd32}};

// These compare characters directly, so the locale has no influence and bytes outside ASCII simply
// don't match.
bool isBlank(char c) { return c == ' ' || c == '\t' || c == '\n' || c == '\r'; }
bool isDigit(char c) { return c >= '0' && c <= '9'; }
bool isLetter(char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); }

// Takes the digits after the "#" and returns nothing if they are malformed, leaving the error to
// readColor(), which knows the whole text.
std::optional<Color> hexColor(std::string_view digits) {
    uint32_t value = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value, 16);
    // The second test rejects digits followed by something else, such as "12g", where from_chars
    // stops early without an error.
    if (error != std::errc() || end != digits.data() + digits.size()) return {};
    switch (digits.size()) {
    // Multiplying by 0x11 doubles a digit: "f80" becomes 0xFFFF8800.
    case 3: return 0xFF000000 | (value >> 8) * 0x110000 | (value >> 4 & 15) * 0x1100 | (value & 15) * 0x11;
    case 6: return 0xFF000000 | value;
    // The alpha comes last in the text but belongs in the top byte: "11223380" becomes 0x80112233.
    case 8: return value >> 8 | value << 24;
    default: return {};
    }
}

} // namespace

// Any run of blanks and commas counts as one separator, so "1,,2" reads like "1 2".
void Scanner::skip() {
    while (!rest_.empty() && (isBlank(rest_.front()) || rest_.front() == ',')) rest_.remove_prefix(1);
}

// Looks ahead without consuming the number. `sign` and `point` are each the index after an
// optional character: in "-.5" they are 1 and 2, and the digit is found at 2. A sign or a point
// alone is no number.
bool Scanner::atNumber() {
    skip();
    const size_t sign = !rest_.empty() && (rest_[0] == '-' || rest_[0] == '+');
    const size_t point = sign + (rest_.size() > sign && rest_[sign] == '.');
    return rest_.size() > point && isDigit(rest_[point]);
}

// Reads the longest number at the front, so "1-2" gives 1 and then -2, and "1.5.5" gives 1.5 and
// then 0.5, as path data needs.
double Scanner::number() {
    // This test also keeps out "inf" and "nan", which from_chars would accept.
    if (!atNumber()) throw BadValue(fmt::format("a number is missing before \"{}\"", rest_.substr(0, 20)));
    // from_chars takes a minus sign but no plus sign.
    if (rest_.front() == '+') rest_.remove_prefix(1);
    double value = 0;
    const auto [end, error] = std::from_chars(rest_.data(), rest_.data() + rest_.size(), value);
    if (error != std::errc()) throw BadValue("a number is out of range");
    rest_.remove_prefix(end - rest_.data());
    // Lengths become pixels at 96 to the inch, so "72pt" and "25.4mm" both give 96. A unit must
    // follow the number directly. Anything else, such as "%" or "em", stays in the text for the
    // caller to take or refuse.
    for (const auto& [unit, factor] : {std::pair{"px", 1.0}, {"pt", 4 / 3.0}, {"mm", 96 / 25.4}, {"cm", 96 / 2.54}, {"in", 96.0}}) {
        if (!rest_.starts_with(unit)) continue;
        // Fits because each unit in the list has two characters.
        rest_.remove_prefix(2);
        return value * factor;
    }
    return value;
}

// Reads a single character, as the flags of an arc may be written without a separator: "01" is 0
// and then 1, where number() would see just 1.
bool Scanner::flag() {
    skip();
    const char next = letter();
    if (next != '0' && next != '1') throw BadValue("an arc has a flag that is neither 0 nor 1");
    return next == '1';
}

// Returns an empty view, without an error, if the next character can't be part of a word.
std::string_view Scanner::word() {
    skip();
    size_t end = 0;
    while (end < rest_.size() && (isLetter(rest_[end]) || isDigit(rest_[end]) || rest_[end] == '-')) ++end;
    const std::string_view result = rest_.substr(0, end);
    rest_.remove_prefix(end);
    return result;
}

// Consumes the character only if it matches, though the separators before it are gone either way.
// A comma can't be asked for, since skip() has already dropped it.
bool Scanner::take(char wanted) {
    skip();
    if (rest_.empty() || rest_.front() != wanted) return false;
    rest_.remove_prefix(1);
    return true;
}

void Scanner::expect(char wanted) {
    if (!take(wanted)) throw BadValue(fmt::format("\"{}\" is missing before \"{}\"", wanted, rest_.substr(0, 20)));
}

// Also consumes the end character, but leaves it out of the result. Blanks before it are kept, so
// callers trim.
std::string_view Scanner::upTo(char end) {
    skip();
    const size_t at = rest_.find(end);
    if (at == rest_.npos) throw BadValue(fmt::format("\"{}\" is missing after \"{}\"", end, rest_.substr(0, 20)));
    const std::string_view result = rest_.substr(0, at);
    rest_.remove_prefix(at + 1);
    return result;
}

// Returns whatever character comes next, letter or not, and 0 at the end of the text.
char Scanner::letter() {
    skip();
    if (rest_.empty()) return 0;
    const char next = rest_.front();
    rest_.remove_prefix(1);
    return next;
}

// Pieces that are empty after trimming are dropped: "a; ;b" split at ";" gives "a" and "b".
std::vector<std::string_view> parts(std::string_view text, char separator) {
    std::vector<std::string_view> result;
    while (!text.empty()) {
        // Without a separator, find() returns npos; limiting it to the size makes the rest the
        // last piece and keeps `end + 1` below from wrapping to 0.
        const size_t end = std::min(text.find(separator), text.size());
        if (const std::string_view part = trimmed(text.substr(0, end)); !part.empty()) result.push_back(part);
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return result;
}

// The whole text has to be one number: "5px" is fine, "5 6" is not.
double readNumber(std::string_view text) {
    Scanner scanner(text);
    const double value = scanner.number();
    if (!scanner.done()) throw BadValue(fmt::format("\"{}\" is no number", text));
    return value;
}

// Both "40%" and "0.4" give 0.4. The range is not limited here: "150%" gives 1.5.
double readShare(std::string_view text) {
    text = trimmed(text);
    if (!text.ends_with('%')) return readNumber(text);
    return readNumber(text.substr(0, text.size() - 1)) / 100;
}

// No value means that nothing is painted, whereas "transparent" is a real colour with an alpha of
// 0. A malformed "#" colour and an unknown name both end at the throw at the bottom.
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
            // Each pass shifts the earlier channels up by a byte: 255, 128, 0 builds 0xFF, 0xFF80,
            // 0xFF8000. Values beyond the range are clamped, so 300 counts as 255.
            color = color << 8 | static_cast<uint32_t>(std::lround(std::clamp(value, 0.0, 255.0)));
        }
        // The slash is optional, so "rgb(255 0 0 / 0.5)" and "rgba(255, 0, 0, 0.5)" take the same
        // path. Without a fourth number the alpha stays 1.
        scanner.take('/');
        double alpha = 1;
        if (scanner.atNumber()) alpha = scanner.number() * (scanner.take('%') ? 0.01 : 1);
        scanner.expect(')');
        return withAlpha(color, alpha);
    } else {
        for (const NamedColor& named : namedColors)
            if (named.name == text) return 0xFF000000 | named.rgb;
    }
    throw BadValue(fmt::format("\"{}\" is no colour", text));
}

// Multiplies the transforms from left to right, so the last one acts on a point first:
// "translate(10) scale(2)" takes x = 3 to 16.
Matrix readTransform(std::string_view text) {
    Matrix result;
    Scanner scanner(text);
    while (!scanner.done()) {
        const std::string_view kind = scanner.word();
        scanner.expect('(');
        std::vector<double> n;
        while (!scanner.take(')')) n.push_back(scanner.number());
        const size_t count = n.size();
        // A function rather than a value, because n may be empty until the checks below have
        // confirmed its count.
        auto slope = [&] { return std::tan(n[0] * std::numbers::pi / 180); };
        // The name and the count together select the form. "translate(5)" leaves y alone,
        // "scale(2)" uses its number for both axes, and "rotate(90 10 20)" moves the point (10,
        // 20) to the origin, turns, and moves back.
        if (kind == "matrix" && count == 6) result = result * Matrix{n[0], n[1], n[2], n[3], n[4], n[5]};
        else if (kind == "translate" && (count == 1 || count == 2)) result = result * Matrix::moved(n[0], count > 1 ? n[1] : 0);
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

// Gives "#a" for "url(#a)" and for "url('#a')". The first ")" ends the link, even inside quotes.
std::string_view linkIn(std::string_view url) {
    Scanner scanner(url);
    if (scanner.word() != "url") throw BadValue(fmt::format("\"{}\" is no url(…)", url));
    scanner.expect('(');
    std::string_view link = trimmed(scanner.upTo(')'));
    // The size is checked so that a lone quote doesn't make `size() - 2` wrap around.
    if (link.size() > 1 && (link.front() == '"' || link.front() == '\'')) link = link.substr(1, link.size() - 2);
    return link;
}

} // namespace platform::svg

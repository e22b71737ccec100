/*
 * Converts doubles to and from text and to integers, whatever the locale. Text is trimmed, tested
 * for hexadecimal, stripped of its sign and checked for its form before the standard parser sees
 * it; a number out of range is then settled from its digits and exponent. The integer conversions
 * build on one another and rely on the range check in the last of them.
 */
#include "platform/data/numbers.h"

#include "platform/data/ascii.h"

#include <charconv>
#include <cmath>

namespace platform {

namespace {
constexpr double infinity = std::numeric_limits<double>::infinity();

size_t skipDigits(std::string_view text, size_t at) {
    while (at < text.size() && isDigit(text[at])) ++at;
    return at;
}

// Each digit multiplies what came before by 16: "1F" gives 1 * 16 + 15 = 31. A bare "0x" arrives
// as an empty text and gives NaN.
double hexadecimal(std::string_view digits) {
    double number = digits.empty() ? notGiven : 0;
    for (const char c : digits) {
        const char small = toLowerChar(c);
        if (isDigit(c)) number = number * 16 + (c - '0');
        else if (small >= 'a' && small <= 'f') number = number * 16 + (small - 'a' + 10);
        else return notGiven;
    }
    return number;
}

// Checks for digits with at most one point and an optional exponent. The standard parser accepts more than that.
bool isDecimal(std::string_view text) {
    const size_t point = skipDigits(text, 0);
    size_t at = point, digits = point;
    if (at < text.size() && text[at] == '.') {
        at = skipDigits(text, point + 1);
        // Counts the digits on both sides: "1.25" has 1 + 2. So "5." and ".5" pass, but "." has
        // none and fails.
        digits += at - point - 1;
    }
    if (!digits) return false;
    if (at == text.size()) return true;
    if (toLowerChar(text[at]) != 'e') return false;
    ++at;
    if (at < text.size() && (text[at] == '+' || text[at] == '-')) ++at;
    return at < text.size() && skipDigits(text, at) == text.size();
}

// Handles a decimal outside the range of a double: it overflows or underflows, as its leading digit and exponent say.
double outOfRange(std::string_view text) {
    const size_t mark = text.find_first_of("eE");
    const std::string_view digits = text.substr(0, mark);
    int64_t exponent = 0;
    if (mark != text.npos) {
        // from_chars accepts a minus but not a plus.
        const bool plus = text[mark + 1] == '+';
        const char* first = text.data() + mark + 1 + plus;
        // isDecimal has made sure of a digit here, so failure means that the exponent itself
        // overflows, and its sign decides.
        if (std::from_chars(first, text.data() + text.size(), exponent).ec != std::errc{})
            return *first == '-' ? 0 : infinity;
    }
    const auto point = static_cast<int64_t>(std::min(digits.find('.'), digits.size()));
    const auto leading = static_cast<int64_t>(digits.find_first_of("123456789"));
    // "1e400" gives 1 - 0 + 400, so infinity; "0.001e-400" gives 1 - 4 - 400, so 0.
    return point - leading + exponent > 0 ? infinity : 0;
}

double decimal(std::string_view text) {
    double number = 0;
    // When out of range, from_chars leaves the number unchanged and doesn't say in which
    // direction.
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc::result_out_of_range ? outOfRange(text) : number;
}
} // namespace

int32_t toInt(double number) { return static_cast<int32_t>(toUint(number)); }

uint32_t toUint(double number) {
    // From 2^63 on, fmod brings the number into range first; it turns infinity into NaN, which
    // toWhole makes 0. -1 wraps to 4294967295.
    return static_cast<uint32_t>(toWhole(std::abs(number) < 0x1p63 ? number : std::fmod(number, 0x1p32)));
}

int64_t toWhole(double number) { return std::abs(number) < 0x1p63 ? static_cast<int64_t>(number) : 0; }

double toNumber(std::string_view text) {
    text = trimmed(text);
    if (text.empty()) return 0;
    // Tested before the sign is removed, so "-0x10" ends as NaN.
    if (text.size() > 1 && text[0] == '0' && toLowerChar(text[1]) == 'x') return hexadecimal(text.substr(2));
    const double sign = text[0] == '-' ? -1 : 1;
    if (text[0] == '-' || text[0] == '+') text.remove_prefix(1);
    if (text == "Infinity") return sign * infinity;
    return isDecimal(text) ? sign * decimal(text) : notGiven;
}

std::string toText(double number) {
    if (std::isnan(number)) return "NaN";
    if (std::isinf(number)) return number < 0 ? "-Infinity" : "Infinity";
    if (number == 0) return "0"; // Includes negative zero.
    char text[32];
    const double size = std::abs(number);
    if (size >= 1e-6 && size < 1e21)
        return {text, std::to_chars(text, std::end(text), number, std::chars_format::fixed).ptr};
    std::string form(text, std::to_chars(text, std::end(text), number, std::chars_format::scientific).ptr);
    // Skips the "e" and the exponent's sign; to_chars writes at least two exponent digits.
    const size_t exponent = form.find('e') + 2;
    if (form[exponent] == '0') form.erase(exponent, 1); // "1e-07"
    return form;
}

} // namespace platform

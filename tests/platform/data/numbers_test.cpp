/*
 * Conversions between text, doubles and 32-bit integers are pinned down with small tables and
 * single checks. Text is parsed to a double, doubles are written as text and parsed again, and
 * doubles are wrapped to signed and unsigned integers.
 */
#include "platform/data/numbers.h"

#include <cmath>
#include <doctest/doctest.h>

using namespace platform;

TEST_CASE("only a wholly numeric string parses as a number") {
    const double endless = std::numeric_limits<double>::infinity();
    // Blank text counts as 0, and numbers beyond a double's range become infinity or 0 instead of
    // failing. Text with anything left over, such as "12px", gives notGiven.
    const struct {
        const char* text;
        double number;
    } cases[] = {{" 12 ", 12},
                 {"-1.5e3", -1500},
                 {"+.5", 0.5},
                 {"5.", 5},
                 {"0x1A", 26},
                 {"0XFFFFFF", 16777215},
                 {"", 0},
                 {" \t\n", 0},
                 {"Infinity", endless},
                 {"-Infinity", -endless},
                 {"1e999", endless},
                 {"-1e-999", 0},
                 {"1e99999999999999999999", endless},
                 {"12px", notGiven},
                 {"1,5", notGiven},
                 {".", notGiven},
                 {"1e", notGiven},
                 {"0x", notGiven},
                 {"inf", notGiven},
                 {"nan", notGiven},
                 {"NaN", notGiven},
                 {"--1", notGiven},
                 {"1 2", notGiven}};
    for (const auto& c : cases) {
        CAPTURE(c.text);
        const double number = toNumber(c.text);
        // NaN never equals itself, so the second half is what lets the notGiven rows pass.
        CHECK((number == c.number || (std::isnan(number) && std::isnan(c.number))));
    }
}

TEST_CASE("a number's text is short and reads back") {
    // Digits are written out up to 1e20 and down to 1e-6; 1e21 and 1.5e-7 take an exponent.
    // Negative zero loses its sign.
    const struct {
        double number;
        const char* text;
    } cases[] = {
        {390, "390"},    {-0.0, "0"},        {0.1, "0.1"},       {1e5, "100000"},  {1e20, "100000000000000000000"},
        {1e21, "1e+21"}, {1.5e-7, "1.5e-7"}, {1e-6, "0.000001"}, {notGiven, "NaN"}};
    for (const auto& c : cases) CHECK(toText(c.number) == c.text);
    // Among these are the largest finite double, the smallest one above zero and an integer beyond
    // 2^53.
    for (const double number : {1.0 / 3, 1.7976931348623157e308, 5e-324, 123456789012345678.0})
        CHECK(toNumber(toText(number)) == number);
}

TEST_CASE("a double wraps to 32 bits") {
    CHECK(toInt(-2.9) == -2);
    CHECK(toUint(-1) == 4294967295u);
    CHECK(toInt(4294967295.0) == -1);
    // 2^70 is a multiple of 2^32 and vanishes in the wrap, which leaves 2^20.
    CHECK(toUint(0x1p70 + 0x1p20) == 1u << 20);
    CHECK(toInt(notGiven) == 0);
    CHECK(toInt(-std::numeric_limits<double>::infinity()) == 0);
}

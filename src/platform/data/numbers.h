#pragma once
#include <cstdint>
#include <limits>
#include <string>
#include <string_view>

namespace platform {

constexpr double notGiven = std::numeric_limits<double>::quiet_NaN(); // NaN means "no value" everywhere.

// These convert without undefined behaviour: they truncate, wrap modulo 2^32, and give 0 for NaN and infinity.
int32_t toInt(double number);
uint32_t toUint(double number);
int64_t toWhole(double number); // For times and sizes; gives 0 when out of range.

// Parses a whole string as a number (sign, fraction, exponent, "0x…", "Infinity"), ignoring surrounding white space. An
// empty string gives 0; anything else, such as "12px", gives NaN.
double toNumber(std::string_view text);
// Returns the shortest text that round-trips: integers without a point, "NaN", "Infinity".
std::string toText(double number);

} // namespace platform

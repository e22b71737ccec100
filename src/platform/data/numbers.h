#pragma once
#include <cstdint>
#include <limits>
#include <string>
#include <string_view>

namespace platform {

constexpr double notGiven = std::numeric_limits<double>::quiet_NaN(); // "no value" all over the system

// The one way from a real to a whole number: toward zero, modulo 2^32, 0 for what is not finite.
int32_t toInt(double);
uint32_t toUint(double);
int64_t toWhole(double); // for times and sizes: 0 beyond its range

// White space around it ignored, then all of it must be a number (sign, fraction, exponent, "0x…", "Infinity");
// empty gives 0, anything else not-a-number. "12px" is none.
double toNumber(std::string_view);
// The shortest form that reads back, whole numbers without a point, "NaN", "Infinity".
std::string toText(double);

} // namespace platform

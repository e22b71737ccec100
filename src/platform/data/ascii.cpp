/*
 * Trims white space and converts or compares ASCII text through the helpers of ascii.h.
 */
#include "platform/data/ascii.h"

#include <algorithm>

namespace platform {

std::string_view trimmed(std::string_view text) {
    const size_t first = text.find_first_not_of(whiteSpace);
    // Text of white space alone ends here, so the search for the last character below always
    // succeeds.
    if (first == text.npos) return {};
    return text.substr(first, text.find_last_not_of(whiteSpace) - first + 1);
}

std::string toLower(std::string_view text) {
    std::string lower(text);
    std::ranges::transform(lower, lower.begin(), toLowerChar);
    return lower;
}

bool equalsIgnoreCase(std::string_view a, std::string_view b) {
    return std::ranges::equal(a, b, {}, toLowerChar, toLowerChar);
}

} // namespace platform

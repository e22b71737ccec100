/*
 * Compiles the pattern anew on each call, then searches; a regex_error from either step is traced
 * and gives false.
 */
#include "platform/data/regexSearch.h"

#include "platform/base/trace.h"

#include <regex>

namespace platform {

bool regexSearch(std::string_view pattern, std::string_view text) {
    try {
        return std::regex_search(text.begin(), text.end(), std::regex(pattern.begin(), pattern.end()));
    } catch (const std::regex_error& error) {
        trace("Invalid pattern {}: {}", pattern, error.what());
        return false;
    }
}

} // namespace platform

#pragma once
#include "platform/text/StyledText.h"

namespace platform {

// Parses a subset of HTML: b, i, u, br, p with align, font with face, size and color, and character entities. Other
// tags are dropped, but their content is kept.
StyledText readMarkup(std::string_view utf8, const TextFormat& plain);

// Returns markup that shows the text as it is.
std::string escapeMarkup(std::string_view text);

// Parses "left", "center", "right" or "justify", ignoring case. Any other name gives `otherwise`.
Align alignOf(std::string_view name, Align otherwise = Align::Left);

} // namespace platform

#pragma once
#include "platform/text/StyledText.h"

namespace platform {

// Markup as letters with formats: b, i, u, br, p with align, font with face, size and color, and character
// entities. Other tags are dropped and what they hold is kept.
StyledText readMarkup(std::string_view utf8, const TextFormat& plain);

// "left", "center", "right" or "justify", in any case; others give `otherwise`.
Align alignOf(std::string_view name, Align otherwise = Align::Left);

} // namespace platform

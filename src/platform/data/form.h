#pragma once
// Percent-encoding for URLs and HTML forms.

#include "platform/data/Value.h"

#include <optional>
#include <string>
#include <string_view>

namespace platform {

std::string percentEncoded(std::string_view component); // Escapes all but letters, digits and - _ . ! ~ * ' ( ).

// Decodes all escapes except those of ; / ? : @ & = + $ , #. Returns nothing if an escape is malformed.
std::optional<std::string> percentDecoded(std::string_view text);

std::string toForm(const ValueMap&);                     // Returns "a=1&b=2".
std::optional<ValueMap> readForm(std::string_view text); // Returns nothing if the text is not a form.

} // namespace platform

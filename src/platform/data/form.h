#pragma once
// Texts as they travel in web addresses and forms.

#include "platform/data/Value.h"

#include <optional>
#include <string>
#include <string_view>

namespace platform {

std::string percentEncoded(std::string_view component); // all but letters, digits and - _ . ! ~ * ' ( )

// Escapes of ; / ? : @ & = + $ , # stay as they are. None when an escape is broken.
std::optional<std::string> percentDecoded(std::string_view);

std::string toForm(const ValueMap&);                // "a=1&b=2"
std::optional<ValueMap> readForm(std::string_view); // texts by name; none when it is no form

} // namespace platform

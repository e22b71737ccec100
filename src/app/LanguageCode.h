#pragma once
#include <cstdint>
#include <string_view>

// The languages, and the numbers under which a profile stores them.
namespace app::LanguageCode {

constexpr std::string_view LANGUAGE_EN = "en", LANGUAGE_FR = "fr", LANGUAGE_ES = "es", LANGUAGE_PT = "pt",
                           LANGUAGE_BR = "br";
constexpr uint32_t NUMBER_EN = 0, NUMBER_FR = 1, NUMBER_ES = 2, NUMBER_PT = 3, NUMBER_BR = 4;

} // namespace app::LanguageCode

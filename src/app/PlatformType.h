#pragma once
#include <string_view>

// The kinds of device, as AppConfig::platformType names them.
namespace app::PlatformType {

constexpr std::string_view MOBILE = "mobile", TABLET = "tablet", DESKTOP = "desktop";

} // namespace app::PlatformType

#pragma once
#include <string_view>

namespace app::DebugConfig {

constexpr std::string_view MODE_DESKTOP = "desktop", MODE_MOBILE = "mobile", MODE_BROWSER = "browser",
                           MODE_BITMAP_PARTS = "bitmap_parts";

void setFlags(std::string_view mode = ""); // Sets the AppConfig flags for a run mode.

} // namespace app::DebugConfig

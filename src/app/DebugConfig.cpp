/*
 * Turns a run mode into a full set of flags; the empty default gives forceMobile and
 * networkAllowed true, and storeToExternal false.
 */
#include "app/DebugConfig.h"

#include "app/AppConfig.h"

namespace app::DebugConfig {

void setFlags(std::string_view mode) {
    AppConfig::debug = false;
    AppConfig::verifyPathInManifest = false;
    AppConfig::resetData = false;
    AppConfig::adsActive = false;
    AppConfig::forceMobile = mode != MODE_DESKTOP && mode != MODE_BROWSER;
    AppConfig::networkAllowed = mode != MODE_BITMAP_PARTS;
    AppConfig::storeToExternal = mode == MODE_BROWSER;
}

} // namespace app::DebugConfig

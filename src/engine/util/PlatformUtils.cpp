#include "engine/util/PlatformUtils.h"

#include "app/AppConfig.h"

namespace engine::PlatformUtils {

using app::AppConfig;

bool isMobileOS() { return AppConfig::forceMobile || AppConfig::mobile; }
bool isAndroid() { return isMobileOS() && AppConfig::mobileOS == AppConfig::ANDROID; }
bool isIOS() { return isMobileOS() && AppConfig::mobileOS == AppConfig::IOS; }
bool isDesktop() { return !isMobileOS(); }
bool isDesktopApp() { return !inBrowser() && !isIOS() && !isAndroid(); }
bool onTouchDevice() { return isMobileOS() && !isDesktopApp(); }
bool inBrowser() { return false; } // There is no browser build.

} // namespace engine::PlatformUtils

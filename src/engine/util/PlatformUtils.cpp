/*
 * Answers platform questions from the configured system and whether a web page embeds the program.
 */
#include "engine/util/PlatformUtils.h"

#include "app/AppConfig.h"
#include "platform/net/PageBridge.h"

namespace engine::PlatformUtils {

using app::AppConfig;

bool isMobileOS() { return AppConfig::mobile; }
bool isAndroid() { return isMobileOS() && AppConfig::mobileOS == AppConfig::ANDROID; }
bool isIOS() { return isMobileOS() && AppConfig::mobileOS == AppConfig::IOS; }
bool isDesktop() { return !isMobileOS(); }
bool isDesktopApp() { return !inBrowser() && !isIOS() && !isAndroid(); }
// Outside a browser, a mobile system other than Android or iOS counts as a desktop app, hence not
// as touch.
bool onTouchDevice() { return isMobileOS() && !isDesktopApp(); }
bool inBrowser() { return platform::PageBridge::current().embedded(); }

} // namespace engine::PlatformUtils

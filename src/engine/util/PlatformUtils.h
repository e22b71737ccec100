#pragma once

// Which platform the program runs on.
namespace engine::PlatformUtils {

bool isMobileOS();
bool isAndroid();
bool isIOS();
bool isDesktop();
bool isDesktopApp();  // neither in a browser nor on a phone's system
bool onTouchDevice(); // a phone or a tablet
bool inBrowser();

} // namespace engine::PlatformUtils

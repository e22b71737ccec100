#pragma once

// Which platform the program runs on.
namespace engine::PlatformUtils {

bool isMobileOS();
bool isAndroid();
bool isIOS();
bool isDesktop();
bool isDesktopApp();  // True outside browsers and mobile operating systems.
bool onTouchDevice(); // True on a phone or a tablet.
bool inBrowser();     // Inside a web page. The "browser" mode in a window of its own is not.

} // namespace engine::PlatformUtils

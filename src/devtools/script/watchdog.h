#pragma once
// Ends the process if one frame never returns, which no timeout in game time could notice.

#include <string>

namespace devtools {

void startWatchdog(const std::string& location); // The location is printed if the watchdog fires.
void feedWatchdog();                             // Call this once per frame.
void stopWatchdog();

} // namespace devtools

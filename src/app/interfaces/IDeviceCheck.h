#pragma once
#include "platform/base/Object.h"

#include <string>

namespace app {

// Rates the device's performance.
class IDeviceCheck : public platform::Object {
public:
    virtual std::string getDevice() = 0; // Returns the model name, or "".
    virtual int getDeviceLevel() = 0;    // Returns a level from 0 to 100.
};

} // namespace app

#pragma once
#include "platform/base/Object.h"

#include <string>

namespace app {

// How capable the device is.
class IDeviceCheck : public platform::Object {
public:
    virtual std::string getDevice() = 0; // its model, or ""
    virtual int getDeviceLevel() = 0;    // 0 to 100
};

} // namespace app

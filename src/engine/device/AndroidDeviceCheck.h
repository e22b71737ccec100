#pragma once
#include "app/interfaces/IDeviceCheck.h"
#include "engine/device/NativeDeviceInfo.h"

namespace engine {

// Rates a phone's or tablet's performance by its screen density.
class AndroidDeviceCheck : public IDeviceCheck {
public:
    static constexpr int LDPI = 120, MDPI = 160, HDPI = 240, XHDPI = 320, XXHDPI = 480, XXXHDPI = 640;

    explicit AndroidDeviceCheck(std::string buildFile = NativeDeviceInfo::PROP_FILE_ON_DEVICE)
        : buildFile_(std::move(buildFile)) {}
    std::string getDevice() override;
    int getDeviceLevel() override;
    static int levelOf(int density);

private:
    std::string buildFile_;
};

} // namespace engine

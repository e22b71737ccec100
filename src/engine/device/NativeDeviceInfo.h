#pragma once
#include "engine/engineNamespace.h"
#include "platform/base/Signal.h"

#include <optional>
#include <span>
#include <string>

namespace engine {

struct NativeDevicePropertiesData {
    std::string_view configKey, label;
    std::optional<std::string> value = {};
};

// What is known of the device, for the whole program.
struct NativeDeviceProperties {
    using Data = NativeDevicePropertiesData;
    static inline Data OS_NAME{"net.bt.name", "OS_NAME"}, OS_VERSION{"ro.build.version.release", "OS_VERSION"},
        OS_BUILD{"ro.build.display.id", "OS_BUILD"}, OS_SDK_VERSION{"ro.build.version.sdk", "OS_SDK_VERSION"},
        OS_SDK_DESCRIPTION{"ro.build.description", "OS_SDK_DESCRIPTION"},
        PRODUCT_MODEL{"ro.product.model", "PRODUCT_MODEL"}, PRODUCT_BRAND{"ro.product.brand", "PRODUCT_BRAND"},
        PRODUCT_NAME{"ro.product.name", "PRODUCT_NAME"}, PRODUCT_VERSION{"ro.product.version", "PRODUCT_VERSION"},
        PRODUCT_BOARD{"ro.product.board", "PRODUCT_BOARD"}, PRODUCT_CPU{"ro.product.cpu.abi", "PRODUCT_CPU"},
        PRODUCT_MANUFACTURER{"ro.product.manufacturer", "PRODUCT_MANUFACTURER"},
        OPENGLES_VERSION{"ro.opengles.version", "OPENGLES_VERSION"}, LCD_DENSITY{"ro.sf.lcd_density", "LCD_DENSITY"},
        DALVIK_HEAPSIZE{"dalvik.vm.heapsize", "DALVIK_HEAPSIZE"};

    static std::span<Data* const> DEVICE_PROPERTIES();
};

// Reads them from the system's build file.
class NativeDeviceInfo : public Object {
public:
    static constexpr char PROP_FILE_ON_DEVICE[] = "/system/build.prop";

    explicit NativeDeviceInfo(std::string path = PROP_FILE_ON_DEVICE) : path_(std::move(path)) {}
    void parse();
    Signal<> propertiesParsed; // also when there was nothing to read

    bool debug = false; // traces what it finds

private:
    void read(std::string_view line) const;
    std::string path_;
};

} // namespace engine

/*
 * Declares the known system properties and the reader that fills them in. The values are static,
 * so one parse serves every user, and each reader overwrites what an earlier one found.
 */
#pragma once
#include "engine/engineNamespace.h"
#include "platform/base/Signal.h"

#include <optional>
#include <span>
#include <string>

namespace engine {

// One property: the key to look for, the label used in the log, and the value, which is empty
// until a parse finds it. The views do not own their text, so pass string literals.
struct NativeDevicePropertiesData {
    std::string_view configKey, label;
    std::optional<std::string> value = {};
};

// The device's system properties, shared by the whole program.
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

    // Lists the properties in the order in which they are matched. A new property must be added
    // there too, or it is never read.
    static std::span<Data* const> DEVICE_PROPERTIES();
};

// Reads the NativeDeviceProperties from the system's build file.
class NativeDeviceInfo : public Object {
public:
    static constexpr char PROP_FILE_ON_DEVICE[] = "/system/build.prop";

    explicit NativeDeviceInfo(std::string path = PROP_FILE_ON_DEVICE) : path_(std::move(path)) {}
    // Works synchronously, so add listeners to `propertiesParsed` before calling it. A property
    // that the file lacks keeps its earlier value.
    void parse();
    Signal<> propertiesParsed; // Also dispatched if the file cannot be read.

    bool debug = false; // Logs each property found.

private:
    // Can be const because it changes only the shared properties.
    void read(std::string_view line) const;
    std::string path_;
};

} // namespace engine

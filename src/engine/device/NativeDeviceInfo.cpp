/*
 * Fills the shared device properties from a text file of "key=value" lines. Each line is matched
 * against the table of known properties, and listeners are told once the whole file has been read.
 */
#include "engine/device/NativeDeviceInfo.h"

#include "platform/base/trace.h"
#include "platform/files/files.h"

#include <algorithm>

namespace engine {

std::span<NativeDevicePropertiesData* const> NativeDeviceProperties::DEVICE_PROPERTIES() {
    static constexpr Data* all[] = {
        &OS_NAME,       &OS_VERSION,           &OS_BUILD,         &OS_SDK_VERSION,  &OS_SDK_DESCRIPTION,
        &PRODUCT_MODEL, &PRODUCT_BRAND,        &PRODUCT_NAME,     &PRODUCT_VERSION, &PRODUCT_BOARD,
        &PRODUCT_CPU,   &PRODUCT_MANUFACTURER, &OPENGLES_VERSION, &LCD_DENSITY,     &DALVIK_HEAPSIZE};
    return all;
}

void NativeDeviceInfo::parse() {
    if (const auto file = readNativeFile(path_)) {
        std::string_view text(reinterpret_cast<const char*>(file->data()), file->size());
        while (!text.empty()) {
            const size_t end = std::min(text.find('\n'), text.size());
            const std::string_view line = text.substr(0, end);
            // Drops the carriage return of a Windows line ending, which would otherwise end up in
            // the value.
            read(line.ends_with('\r') ? line.substr(0, end - 1) : line);
            // The last line may lack a newline, so the step past it is capped at the text's end.
            text.remove_prefix(std::min(end + 1, text.size()));
        }
    } else trace("Error loading system info : {} can't be read", path_);
    propertiesParsed.dispatch();
}

void NativeDeviceInfo::read(std::string_view line) const {
    if (line.find('#') != line.npos) return;
    for (NativeDevicePropertiesData* property : NativeDeviceProperties::DEVICE_PROPERTIES()) {
        // The key may stand anywhere in the line, so the order of the table decides between
        // several matches.
        if (line.find(property->configKey) == line.npos) continue;
        const size_t begin = line.find('=');
        property->value.reset();
        // The value ends at a second '=' or at the line's end: "ro.sf.lcd_density=320" gives
        // "320", and "key=a=b" gives "a".
        if (begin != line.npos) property->value = line.substr(begin + 1, line.find('=', begin + 1) - begin - 1);
        if (debug) trace("{} - {}", property->label, property->value.value_or(""));
        return; // The first matching key wins.
    }
}

} // namespace engine

#pragma once
#include "platform/base/geometry.h"

#include <cstdint>
#include <string>
#include <vector>

namespace app {

// The command-line options.
struct Options {
    // Applies the arguments on top of the current values. Returns what is wrong with them, or an empty string.
    [[nodiscard]] std::string parse(const std::vector<std::string>& arguments);
    static const char* usage();

    bool help = false, listScenes = false, desktop = false, fullScreen = false;
    std::string content, storage;    // Empty for the default folder.
    platform::Point size{1138, 640}; // The window's size in pixels.

    bool browser = false, baseSteps = false; // The two ways to play with servers.
    std::string deployment;                  // The file with their settings; empty for the default one.
    [[nodiscard]] bool usesServers() const { return browser || baseSteps; }

    std::string script, pictures;
    bool realTime = false;
    uint64_t seed = 1;

private:
    bool* flagNamed(const std::string& name);
    std::string* pathNamed(const std::string& name);
    std::string setValue(const std::string& name, const std::string& value);
};

} // namespace app

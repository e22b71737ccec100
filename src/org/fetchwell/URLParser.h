#pragma once
#include "platform/data/Value.h"

#include <string>

namespace fetchwell {

// The parts of a web address, or of the path of a file. Those that are not there are empty.
struct URLParser {
    explicit URLParser(std::string_view url);

    std::string protocol, login, password, host, path, fileName, fileExtension, anchor;
    int port = 80;
    platform::ValueMap urlVariables;
    bool isValid = false; // whether it can be loaded

    static constexpr size_t longest = 249;
};

} // namespace fetchwell

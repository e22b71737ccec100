#pragma once
#include "platform/data/Value.h"

#include <string>

namespace fetchwell {

// Splits a URL or a file path into its components. Missing components are empty.
struct URLParser {
    explicit URLParser(std::string_view url);

    std::string protocol, login, password, host, path, fileName, fileExtension, anchor;
    int port = 80;
    platform::ValueMap urlVariables;
    bool isValid = false; // Whether the address can be loaded.

    static constexpr size_t maxLength = 249;
};

} // namespace fetchwell

#pragma once
#include "platform/base/Signal.h"

#include <string>

// Run-time checks that stay active in release builds and throw when they fail.
namespace engine::Assert {

// Dispatched with the message and the detail, before the exception is thrown.
platform::Signal<const std::string&, const std::string&>& errorThrown();

void that(bool condition, const std::string& message, const std::string& detail = "");
[[noreturn]] void error(const std::string& message, const std::string& detail = "");

} // namespace engine::Assert

#pragma once
#include "platform/base/Signal.h"

#include <string>

// What must hold while the game runs, whoever may have broken it.
namespace engine::Assert {

platform::Signal<const std::string&, const std::string&>& errorThrown(); // message and detail, before the error flies

void that(bool condition, const std::string& message, const std::string& detail = "");
[[noreturn]] void error(const std::string& message, const std::string& detail = "");

} // namespace engine::Assert

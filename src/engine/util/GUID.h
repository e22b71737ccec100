#pragma once
#include <string>

namespace engine::GUID {

std::string create(); // Returns a new random GUID, such as "0F8FAD5B-D9CB-469F-A165-70867728950E".

} // namespace engine::GUID

#pragma once
#include <string>

namespace engine::GUID {

std::string create(); // "0F8FAD5B-D9CB-469F-A165-70867728950E", never the same

} // namespace engine::GUID

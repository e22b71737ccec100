#pragma once
#include <string_view>

// The types of asset that a loader can load. AUTO infers the type from the file extension.
namespace fetchwell::AssetType {

inline constexpr std::string_view AUTO = "AUTO", GROUP = "GROUP", TEXT = "TEXT", JSON = "JSON", XML = "XML",
                                  CSS = "CSS", BINARY = "BINARY", DISPLAY_OBJECT = "DISPLAY_OBJECT", SWF = "SWF",
                                  IMAGE = "IMAGE", SOUND = "SOUND", VIDEO = "VIDEO";

} // namespace fetchwell::AssetType

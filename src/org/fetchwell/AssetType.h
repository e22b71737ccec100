#pragma once
#include <string_view>

// What a loader loads. AUTO: its file's ending decides.
namespace fetchwell::AssetType {

inline constexpr std::string_view AUTO = "AUTO", GROUP = "GROUP", TEXT = "TEXT", JSON = "JSON", XML = "XML",
                                  CSS = "CSS", BINARY = "BINARY", DISPLAY_OBJECT = "DISPLAY_OBJECT", SWF = "SWF",
                                  IMAGE = "IMAGE", SOUND = "SOUND", VIDEO = "VIDEO";

} // namespace fetchwell::AssetType

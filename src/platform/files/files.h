#pragma once
// Files by place (places.h). What fails is traced and gives false or nothing.

#include "platform/base/Callback.h"

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace platform {

using Bytes = std::vector<uint8_t>;

bool fileExists(std::string_view place); // or a folder
std::optional<Bytes> readFile(std::string_view place);

// Whatever happens meanwhile, the old file stays or the new one is there. Missing folders are made.
bool writeFile(std::string_view place, std::span<const uint8_t>);
void writeFile(std::string place, Bytes, Callback<bool&> done);

bool copyFile(std::string_view from, std::string_view to); // over one that is there
void copyFolder(std::string from, std::string to, Callback<bool&> done);
bool deleteFile(std::string_view place);
bool deleteFolder(std::string_view place); // with all that it holds

struct FolderList {
    std::vector<std::string> folders, files; // names, sorted
};
FolderList listFolder(std::string_view place);

// For workers and for the few files whose native path stands in the code.
std::optional<Bytes> readNativeFile(const std::string& path);
enum class Flush : bool { No, Yes }; // whether it must outlive a loss of power
bool writeNativeFile(const std::string& path, std::span<const uint8_t>, Flush);

// A file that can't be read any more. It is kept beside itself, as "name.damaged", so that nothing is written over it.
void setAside(const std::string& path);

} // namespace platform

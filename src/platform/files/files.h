#pragma once
// File operations on locations ("app:/…" and "app-storage:/…", see places.h). A failure is logged and returns false or
// an empty result.

#include "platform/base/Callback.h"

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace platform {

using Bytes = std::vector<uint8_t>;

bool fileExists(std::string_view location); // Also true for a folder.
[[nodiscard]] std::optional<Bytes> readFile(std::string_view location);

// Replaces the file atomically and creates missing folders. The overload with a callback runs on a worker thread.
bool writeFile(std::string_view location, std::span<const uint8_t> bytes);
void writeFile(std::string location, Bytes, Callback<bool&> done);

bool deleteFile(std::string_view location);
bool deleteFolder(std::string_view location); // Deletes recursively.

struct FolderList {
    std::vector<std::string> folders, files; // Sorted names, without their path.
};
FolderList listFolder(std::string_view location);

// These take native paths and are thread-safe.
std::optional<Bytes> readNativeFile(const std::string& path);
enum class Flush : bool { No, Yes }; // Whether to fsync, so that the file survives a power failure.
bool writeNativeFile(const std::string& path, std::span<const uint8_t> bytes, Flush flush);

// The system's reason for the latest failed write of any thread, or "" if none has failed since clearWriteError().
[[nodiscard]] std::string lastWriteError();
void clearWriteError();

// Renames a corrupt file to "name.damaged", so that the next write does not destroy it.
void setAside(const std::string& path);

} // namespace platform

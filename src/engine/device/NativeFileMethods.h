#pragma once
#include "engine/engineNamespace.h"
#include "platform/files/files.h"

#include <filesystem>
#include <optional>
#include <unordered_map>

namespace engine {

// File access on the device. There are three roots: the storage, where packages are extracted and bundled files are
// copied on first use; the read-only application folder; and the downloads folder inside the storage. Paths are
// relative to a root, and results are locations (platform/files/places.h). A failure is logged and returns false or "".
class NativeFileMethods : public Object {
public:
    bool createFile(std::span<const uint8_t> bytes, std::string_view path); // These three write to the storage.
    bool deleteFile(std::string_view path);
    bool copyFileToStorage(std::string_view path); // Copies a bundled file.
    bool unpackAgain(const std::string& path); // Takes the file out of the package inside the application that has it.
    void deleteIsland(const std::string& island); // Deletes all of its files that the storage has.

    std::string getFilePathInStorage(std::string_view path) const;
    std::string getFilePathInApp(std::string_view path) const;
    std::string getDownloadPath(std::string_view path) const;
    bool checkFileInStorage(std::string_view path) const;
    bool checkFileInApp(std::string_view path) const;
    std::string checkFileInDownloads(std::string_view path) const; // Returns its location, or "" if it is missing.

    void createDownloadsFolder(bool recreate = false); // Recreating empties it.
    // Calls back on success and on failure.
    void saveFileToDownloads(const std::string& address, const std::string& path, Callback<> done);

    // Deletes stale copies of bundled files; call it at start-up. Returns whether a different version of the game ran
    // before, in which case all copies are deleted.
    bool dropOldCopies(std::string_view version);
    void forgetCopies(const std::vector<std::string>& paths); // Records that a package has replaced these files.

private:
    // The packages inside the application by the files that they hold. Read when a file is first missed.
    std::optional<std::unordered_map<std::string, std::filesystem::path>> packages_;
};
using INativeFileMethods = NativeFileMethods; // The name under which IPlatform provides it.

} // namespace engine

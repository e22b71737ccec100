#pragma once
#include "engine/engineNamespace.h"
#include "platform/files/files.h"

namespace engine {

// The device's folders: the storage, into which packages unpack and packaged files are copied at their first use; the
// application's own; and the downloads inside the storage. Paths begin there; places are platform/files/places.h's.
// What fails is traced and gives false or "".
class NativeFileMethods : public Object {
public:
    bool createFile(std::span<const uint8_t> bytes, std::string_view path); // in the storage, as all below
    bool deleteFile(std::string_view path);
    bool copyFileToStorage(std::string_view path); // from the application

    std::string getFilePathInStorage(std::string_view path) const;
    std::string getFilePathInApp(std::string_view path) const;
    std::string getDownloadPath(std::string_view path) const;
    bool checkFileInStorage(std::string_view path) const;
    bool checkFileInApp(std::string_view path) const;
    std::string checkFileInDownloads(std::string_view path) const; // its place, if it is there

    void createDownloadsFolder(bool recreate = false);                                              // then it is empty
    void saveFileToDownloads(const std::string& address, const std::string& path, Callback<> done); // however it went

    // At the start of the program: copies that are no longer like the application's files go. Whether another version
    // of the application has run here before; then all of them go.
    bool dropOldCopies(std::string_view version);
};
using INativeFileMethods = NativeFileMethods; // as the device's services name it

} // namespace engine

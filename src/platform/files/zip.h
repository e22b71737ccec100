#pragma once
#include "platform/files/files.h"

#include <filesystem>
#include <functional>
#include <memory>

struct zip;

namespace platform {

// Iterates over the files of a zip archive, in memory or on disk.
//
//     ZipReader zip(bytes);
//     while (zip.next()) use(zip.name(), zip.read());
//     if (!zip.error().empty()) …
class ZipReader {
public:
    explicit ZipReader(std::span<const uint8_t> archive); // The archive must outlive the reader.
    explicit ZipReader(const std::filesystem::path& file);
    ZipReader(const ZipReader&) = delete;
    ~ZipReader();

    bool find(const std::string& name); // Goes to that file.
    bool next();                        // Advances to the next file. Returns false at the end and after an error.
    const std::string& name() const { return name_; }
    const Bytes& read(); // Decompresses the current file; empty on error. Valid until the next read().
    const std::string& error() const { return error_; }

    // Limits on the decompressed size, against zip bombs.
    static constexpr uint64_t maxFileSize = 256 << 20, maxTotalSize = uint64_t{2} << 30;

private:
    void fail(std::string_view what);
    bool enter(); // Reads the name and the size of the file at the index.
    struct zip* zip_ = nullptr;
    int64_t index_ = -1, count_ = 0;
    uint64_t size_ = 0, total_ = 0;
    std::string name_, error_;
    Bytes content_;
};

// Extracts an archive into a storage folder on a worker thread. Files are staged, synced to disk and then moved, so a
// failure leaves the folder unchanged; only a crash during the final moves can leave a partial result.
struct Unpacked {
    std::string error;              // Empty on success. An archive without any accepted file is an error.
    std::vector<std::string> files; // The files that were moved into place.
};
using FileFilter = std::function<bool(std::string_view name)>; // Called on the worker thread.
void unpack(std::shared_ptr<const Bytes> archive, std::string location, FileFilter accept, Callback<Unpacked&> done);
// An archive from elsewhere is refused unless it has the given SHA-1, if any.
void unpack(std::filesystem::path archive, std::string location, FileFilter accept, Callback<Unpacked&> done,
            std::string sha1 = "");

} // namespace platform

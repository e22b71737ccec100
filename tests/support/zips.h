/*
 * Writes a zip to a temporary file named after the process, reads its bytes back and removes it.
 */
#pragma once
// Archives made for tests.

#include "platform/files/files.h"

#include <filesystem>
#include <string>
#include <unistd.h>
#include <vector>
#include <zip.h>

struct ZipEntry {
    std::string name, text; // a name that ends with "/" is a folder
    bool encrypted = false;
};

inline std::string zipFile(const std::vector<ZipEntry>& entries) {
    const std::string path = std::filesystem::temp_directory_path() / ("made-" + std::to_string(getpid()) + ".zip");
    zip_t* zip = zip_open(path.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
    for (const ZipEntry& e : entries) {
        if (e.name.ends_with('/')) {
            zip_dir_add(zip, e.name.c_str(), 0);
            continue;
        }
        // The buffer is not copied (the 0 leaves it with the caller) and is read at zip_close, so
        // the entries must live until then.
        const auto at = zip_file_add(zip, e.name.c_str(), zip_source_buffer(zip, e.text.data(), e.text.size(), 0), 0);
        if (e.encrypted) zip_file_set_encryption(zip, static_cast<zip_uint64_t>(at), ZIP_EM_AES_256, "key");
    }
    // Writes the archive; before this there is nothing to read back.
    zip_close(zip);
    const auto bytes = platform::readNativeFile(path);
    std::filesystem::remove(path);
    return {bytes->begin(), bytes->end()};
}

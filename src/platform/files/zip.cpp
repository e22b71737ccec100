/*
 * Reads zip archives through libzip and unpacks them in three stages: extract into a staging
 * folder, flush to disk, then rename each file into place. An error in one stage skips the next,
 * and the staging folder is removed at the end. ZipReader reports through error_, and next() stops
 * once it is set. Both forms of unpack() go through unpackQueue, because they use the same staging
 * folder and must not overlap.
 */
#include "platform/files/zip.h"

#include "platform/base/workers.h"
#include "platform/data/digest.h"
#include "platform/files/places.h"

#include <fcntl.h>
#include <filesystem>
#include <fmt/format.h>
#include <unistd.h>
#include <zip.h>

namespace platform {

namespace fs = std::filesystem;

ZipReader::ZipReader(std::span<const uint8_t> archive) {
    zip_error_t error;
    zip_error_init(&error);
    zip_source_t* source = zip_source_buffer_create(archive.data(), archive.size(), 0, &error);
    zip_ = source ? zip_open_from_source(source, ZIP_RDONLY, &error) : nullptr;
    if (zip_) count_ = zip_get_num_entries(zip_, 0);
    else error_ = zip_error_strerror(&error);
    // An opened archive owns the source; after a failed open it still has to be freed here.
    if (!zip_) zip_source_free(source);
    // Set whether or not libzip accepted the data, so that next() returns false at once.
    if (archive.empty()) error_ = "The archive is empty";
    zip_error_fini(&error);
}

ZipReader::ZipReader(const std::filesystem::path& file) {
    int code = 0;
    zip_ = zip_open(file.c_str(), ZIP_RDONLY, &code);
    if (zip_) {
        count_ = zip_get_num_entries(zip_, 0);
        return;
    }
    zip_error_t error;
    zip_error_init_with_code(&error, code);
    error_ = zip_error_strerror(&error);
    zip_error_fini(&error);
}

ZipReader::~ZipReader() {
    if (zip_) zip_discard(zip_);
}

void ZipReader::fail(std::string_view what) { error_ = fmt::format("{} : {}", name_, what); }

bool ZipReader::next() {
    while (error_.empty() && ++index_ < count_)
        if (enter() && !name_.ends_with('/')) return true;
    return false;
}

bool ZipReader::find(const std::string& name) {
    // A name that is not found leaves the index at -1 and sets no error, so a following next()
    // starts again at the first entry.
    index_ = zip_ ? zip_name_locate(zip_, name.c_str(), 0) : -1;
    return index_ >= 0 && enter();
}

bool ZipReader::enter() {
    zip_stat_t info;
    if (zip_stat_index(zip_, static_cast<zip_uint64_t>(index_), 0, &info)) return fail(zip_strerror(zip_)), false;
    name_ = info.name;
    size_ = info.size;
    return true;
}

const Bytes& ZipReader::read() {
    content_.clear();
    // Uses the size that the archive declares, so the limits of 268435456 bytes per file and
    // 2147483648 in total are tested before memory is taken. Reading a file twice counts it twice.
    total_ += size_;
    if (size_ > maxFileSize || total_ > maxTotalSize) return fail("too large"), content_;
    zip_file_t* file = zip_fopen_index(zip_, static_cast<zip_uint64_t>(index_), 0);
    if (!file) return fail(zip_strerror(zip_)), content_;
    content_.resize(size_);
    const bool whole = zip_fread(file, content_.data(), size_) == static_cast<zip_int64_t>(size_);
    uint8_t more;
    // One more byte means that the entry is longer than declared, and -1 that the check failed;
    // either way the content is dropped.
    if (!whole || zip_fread(file, &more, 1) != 0) { // Reading past the end verifies the checksum.
        fail(zip_file_strerror(file));
        content_.clear();
    }
    zip_fclose(file);
    return content_;
}

namespace {
SerialQueue unpackQueue;

// Extracts the accepted files into the staging folder and returns their names.
std::vector<std::string> unpackToStaging(ZipReader& zip, const fs::path& staging, const std::string& location,
                                         const FileFilter& accept, std::string& error) {
    std::vector<std::string> names;

    while (error.empty() && zip.next()) {
        // Location and name are joined as they are, so a location that means a folder must end in
        // '/'. Refused entries are skipped without an error.
        if (!accept(zip.name()) || writablePath(location + zip.name()).empty()) continue;
        const Bytes& content = zip.read();
        if (!zip.error().empty()) break;
        if (!writeNativeFile(staging / zip.name(), content, Flush::No)) error = "cannot write " + zip.name();
        names.push_back(zip.name());
    }
    // Copied before the test for names, so an archive that cannot be opened reports that reason
    // and not a lack of files.
    if (error.empty()) error = zip.error();
    if (error.empty() && names.empty()) error = "The archive holds no usable files";
    return names;
}

bool flushAll(const fs::path& folder) {
    const int any = ::open(folder.c_str(), O_RDONLY | O_CLOEXEC);
#ifdef __linux__
    const bool safe = syncfs(any) == 0;
#else
    const bool safe = any >= 0;
    ::sync();
#endif
    ::close(any);
    return safe;
}

Unpacked unpackNow(ZipReader archive, const std::string& location, const FileFilter& accept) {
    const fs::path staging = userFolder() + "/unpacking";
    Unpacked result;
    std::error_code failed;
    fs::remove_all(staging, failed);
    fs::create_directories(staging, failed);
    const auto names = unpackToStaging(archive, staging, location, accept, result.error);
    // The data has to be on disk before the renames, or a crash could leave files in place with
    // incomplete content.
    if (result.error.empty() && !flushAll(staging)) result.error = std::strerror(errno);
    for (const std::string& name : names) {
        if (!result.error.empty()) break;
        const fs::path target = writablePath(location + name);
        fs::create_directories(target.parent_path(), failed);
        // A rename cannot cross file systems; staging lies in the user folder, beside the storage
        // folder.
        fs::rename(staging / name, target, failed);
        if (failed) result.error = fmt::format("cannot move {} into place : {}", name, failed.message());
        else result.files.push_back(name);
    }
    fs::remove_all(staging, failed);
    return result;
}
} // namespace

// The reader only refers to the bytes, so the captured pointer keeps them alive until the work has
// run.
void unpack(std::shared_ptr<const Bytes> archive, std::string location, FileFilter accept, Callback<Unpacked&> done) {
    unpackQueue.add(withCallback<Unpacked>(
        [=, location = std::move(location)] { return unpackNow(ZipReader(*archive), location, accept); },
        std::move(done)));
}

void unpack(fs::path archive, std::string location, FileFilter accept, Callback<Unpacked&> done, std::string sha1) {
    const auto work = [=, location = std::move(location), sha1 = std::move(sha1)] {
        if (!sha1.empty() && sha1OfFile(archive) != sha1)
            return Unpacked{"This is not the archive that was released", {}};
        return unpackNow(ZipReader(archive), location, accept);
    };
    unpackQueue.add(withCallback<Unpacked>(work, std::move(done)));
}

} // namespace platform

#include "platform/files/zip.h"

#include "platform/base/workers.h"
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
    if (!zip_) zip_source_free(source);
    if (archive.empty()) error_ = "The archive is empty";
    zip_error_fini(&error);
}

ZipReader::~ZipReader() {
    if (zip_) zip_discard(zip_);
}

void ZipReader::fail(std::string_view what) { error_ = fmt::format("{} : {}", name_, what); }

bool ZipReader::next() {
    while (error_.empty() && ++at_ < count_) {
        zip_stat_t about;
        if (zip_stat_index(zip_, static_cast<zip_uint64_t>(at_), 0, &about)) return fail(zip_strerror(zip_)), false;
        name_ = about.name;
        size_ = about.size;
        if (!name_.ends_with('/')) return true;
    }
    return false;
}

const Bytes& ZipReader::read() {
    content_.clear();
    total_ += size_;
    if (size_ > mostOfOne || total_ > mostOfAll) return fail("too large"), content_;
    zip_file_t* file = zip_fopen_index(zip_, static_cast<zip_uint64_t>(at_), 0);
    if (!file) return fail(zip_strerror(zip_)), content_;
    content_.resize(size_);
    const bool whole = zip_fread(file, content_.data(), size_) == static_cast<zip_int64_t>(size_);
    uint8_t more;
    if (!whole || zip_fread(file, &more, 1) != 0) { // the end also compares the checksum
        fail(zip_file_strerror(file));
        content_.clear();
    }
    zip_fclose(file);
    return content_;
}

namespace {
Lane unzipQueue;

// Writes what is wanted below `beside`; gives the names.
std::vector<std::string> unpackBeside(const Bytes& archive, const fs::path& beside, const std::string& place,
                                      Wanted wanted, std::string& error) {
    std::vector<std::string> names;
    ZipReader zip(archive);
    while (error.empty() && zip.next()) {
        if (!wanted(zip.name()) || writablePath(place + zip.name()).empty()) continue;
        const Bytes& content = zip.read();
        if (!zip.error().empty()) break;
        if (!writeNativeFile(beside / zip.name(), content, Flush::No)) error = "cannot write " + zip.name();
        names.push_back(zip.name());
    }
    if (error.empty()) error = zip.error();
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

Unpacked unpackNow(const Bytes& archive, const std::string& place, Wanted wanted) {
    const fs::path beside = userFolder() + "/unpacking";
    Unpacked result;
    std::error_code failed;
    fs::remove_all(beside, failed);
    fs::create_directories(beside, failed);
    const auto names = unpackBeside(archive, beside, place, wanted, result.error);
    if (result.error.empty() && !flushAll(beside)) result.error = std::strerror(errno);
    for (const std::string& name : names) {
        if (!result.error.empty()) break;
        const fs::path target = writablePath(place + name);
        fs::create_directories(target.parent_path(), failed);
        fs::rename(beside / name, target, failed);
        if (failed) result.error = fmt::format("cannot put {} in its place : {}", name, failed.message());
        else ++result.files;
    }
    fs::remove_all(beside, failed);
    return result;
}
} // namespace

void unpack(std::shared_ptr<const Bytes> archive, std::string place, Wanted wanted, Callback<Unpacked&> done) {
    unzipQueue.add(answered<Unpacked>([=, place = std::move(place)] { return unpackNow(*archive, place, wanted); },
                                      std::move(done)));
}

} // namespace platform

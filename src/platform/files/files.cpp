/*
 * Reads, writes, deletes and lists files. Functions that take a location resolve it through
 * places.h first and treat an empty path as a failure; the others work on native paths directly.
 * Both forms of writeFile end in writeNativeFile, which fills a temporary file and renames it over
 * the target; the form with a callback gets there through writeQueue. Errors are logged by
 * failed(), and writeNativeFile also leaves its errno for lastWriteError().
 */
#include "platform/files/files.h"

#include "platform/base/trace.h"
#include "platform/base/workers.h"
#include "platform/files/places.h"

#include <algorithm>
#include <atomic>
#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <sys/stat.h>
#include <unistd.h>

namespace platform {

namespace fs = std::filesystem;

namespace {
SerialQueue writeQueue; // Serialised, so that the last write requested wins.

struct Descriptor {
    int number;
    ~Descriptor() { close(); }
    // The number becomes -1 before the close, so the destructor does nothing after an explicit
    // close(). A negative number counts as closed without error.
    bool close() { return number < 0 || ::close(std::exchange(number, -1)) == 0; }
    explicit operator bool() const { return number >= 0; }
};

// The default `why` is evaluated at the call, so nothing that changes errno may come in between.
// The line is formatted here because the views may be gone when the posted function runs.
bool failed(std::string_view what, std::string_view path, const char* why = std::strerror(errno)) {
    post([line = fmt::format("Files :: {} : {} : {}", what, path, why)] { traceText(line); });
    return false;
}

std::atomic<int> writeErrorNumber = 0;

bool writeFailed(std::string_view path, int errorNumber = errno) {
    writeErrorNumber = errorNumber;
    return failed("cannot write", path, std::strerror(errorNumber));
}
} // namespace

std::optional<Bytes> readNativeFile(const std::string& path) {
    const Descriptor file{::open(path.c_str(), O_RDONLY | O_CLOEXEC)};
    struct stat info;
    if (!file || fstat(file.number, &info) || !S_ISREG(info.st_mode)) return {};
    // One spare byte detects the end; files in /proc report size 0.
    Bytes bytes(static_cast<size_t>(info.st_size) + 1);
    size_t have = 0;
    // A file of 10 bytes gets a buffer of 11: once 10 are read, the next read finds the end and
    // returns 0. A full buffer is doubled at once, because a read without room would also return 0
    // and pass for the end.
    while (const ssize_t got = ::read(file.number, bytes.data() + have, bytes.size() - have)) {
        if (got < 0) return {};
        have += static_cast<size_t>(got);
        if (have == bytes.size()) bytes.resize(2 * have);
    }
    bytes.resize(have);
    return bytes;
}

bool writeNativeFile(const std::string& path, std::span<const uint8_t> bytes, Flush flush) {
    static std::atomic<unsigned> number; // The names repeat, so files left by a crash are reused.
    const std::string temporary = fmt::format("{}~{}", path, ++number % 16);
    const auto create = [&] { return ::open(temporary.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644); };
    Descriptor file{create()};
    if (!file && errno == ENOENT) {
        std::error_code error;
        fs::create_directories(fs::path(path).parent_path(), error);
        if (error) return writeFailed(path, error.value());
        file.number = create();
    }
    if (!file) return writeFailed(path);

    ssize_t written = 0;
    // A write may take only a part: if 4 of 10 bytes are written, 6 remain for the next round. A
    // failure returns -1 and removes nothing, so `bytes` ends up empty only if all of it was
    // written.
    for (; !bytes.empty() && written >= 0; bytes = bytes.subspan(static_cast<size_t>(std::max<ssize_t>(0, written))))
        written = ::write(file.number, bytes.data(), bytes.size());
    // Both fsync and close can report a late write error, so they come before the rename, while
    // the old file is still in place.
    const bool whole = bytes.empty() && (flush == Flush::No || fsync(file.number) == 0) && file.close();
    if (whole && std::rename(temporary.c_str(), path.c_str()) == 0) return true;
    // Comes before unlink, which could replace errno.
    writeFailed(path);
    ::unlink(temporary.c_str());
    return false;
}

std::string lastWriteError() { return writeErrorNumber ? std::strerror(writeErrorNumber) : ""; }
void clearWriteError() { writeErrorNumber = 0; }

void setAside(const std::string& path) {
    const auto exists = [](const std::string& name) { return ::access(name.c_str(), F_OK) == 0; };
    if (!exists(path)) return;
    std::string kept = path + ".damaged";
    // Tries "x.damaged", "x.damaged2", "x.damaged3" and so on, so that earlier copies are kept.
    for (int number = 2; exists(kept); ++number) kept = fmt::format("{}.damaged{}", path, number);
    trace("Files :: damaged : {} : kept as {}", path, kept);
    if (std::rename(path.c_str(), kept.c_str()) != 0) failed("cannot rename", path);
}

bool fileExists(std::string_view location) {
    const std::string path = nativePath(location);
    return !path.empty() && ::access(path.c_str(), F_OK) == 0;
}

std::optional<Bytes> readFile(std::string_view location) {
    auto bytes = readNativeFile(nativePath(location));
    if (!bytes) failed("cannot read", location);
    return bytes;
}

bool writeFile(std::string_view location, std::span<const uint8_t> bytes) {
    const std::string path = writablePath(location);
    return path.empty() ? failed("cannot write", location, "invalid location")
                        : writeNativeFile(path, bytes, Flush::Yes);
}

void writeFile(std::string location, Bytes bytes, Callback<bool&> done) {
    writeQueue.add(
        withCallback<bool>([=, bytes = std::move(bytes)] { return writeFile(location, bytes); }, std::move(done)));
}

bool deleteFile(std::string_view location) {
    const std::string path = writablePath(location);
    return (!path.empty() && ::unlink(path.c_str()) == 0) || failed("delete file failure", location);
}

bool deleteFolder(std::string_view location) {
    const std::string path = writablePath(location);
    std::error_code error;
    // On failure remove_all returns the largest count, which is not zero, so the error is tested
    // as well.
    if (!path.empty() && fs::is_directory(path, error) && fs::remove_all(path, error) && !error) return true;
    return failed("cannot delete", location, error ? error.message().c_str() : "no such folder");
}

FolderList listFolder(std::string_view location) {
    FolderList list;
    std::error_code error;
    for (fs::directory_iterator at(nativePath(location), error); !error && at != fs::end(at); at.increment(error)) {
        auto& names = at->is_directory(error) ? list.folders : list.files;
        names.push_back(at->path().filename());
    }
    if (error) failed("cannot list", location, error.message().c_str());
    std::ranges::sort(list.folders);
    std::ranges::sort(list.files);
    return list;
}

} // namespace platform

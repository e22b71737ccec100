/*
 * Moves files between the read-only application folder, the writable storage and the network.
 * Bundled files copied to the storage are noted in a journal with their original's time, which
 * lets dropOldCopies() tell at start-up which of them are stale. Files written by createFile() are
 * struck from the journal, so that this clean-up leaves them alone. Paths become locations through
 * in(), which turns an unusable path into an empty string.
 */
#include "engine/device/NativeFileMethods.h"

#include "platform/base/trace.h"
#include "platform/files/Load.h"
#include "platform/files/places.h"
#include "platform/files/zip.h"

#include <filesystem>
#include <fstream>
#include <map>

namespace engine {

namespace fs = std::filesystem;

namespace {
constexpr std::string_view storage = "app-storage:/", application = "app:/", downloads = "app-storage:/downloads/";

// Joins a root and a path. A location without a native path is logged and becomes "".
std::string in(std::string_view folder, std::string_view path) {
    std::string location = std::string(folder) + std::string(path);
    if (!nativePath(location).empty()) return location;
    trace("NativeFileMethods :: invalid location : {}", location);
    return "";
}

int64_t modificationTime(std::string_view location) { // Returns 0 for a missing file.
    std::error_code error;
    const auto time = fs::last_write_time(nativePath(location), error);
    return error ? 0 : time.time_since_epoch().count();
}

// Records which files in the storage are copies of bundled files. The file holds the game's version, followed by a
// journal with a line "time path" per change. The time is that of the original, or 0 once the file is no copy any more.
struct CopyRecord {
    // Empty if there is no record yet, as on a first run.
    std::string version;
    std::map<std::string, int64_t, std::less<>> originalTimes; // By path.

    static std::string file() { return userFolder() + "/copies"; }
    static std::string entry(std::string_view path, int64_t time) { return fmt::format("{} {}\n", time, path); }
    static void append(const std::string& entries) { std::ofstream(file(), std::ios::app) << entries; }

    static CopyRecord read() {
        CopyRecord record;
        std::ifstream lines(file());
        std::getline(lines, record.version);
        int64_t time;
        // The single get() skips the space after the time, so the path may itself contain spaces.
        // A last line cut off before its path ends the loop.
        for (std::string path; lines >> time && lines.get() && std::getline(lines, path);) {
            // Later lines override earlier ones: "5 a.png" followed by "0 a.png" leaves no entry
            // for a.png.
            if (time) record.originalTimes[path] = time;
            else record.originalTimes.erase(path);
        }
        return record;
    }
    // Replaces the journal with one line per remaining copy, which drops the outdated lines.
    void write() const {
        std::string text = version + '\n';
        for (const auto& [path, time] : originalTimes) text += entry(path, time);
        writeNativeFile(file(), {reinterpret_cast<const uint8_t*>(text.data()), text.size()}, Flush::No);
    }
};

bool sameSize(std::string_view a, std::string_view b) {
    std::error_code error;
    return fs::file_size(nativePath(a), error) == fs::file_size(nativePath(b), error);
}
} // namespace

bool NativeFileMethods::createFile(std::span<const uint8_t> bytes, std::string_view path) {
    if (!writeFile(in(storage, path), bytes)) return false;
    // The file now has content of its own. If it stayed recorded as a copy, dropOldCopies() could
    // delete it.
    forgetCopies({std::string(path)});
    return true;
}
bool NativeFileMethods::deleteFile(std::string_view path) {
    // A repaired disk may hold a folder in a file's place, which would bar every new copy. No real folder has an
    // ending.
    const std::string location = in(storage, path);
    std::error_code error;
    const bool isFolder = fs::path(path).has_extension() && fs::is_directory(nativePath(location), error);
    return isFolder ? deleteFolder(location) : platform::deleteFile(location);
}

bool NativeFileMethods::copyFileToStorage(std::string_view path) {
    const fs::path original = nativePath(in(application, path)), copy = writablePath(in(storage, path));
    if (original.empty() || copy.empty()) return false;
    // The entry is written first, so that a crash cannot leave an unrecorded copy.
    CopyRecord::append(CopyRecord::entry(path, modificationTime(in(application, path))));

    // The bytes go to a temporary file that is renamed into place once complete, so an interrupted
    // copy never appears under the real name.
    const fs::path temporary = userFolder() + "/copying";
    std::error_code error;
    fs::copy_file(original, temporary, fs::copy_options::overwrite_existing, error);

    if (!error) fs::create_directories(copy.parent_path(), error);
    if (!error) fs::rename(temporary, copy, error);
    if (error) trace("NativeFileMethods :: cannot copy {} : {}", path, error.message());
    return !error;
}

// Indexes all packages on the first call and keeps the index for later ones. If two packages hold
// the same path, emplace() keeps the one found first.
bool NativeFileMethods::unpackAgain(const std::string& path) {
    if (!packages_) {
        packages_.emplace();
        std::error_code error;
        for (const fs::directory_entry& file : fs::directory_iterator(contentFolder(), error))
            if (file.path().extension() == ".zip")
                for (ZipReader zip(file.path()); zip.next();) packages_->emplace(zip.name(), file.path());
    }
    const auto package = packages_->find(path);
    if (package == packages_->end()) return false;
    ZipReader zip(package->second);
    if (!zip.find(path)) return false;
    const Bytes& content = zip.read();
    // The error is checked after reading and before writing, so content that failed to unpack does
    // not reach the storage.
    return zip.error().empty() && createFile(content, path);
}

void NativeFileMethods::deleteIsland(const std::string& island) {
    const fs::path root = userFolder() + "/storage";
    std::error_code error;
    // Files are collected first and deleted afterwards, because changing a folder while iterating
    // over it gives unspecified results.
    std::vector<std::string> files;
    for (fs::recursive_directory_iterator at(root, error); !error && at != fs::end(at); at.increment(error))
        if (const std::string path = at->path().lexically_relative(root); islandOf(path) == island)
            if (at->is_regular_file(error)) files.push_back(path);
    for (const std::string& path : files) deleteFile(path);
}

// Appends an entry with time 0 for each path, which cancels any earlier entry when the journal is
// read.
void NativeFileMethods::forgetCopies(const std::vector<std::string>& paths) {
    std::string entries;
    for (const std::string& path : paths) entries += CopyRecord::entry(path, 0);
    CopyRecord::append(entries);
}

bool NativeFileMethods::dropOldCopies(std::string_view version) {
    CopyRecord record = CopyRecord::read();
    // Without a recorded version there is nothing to compare with, so a first run does not count
    // as an update.
    const bool updated = !record.version.empty() && record.version != version;
    std::erase_if(record.originalTimes, [&](const auto& entry) {
        const std::string copy = in(storage, entry.first), original = in(application, entry.first);
        // Within the same version, a copy stays if its original still has the recorded time and
        // both sizes agree.
        if (!updated && modificationTime(original) == entry.second && sameSize(copy, original)) return false;
        // The entry goes only when the copy is gone. If deletion fails, it stays recorded and is
        // checked again at the next start.
        return !fileExists(copy) || platform::deleteFile(copy);
    });
    record.version = version;
    // Also needed when nothing was deleted, as it stores the new version and shortens the journal.
    record.write();
    return updated;
}

// --- locations

std::string NativeFileMethods::getFilePathInStorage(std::string_view path) const { return in(storage, path); }
std::string NativeFileMethods::getFilePathInApp(std::string_view path) const { return in(application, path); }
std::string NativeFileMethods::getDownloadPath(std::string_view path) const { return in(downloads, path); }
bool NativeFileMethods::checkFileInStorage(std::string_view path) const { return fileExists(in(storage, path)); }
bool NativeFileMethods::checkFileInApp(std::string_view path) const { return fileExists(in(application, path)); }
std::string NativeFileMethods::checkFileInDownloads(std::string_view path) const {
    const std::string location = getDownloadPath(path);
    return fileExists(location) ? location : "";
}

// --- downloads

void NativeFileMethods::createDownloadsFolder(bool recreate) {
    const std::string folder = nativePath("app-storage:/downloads");
    if (recreate && fileExists("app-storage:/downloads")) deleteFolder("app-storage:/downloads");
    std::error_code error;
    // An existing folder is no error here, so this can be called repeatedly.
    fs::create_directories(folder, error);
    if (error) trace("NativeFileMethods :: cannot make {} : {}", folder, error.message());
}

// Downloads in the background and calls `done` after the write has finished or the request has
// failed. The small object carries the target and the callback between these steps.
void NativeFileMethods::saveFileToDownloads(const std::string& address, const std::string& path, Callback<> done) {
    struct Download : Object {
        std::string location;
        Callback<> done;
        void arrived(const Content& file, const Ref<Download>& self) {
            // Passing `self` along keeps the download alive until the write calls back, since the
            // load's listeners may be gone by then.
            writeFile(location, file.bytes(), {this, [](Ref<Download>& self) { self->done(); }, self});
        }
    };
    auto download = make<Download>();
    download->location = getDownloadPath(path);
    download->done = std::move(done);
    constexpr int patience = 15; // In seconds. A scene may be waiting for the file.
    const HttpRequest request{.address = address, .maxSeconds = patience};
    auto load = make<Load>(Load::Raw, request); // Its listeners keep the download alive.
    load->complete.add(download.get(), &Download::arrived, download);
    load->failed.add(
        download.get(), [](Ref<Download>& self) { self->done(); }, download);
    load->start();
}

} // namespace engine

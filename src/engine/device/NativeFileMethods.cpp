#include "engine/device/NativeFileMethods.h"

#include "platform/base/trace.h"
#include "platform/files/Load.h"
#include "platform/files/places.h"

#include <filesystem>
#include <fstream>

namespace engine {

namespace fs = std::filesystem;

namespace {
constexpr std::string_view storage = "app-storage:/", application = "app:/", downloads = "app-storage:/downloads/";

std::string in(std::string_view folder, std::string_view path) {
    std::string location = std::string(folder) + std::string(path);
    if (!nativePath(location).empty()) return location;
    trace("NativeFileMethods :: invalid location : {}", location);
    return "";
}

// A copy has the time of its original. Its line is written first, so that no copy is ever unknown.
class Copies {
public:
    struct Copy {
        int64_t time;
        std::string path;
    };
    static int64_t timeOf(std::string_view location) { // 0: there is none
        std::error_code error;
        const auto time = fs::last_write_time(nativePath(location), error);
        return error ? 0 : time.time_since_epoch().count();
    }
    static void add(const Copy& copy) { std::ofstream(list(), std::ios::app) << copy.time << ' ' << copy.path << '\n'; }

    static std::vector<Copy> read(std::string& version) {
        std::vector<Copy> copies;
        std::ifstream lines(list());
        std::getline(lines, version);
        for (Copy copy; lines >> copy.time && lines.get() && std::getline(lines, copy.path);) copies.push_back(copy);
        return copies;
    }
    static void write(std::string_view version, const std::vector<Copy>& copies) {
        std::string text = fmt::format("{}\n", version);
        for (const Copy& copy : copies) text += fmt::format("{} {}\n", copy.time, copy.path);
        writeNativeFile(list(), {reinterpret_cast<const uint8_t*>(text.data()), text.size()}, Flush::No);
    }

private:
    static std::string list() { return userFolder() + "/copies"; }
};

bool sameSize(std::string_view a, std::string_view b) {
    std::error_code error;
    return fs::file_size(nativePath(a), error) == fs::file_size(nativePath(b), error);
}
} // namespace

bool NativeFileMethods::createFile(std::span<const uint8_t> bytes, std::string_view path) {
    return writeFile(in(storage, path), bytes);
}
bool NativeFileMethods::deleteFile(std::string_view path) { return platform::deleteFile(in(storage, path)); }

bool NativeFileMethods::copyFileToStorage(std::string_view path) {
    const fs::path original = nativePath(in(application, path)), copy = writablePath(in(storage, path));
    if (original.empty() || copy.empty()) return false;
    Copies::add({Copies::timeOf(in(application, path)), std::string(path)});

    const fs::path beside = userFolder() + "/copying";
    std::error_code error;
    fs::copy_file(original, beside, fs::copy_options::overwrite_existing, error);
    if (!error) fs::last_write_time(beside, fs::last_write_time(original, error), error);
    if (!error) fs::create_directories(copy.parent_path(), error);
    if (!error) fs::rename(beside, copy, error);
    if (error) trace("NativeFileMethods :: cannot copy {} : {}", path, error.message());
    return !error;
}

bool NativeFileMethods::dropOldCopies(std::string_view version) {
    std::string before;
    std::vector<Copies::Copy> copies = Copies::read(before);
    const bool updated = !before.empty() && before != version;
    std::erase_if(copies, [&](const Copies::Copy& copy) {
        const std::string kept = in(storage, copy.path), original = in(application, copy.path);
        if (Copies::timeOf(kept) != copy.time) return true; // it is gone, or a package has brought its own
        if (!updated && Copies::timeOf(original) == copy.time && sameSize(kept, original)) return false;
        return platform::deleteFile(kept);
    });
    Copies::write(version, copies);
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
    fs::create_directories(folder, error);
    if (error) trace("NativeFileMethods :: cannot make {} : {}", folder, error.message());
}

void NativeFileMethods::saveFileToDownloads(const std::string& address, const std::string& path, Callback<> done) {
    struct Download : Object {
        std::string location;
        Callback<> done;
        void arrived(const Content& file, const Ref<Download>& self) {
            writeFile(location, file.bytes(), {this, [](Ref<Download>& self) { self->done(); }, self});
        }
    };
    auto download = make<Download>();
    download->location = getDownloadPath(path);
    download->done = std::move(done);
    auto load = make<Load>(Load::Raw, address); // Its listeners keep the download alive.
    load->complete.add(download.get(), &Download::arrived, download);
    load->failed.add(
        download.get(), [](Ref<Download>& self) { self->done(); }, download);
    load->start();
}

} // namespace engine

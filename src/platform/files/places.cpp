/*
 * Turns locations into native paths and keeps the lock on the user folder. nativePath picks a
 * folder by the prefix, checks the rest as a relative path and then looks for links that lead out
 * of the folder. Folder names and lock state are shared under placesMutex. It is not recursive, so
 * lockUserFolder and holdsUserFolder must not hold it while they call a function that takes it.
 * Folders that were not set are asked from SDL on first use and then kept.
 */
#include "platform/files/places.h"

#include "platform/base/owned.h"

#include <SDL_filesystem.h>
#include <SDL_stdinc.h>
#include <algorithm>
#include <climits>
#include <cstdlib>
#include <fcntl.h>
#include <filesystem>
#include <mutex>
#include <regex>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

namespace platform {

namespace {
std::mutex placesMutex; // Worker threads resolve paths too.
std::string content, user;

// The user folder as it was locked. It stays open until the process ends or chooses another.
struct {
    bool wanted = false;
    int folder = -1; // Negative if there was no folder to lock.
} userLock;

// Takes ownership of the SDL string. Null ends up as ".", and a lone "/" is kept.
std::string fromSystem(char* given) {
    const Owned<char, SDL_free> path(given);
    std::string taken = path ? path.get() : "./";
    while (taken.size() > 1 && taken.ends_with('/')) taken.pop_back();
    return taken;
}

std::string realPath(const std::string& path) {
    char real[PATH_MAX];
    return realpath(path.c_str(), real) ? real : "";
}

// Rejects absolute paths, drive letters, backslashes, NUL and "..".
bool isSafeRelativePath(std::string_view path) {
    const bool onDrive = path.size() > 1 && path[1] == ':';
    if (path.empty() || path[0] == '/' || onDrive) return false;
    if (path.find('\\') != path.npos || path.find('\0') != path.npos) return false;
    // Whole segments are compared, so "a/../b" is refused while "a..b" passes.
    for (size_t begin = 0; begin <= path.size();) {
        const size_t end = std::min(path.find('/', begin), path.size());
        if (path.substr(begin, end - begin) == "..") return false;
        begin = end + 1;
    }
    return true;
}

// Whether a symbolic link along the path dangles or points outside the folder.
bool escapesByLink(const std::string& folder, const std::string& path) {
    // For the folder "/u/storage" and the path "/u/storage/a/b" this checks "/u/storage/a" and
    // then the whole path; the folder itself may be a link. A dangling link resolves to "" and
    // fails the prefix test, and the added '/' keeps "/u/storage2" from matching.
    for (size_t end = folder.size(); end != path.npos;) {
        end = path.find('/', end + 1);
        const std::string part = path.substr(0, end);
        struct stat found;
        if (lstat(part.c_str(), &found)) return false; // The rest does not exist yet, so it has no links.
        if (S_ISLNK(found.st_mode) && !realPath(part).starts_with(realPath(folder) + '/')) return true;
    }
    return false;
}
} // namespace

void setContentFolder(std::string native) {
    std::lock_guard lock(placesMutex);
    content = std::move(native);
}

void setUserFolder(std::string native) {
    std::lock_guard lock(placesMutex);
    user = std::move(native);
    if (userLock.folder >= 0) ::close(userLock.folder);
    userLock = {};
}

std::string contentFolder() {
    std::lock_guard lock(placesMutex);
    if (content.empty()) content = fromSystem(SDL_GetBasePath()) + "/content";
    return content;
}

std::string userFolder() {
    std::lock_guard lock(placesMutex);
    if (user.empty()) user = fromSystem(SDL_GetPrefPath("", "islands"));
    return user;
}

bool lockUserFolder() {
    const std::string path = userFolder();
    std::error_code ignored; // A folder that cannot be created is reported when it is first written to.
    std::filesystem::create_directories(path, ignored);
    const int folder = ::open(path.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    // Only a lock held elsewhere is a failure; a folder that cannot be opened or a file system
    // without flock is let through. The lock belongs to this one opening of the folder, so a
    // second call while it is held returns false too.
    const bool heldByOther = folder >= 0 && ::flock(folder, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
    if (heldByOther) return ::close(folder), false;
    std::lock_guard lock(placesMutex);
    if (userLock.folder >= 0) ::close(userLock.folder);
    userLock = {.wanted = true, .folder = folder};
    return true;
}

bool holdsUserFolder() {
    const std::string path = userFolder();
    {
        std::lock_guard lock(placesMutex);
        if (!userLock.wanted) return true;
        struct stat locked, found;
        if (userLock.folder >= 0 && ::fstat(userLock.folder, &locked) != 0) return false;
        // A link count of 0 means that the locked folder was deleted. Otherwise the path must
        // still lead to the same device and inode.
        if (userLock.folder >= 0 && locked.st_nlink > 0)
            return ::stat(path.c_str(), &found) == 0 && found.st_dev == locked.st_dev && found.st_ino == locked.st_ino;
    }
    std::error_code ignored;
    // Reached if the folder was deleted or could not be opened. Stores found at the path now are
    // not the ones that were locked, so the folder is taken only if there are none.
    return !std::filesystem::exists(path + "/stores", ignored) && lockUserFolder();
}

std::string nativePath(std::string_view location) {
    std::string folder;
    if (location.starts_with("app:/")) folder = contentFolder(), location.remove_prefix(5);
    else if (location.starts_with("app-storage:/")) folder = userFolder() + "/storage", location.remove_prefix(13);
    if (folder.empty() || !isSafeRelativePath(location)) return "";
    const std::string path = folder + '/' + std::string(location);
    return escapesByLink(folder, path) ? "" : path;
}

std::string writablePath(std::string_view location) {
    return location.starts_with("app:/") ? "" : nativePath(location);
}

bool isWebAddress(std::string_view text) { return text.starts_with("http://") || text.starts_with("https://"); }

std::string islandOf(const std::string& path) {
    // "data/scenes/coral/map.xml" gives "coral", while "data/scenes/map.xml" has no folder at that
    // place and gives "".
    static const std::regex ownFolders(
        "(?:(?:assets|data)/(?:scenes|items)|data/languages/[^/]+/islands|sound/speech/[^/]+)/([^/]+)/.+");
    std::smatch found;
    return std::regex_match(path, found, ownFolders) ? found.str(1) : "";
}

std::string artFile(std::string_view path) {
    // Only a dot after the last slash counts, so "v1.2/boat" still becomes "v1.2/boat.swf".
    const bool named = path.substr(path.rfind('/') + 1).find('.') != path.npos;
    return std::string(path) + (named || path.empty() ? "" : ".swf");
}

} // namespace platform

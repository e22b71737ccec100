#include "platform/files/places.h"

#include "platform/base/owned.h"

#include <SDL_filesystem.h>
#include <SDL_stdinc.h>
#include <algorithm>
#include <climits>
#include <cstdlib>
#include <mutex>
#include <sys/stat.h>

namespace platform {

namespace {
std::mutex placesMutex; // workers ask too
std::string content, user;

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

// What a path inside a folder must not hold.
bool isPlain(std::string_view path) {
    const bool onDrive = path.size() > 1 && path[1] == ':';
    if (path.empty() || path[0] == '/' || onDrive) return false;
    if (path.find('\\') != path.npos || path.find('\0') != path.npos) return false;
    for (size_t begin = 0; begin <= path.size();) {
        const size_t end = std::min(path.find('/', begin), path.size());
        if (path.substr(begin, end - begin) == "..") return false;
        begin = end + 1;
    }
    return true;
}

// Whether a link on the way ends outside, or nowhere.
bool linksOut(const std::string& folder, const std::string& path) {
    for (size_t end = folder.size(); end != path.npos;) {
        end = path.find('/', end + 1);
        const std::string part = path.substr(0, end);
        struct stat found;
        if (lstat(part.c_str(), &found)) return false; // there is nothing yet, and so nothing to follow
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

std::string nativePath(std::string_view place) {
    std::string folder;
    if (place.starts_with("app:/")) folder = contentFolder(), place.remove_prefix(5);
    else if (place.starts_with("app-storage:/")) folder = userFolder() + "/storage", place.remove_prefix(13);
    if (folder.empty() || !isPlain(place)) return "";
    const std::string path = folder + '/' + std::string(place);
    return linksOut(folder, path) ? "" : path;
}

std::string writablePath(std::string_view place) { return place.starts_with("app:/") ? "" : nativePath(place); }

bool isWebAddress(std::string_view text) { return text.starts_with("http://") || text.starts_with("https://"); }

std::string artFile(std::string_view path) {
    const bool named = path.substr(path.rfind('/') + 1).find('.') != path.npos;
    return std::string(path) + (named || path.empty() ? "" : ".swf");
}

} // namespace platform

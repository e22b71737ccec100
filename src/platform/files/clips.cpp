/*
 * Parses clip files and shares each result among its users. A path's entry refers to its clip
 * weakly, so the clip is reused while something holds it and the file's size and modification time
 * are the same. A bounded queue keeps recent clips alive a little longer. The global mutex is held
 * only briefly, so different files can be parsed at the same time.
 */
#include "platform/files/clips.h"

#include "platform/clip/reader.h"
#include "platform/files/files.h"

#include <deque>
#include <mutex>
#include <sys/stat.h>
#include <unordered_map>

namespace platform {

namespace {
struct CachedClip {
    std::mutex reading; // Held while the file is parsed, so that it is parsed only once.
    std::weak_ptr<const ClipDefinition> clip;
    timespec changed = {};
    off_t size = 0;
};
std::mutex mutex;
std::unordered_map<std::string, std::shared_ptr<CachedClip>> files;
std::deque<std::pair<SharedClip, off_t>> recent;
off_t recentSize = 0;

std::shared_ptr<CachedClip> cacheEntry(const std::string& path) {
    std::lock_guard lock(mutex);
    auto& file = files[path];
    if (!file) file = std::make_shared<CachedClip>();
    return file;
}

void retainRecent(const SharedClip& clip, off_t size) {
    constexpr off_t budget = 2 << 20; // Counted in compressed bytes; parsed, they take twenty times as much.
    std::lock_guard lock(mutex);
    recent.emplace_back(clip, size);
    // Drops the oldest clips until the rest fit: 1.5 MiB followed by 1 MiB exceeds the 2 MiB, so
    // the first goes. A clip above the budget removes itself too.
    for (recentSize += size; recentSize > budget; recent.pop_front()) recentSize -= recent.front().second;
}
} // namespace

SharedClip clipOfFile(const std::string& path, double& size, std::string& error) {
    struct stat info;
    if (stat(path.c_str(), &info)) return nullptr;
    size = static_cast<double>(info.st_size);

    const auto file = cacheEntry(path);
    std::lock_guard lock(file->reading);
    const bool same = file->size == info.st_size && file->changed.tv_sec == info.st_mtim.tv_sec &&
                      file->changed.tv_nsec == info.st_mtim.tv_nsec;
    if (const SharedClip clip = file->clip.lock(); clip && same) return clip;

    const auto bytes = readNativeFile(path);
    if (!bytes) return nullptr;
    const SharedClip clip = readClip(*bytes, error);
    // A failed parse stores null, so the next request reads the file again.
    file->clip = clip;
    file->changed = info.st_mtim;
    file->size = info.st_size;
    if (clip) retainRecent(clip, info.st_size);
    return clip;
}

} // namespace platform

#include "platform/files/clips.h"

#include "platform/clip/reader.h"
#include "platform/files/files.h"

#include <deque>
#include <mutex>
#include <sys/stat.h>
#include <unordered_map>

namespace platform {

namespace {
struct Known {
    std::mutex reading; // the others wait for the one who reads
    std::weak_ptr<const ClipDefinition> clip;
    timespec changed = {};
    off_t size = 0;
};
std::mutex mutex;
std::unordered_map<std::string, std::shared_ptr<Known>> files;
std::deque<std::pair<SharedClip, off_t>> recent;
off_t recentSize = 0;

std::shared_ptr<Known> known(const std::string& path) {
    std::lock_guard lock(mutex);
    auto& file = files[path];
    if (!file) file = std::make_shared<Known>();
    return file;
}

void keep(const SharedClip& clip, off_t size) {
    constexpr off_t most = 8 << 20; // of packed files; what they hold takes several times as much
    std::lock_guard lock(mutex);
    recent.emplace_back(clip, size);
    for (recentSize += size; recentSize > most; recent.pop_front()) recentSize -= recent.front().second;
}
} // namespace

SharedClip clipOfFile(const std::string& path, double& size, std::string& error) {
    struct stat about;
    if (stat(path.c_str(), &about)) return nullptr;
    size = static_cast<double>(about.st_size);

    const auto file = known(path);
    std::lock_guard lock(file->reading);
    const bool same = file->size == about.st_size && file->changed.tv_sec == about.st_mtim.tv_sec &&
                      file->changed.tv_nsec == about.st_mtim.tv_nsec;
    if (const SharedClip clip = file->clip.lock(); clip && same) return clip;

    const auto bytes = readNativeFile(path);
    if (!bytes) return nullptr;
    const SharedClip clip = readClip(*bytes, error);
    file->clip = clip;
    file->changed = about.st_mtim;
    file->size = about.st_size;
    if (clip) keep(clip, about.st_size);
    return clip;
}

} // namespace platform

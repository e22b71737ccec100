#include "engine/managers/FileManager.h"

#include "platform/files/files.h"
#include "platform/files/load.h"
#include "platform/files/places.h"

namespace engine {

namespace {
Load::Kind kindOf(std::string_view path) {
    const std::string_view ending = path.substr(std::min(path.rfind('.'), path.size()));
    if (ending == ".xml") return Load::Element;
    if (ending == ".swf") return Load::Art;
    if (ending == ".png" || ending == ".jpg" || ending == ".jpeg" || ending == ".gif") return Load::Picture;
    if (ending == ".mp3") return Load::Audio;
    return ending == ".zip" ? Load::Raw : Load::Text;
}

std::string placeOf(const std::string& path) {
    if (isWebAddress(path)) return path;
    return (fileExists("app-storage:/" + path) ? "app-storage:/" : "app:/") + path;
}

// One load on its way: kept alive by its own callbacks.
struct Loading : Object {
    FileManager* manager;
    std::string path, fallbackPrefix;
    Callback<const Content&> loaded;
    Ref<Load> load;

    void start(std::string place) {
        load = make<Load>(kindOf(place), std::move(place));
        load->complete.add(
            this, [](const Content& content, Ref<Loading>& self) { self->loaded(content); }, this);
        load->failed.add(this, &Loading::fail, this);
        load->start();
    }
    void fail(std::string_view, const std::string& message, Ref<Loading>) {
        if (!fallbackPrefix.empty()) return start(std::exchange(fallbackPrefix, "") + path);
        manager->ioError.dispatch(load->address(), message);
        loaded({});
    }
};

struct Batch : Object { // of files, each of which calls it
    size_t open;
    Done done;
    explicit Batch(size_t files) : open(files) {}
    void arrived() {
        if (--open == 0) done.finish();
    }
};
} // namespace

void FileManager::loadFile(const std::string& path, Callback<const Content&> loaded,
                           const std::string& fallbackPrefix) {
    auto loading = make<Loading>();
    loading->manager = this;
    loading->path = path;
    loading->fallbackPrefix = fallbackPrefix;
    loading->loaded = std::move(loaded);
    loading->start(placeOf(path));
}

Done FileManager::cacheFile(const std::string& path, Callback<const Content&> loaded) {
    Done done;
    const auto arrived = [this](const Content& content, std::string& path, Callback<const Content&>& loaded,
                                Done& done) {
        keep(content, path);
        if (loaded) loaded(content);
        done.finish();
    };
    loadFile(path, {this, arrived, path, std::move(loaded), done});
    return done;
}

Done FileManager::loadFiles(const std::vector<std::string>& paths, const std::string& fallbackPrefix) {
    if (paths.empty()) return Done::already();
    auto batch = make<Batch>(paths.size());
    for (const std::string& path : paths) {
        const auto arrived = [this](const Content& content, std::string& path, Ref<Batch>& batch) {
            keep(content, path);
            batch->arrived();
        };
        loadFile(path, {this, arrived, path, batch}, fallbackPrefix);
    }
    return batch->done;
}

void FileManager::keep(const Content& content, const std::string& path) {
    if (content) cache_[path] = content;
}

Content FileManager::getFile(std::string_view path, bool clear) {
    const auto found = cache_.find(std::string(path));
    if (found == cache_.end()) return {};
    const Content content = found->second;
    if (clear) cache_.erase(found);
    return content;
}

void FileManager::setCache(std::string_view path, Content content) { cache_[std::string(path)] = std::move(content); }
void FileManager::keepInCache(std::string_view path, Content content) { kept_[std::string(path)] = std::move(content); }
void FileManager::clearCache() { cache_ = kept_; }

void FileManager::deleteFiles(const std::vector<std::string>& paths) {
    for (const std::string& path : paths)
        if (fileExists("app-storage:/" + path)) deleteFile("app-storage:/" + path);
}
void FileManager::stopLoad(const std::vector<std::string>&) {}

} // namespace engine

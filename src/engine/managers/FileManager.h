#pragma once
#include "engine/Manager.h"
#include "platform/base/done.h"
#include "platform/base/signal.h"
#include "platform/files/content.h"

#include <string>
#include <unordered_map>
#include <vector>

namespace engine {

// Finds the game's files, loads them and keeps them until the next scene. The game asks through the facade. A path
// begins at the content's root: "data/dlc/islands.xml". Nothing answers before the call that asked has returned.
class FileManager : public Manager {
public:
    std::string contentPrefix, assetPrefix = "assets/", dataPrefix = "data/";

    Signal<const std::string&, const std::string&> ioError; // a missing or broken file: its place, and what is wrong

    // Nothing comes for a file that fails. With a fallback it is asked for again, below that address.
    void loadFile(const std::string& path, Callback<const Content&> loaded, const std::string& fallbackPrefix = {});
    Done cacheFile(const std::string& path, Callback<const Content&> loaded = {}); // and keeps it
    Done loadFiles(const std::vector<std::string>& paths, const std::string& fallbackPrefix = {});

    Content getFile(std::string_view path, bool clear = false);
    void setCache(std::string_view path, Content);
    void keepInCache(std::string_view path, Content); // comes back each time the cache is cleared
    void clearCache();

    void deleteFiles(const std::vector<std::string>& paths); // from the storage
    void stopLoad(const std::vector<std::string>& addresses);

private:
    void keep(const Content&, const std::string& path);
    std::unordered_map<std::string, Content> cache_, kept_;
};

} // namespace engine

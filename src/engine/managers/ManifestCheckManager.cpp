/*
 * Checks requested paths against lists of files read from manifests, or records the requests as
 * new lists. loadManifests() loads the texts through FileManager and read() turns each into a list
 * under its island's or bundle's name. verifyManifestPath() then searches the current island's
 * list and the global ones, or hands the path to saveFile() while `logging` is set.
 */
#include "engine/managers/ManifestCheckManager.h"

#include "engine/ShellApi.h"
#include "engine/managers/FileManager.h"
#include "engine/util/ArrayUtils.h"
#include "engine/util/DataUtils.h"

#include <algorithm>
#include <sstream>

namespace engine {

Done ManifestCheckManager::loadManifests(const Names& islands, const Names& bundles) {
    struct Manifest {
        std::string name, path;
    };
    std::vector<Manifest> manifests;
    const auto add = [&](const std::string& folder, const std::string& name) {
        manifests.push_back({name, shellApi_->dataPrefix() + folder + name + '/' + MANIFEST_FILE});
    };
    for (const std::string& name : islands) add("scenes/", name);
    // A global name that is also among the islands is queued only once.
    for (const std::string& name : manifests_global)
        if (!std::ranges::count(islands, name)) add("scenes/", name);
    for (const std::string& name : bundles) {
        manifests_global.push_back(name);
        add("bundles/", name);
    }
    Names paths;
    for (const Manifest& manifest : manifests) paths.push_back(manifest.path);
    const Done loaded = shellApi_->fileManager()->loadFiles(paths);
    for (const Manifest& manifest : manifests)
        loaded.then(this, &ManifestCheckManager::read, manifest.name, manifest.path);
    return loaded;
}

void ManifestCheckManager::read(const std::string& name, const std::string& path) {
    const Content file = shellApi_->getFile(path, true);
    // Without a file no entry is made, so verifyManifestPath() later reports the manifest itself
    // as missing.
    if (!file) return;
    Names& lines = manifests_[name] = {};
    std::istringstream text(file.text());
    for (std::string line; std::getline(text, line);) {
        // Manifests may have Windows line ends; a remaining '\r' would keep every path from
        // matching.
        if (line.ends_with('\r')) line.pop_back();
        if (!line.empty() && line != " ") lines.push_back(line);
    }
}

bool ManifestCheckManager::lists(const std::string& name, const std::string& path) const {
    return std::ranges::count(manifests_[name], path);
}

void ManifestCheckManager::verifyManifestPath(const std::string& path) {
    if (logging) return saveFile(path);
    // An exclusion matches anywhere in the path, not just at its start.
    for (const std::string& excluded : manifest_exclusions)
        if (path.find(excluded) != path.npos) return;
    const std::string& island = shellApi_->island;
    // A missing manifest is reported, but the search goes on, since a global manifest may still
    // list the path.
    if (!manifests_.has(island)) report(island, "Island missing manifest.");
    if (lists(island, path)) return;
    for (const std::string& name : manifests_global) {
        if (!manifests_.has(name)) report(name, "Global missing manifest.");
        if (lists(name, path)) return;
    }
    report("File missing from manifest", path);
}

void ManifestCheckManager::report(const std::string& what, const std::string& problem) const {
    shellApi_->fileManager()->ioError.dispatch(what, problem);
}

void ManifestCheckManager::saveFile(const std::string& path) {
    const std::string island = DataUtils::validString(shellApi_->island) ? shellApi_->island : "home";
    // A list is written only when the first request from another island arrives, and that request
    // then opens the new list. On the very first call `island_` is empty and there is nothing to
    // write.
    if (island != island_ && !island_.empty()) {
        std::string text;
        for (const std::string& file : std::exchange(loadedFiles_, {})) text += file + '\n';
        shellApi_->fileManager()->createFile({reinterpret_cast<const uint8_t*>(text.data()), text.size()},
                                             "recorded/data/scenes/" + island_ + '/' + MANIFEST_FILE);
    }
    island_ = island;
    // A file requested repeatedly is listed once.
    ArrayUtils::addOnce(loadedFiles_, path);
}

} // namespace engine

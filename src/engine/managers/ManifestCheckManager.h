#pragma once
#include "engine/engineNamespace.h"
#include "platform/base/Done.h"
#include "platform/data/Map.h"

#include <string>
#include <vector>

namespace engine {

class ShellApi;

// A development aid. Each island has a manifest of its files; a request for a file that no manifest lists is reported
// through FileManager::ioError. The file is still loaded.
class ManifestCheckManager : public Object {
public:
    using Names = std::vector<std::string>;
    static constexpr char MANIFEST_FILE[] = "mobileAssets.txt";

    explicit ManifestCheckManager(ShellApi* shellApi) : shellApi_(shellApi) {}

    Names manifests_global{"start", "home", "map"};       // These manifests apply on every island.
    Names manifest_exclusions{MANIFEST_FILE, "data/dlc"}; // Paths containing one of these are not checked.
    Done loadManifests(const Names& islands, const Names& bundles = {}); // Bundles apply on every island.
    void verifyManifestPath(const std::string& path);

    // While set, the requested files are not checked but recorded. When the island changes, they are written to the
    // storage as a new manifest, in the folder "recorded": the game itself doesn't read there.
    bool logging = false;
    const Names& loadedFiles() const { return loadedFiles_; }
    void saveFile(const std::string& path);

private:
    void read(const std::string& name, const std::string& path);
    void report(const std::string& what, const std::string& problem) const;
    bool lists(const std::string& name, const std::string& path) const;

    ShellApi* shellApi_; // Outlives this object.
    Map<Names> manifests_;
    Names loadedFiles_;
    std::string island_; // The island being recorded.
};

} // namespace engine

#pragma once
#include "engine/engineNamespace.h"
#include "platform/base/Done.h"
#include "platform/data/Map.h"

#include <string>
#include <vector>

namespace engine {

class ShellApi;

// A help for developers. Each island comes with a list of its files; a file that is asked for and stands in no list is
// reported by the file manager's ioError. It is loaded all the same.
class ManifestCheckManager : public Object {
public:
    using Names = std::vector<std::string>;
    static constexpr char MANIFEST_FILE[] = "mobileAssets.txt";

    explicit ManifestCheckManager(ShellApi* shellApi) : shellApi_(shellApi) {}

    Names manifests_global{"start", "home", "map"};                      // hold on every island
    Names manifest_exclusions{MANIFEST_FILE, "data/dlc"};                // parts of paths that are never tested
    Done loadManifests(const Names& islands, const Names& bundles = {}); // bundles hold on every island, too
    void verifyManifestPath(const std::string& path);

    // While it is set, the lists are made anew: what an island asks for is written into the storage once another island
    // is played.
    bool logging = false;
    const Names& loadedFiles() const { return loadedFiles_; }
    void saveFile(const std::string& path);

private:
    void read(const std::string& name, const std::string& path);
    void report(const std::string& what, const std::string& problem) const;
    bool lists(const std::string& name, const std::string& path) const;

    ShellApi* shellApi_; // lives as long as the program
    Map<Names> manifests_;
    Names loadedFiles_;
    std::string island_; // whose files are being recorded
};

} // namespace engine

#pragma once
#include "engine/Manager.h"
#include "platform/base/Done.h"
#include "platform/base/Signal.h"
#include "platform/files/Content.h"

#include <span>
#include <string>
#include <unordered_map>
#include <vector>

namespace fetchwell {
class ErrorSignal;
class ILoader;
class ProgressSignal;
template <class... A> class LoaderSignal;
} // namespace fetchwell

namespace engine {

class ManifestCheckManager;
class NativeFileMethods;

struct FileOptions {
    std::string fallbackPrefix = {}; // where a file that fails is asked for again
    Callback<fetchwell::ProgressSignal&> progress = {};
};

// Finds the game's files, loads them and keeps them until the next scene. The game asks through the facade. A path
// begins at the content's root: "data/dlc/islands.xml". Nothing answers before the call that asked has returned.
class FileManager : public Manager {
public:
    using Paths = std::vector<std::string>;
    using Loaded = Callback<const Content&>;

    std::string contentPrefix, assetPrefix = "assets/", dataPrefix = "data/";
    Signal<const std::string&, const std::string&> ioError; // a missing or broken file: its place, and what is wrong

    // With the device's folders packages can be installed, and files are sought in the storage first.
    void setNativeMethods(Ref<NativeFileMethods>);
    const Ref<NativeFileMethods>& nativeMethods() const { return nativeMethods_; }

    void loadFile(const std::string& path, Loaded, FileOptions = {}); // nothing comes for a file that fails
    Done cacheFile(const std::string& path, Loaded = {});             // and keeps it
    Done loadFiles(const Paths&, FileOptions = {});                   // into the cache

    Content getFile(std::string_view path, bool clear = false);
    void setCache(std::string_view path, Content);
    void keepInCache(std::string_view path, Content); // comes back each time the cache is cleared
    void clearCache();

    // --- island packages: archives whose art, data and sounds go into the storage. Both callbacks say whether it
    // failed; the second follows only when the archive has arrived.
    struct ZipOptions {
        Callback<bool> downloaded = {}, unzipped = {};
        Callback<fetchwell::ProgressSignal&> progress = {};
        std::string path = {}; // the address before the name; else the content host's
    };
    void loadZip(const std::string& name, ZipOptions);    // from the content host
    void installZip(const std::string& name, ZipOptions); // that ships inside the application
    void stopZipLoad(const std::string& name, const std::string& path = "");
    void stopLoad(const Paths& addresses);

    // --- the storage
    bool createFile(std::span<const uint8_t>, std::string_view path);
    void copyFileToStorage(std::string_view path);
    void deleteFiles(const Paths&);

    // Where a file lies: a place, or a web address. With `strict` none for a file that is found nowhere, else where it
    // would lie.
    std::string verifyFileLocation(const std::string& path, bool strict = false);

    // For developers: from now on each file that is asked for is looked up in the lists of what ships.
    void addManifestChecker();
    const Ref<ManifestCheckManager>& manifestCheckManager() const { return manifestCheckManager_; }

private:
    struct Request;
    struct Zip;
    bool onDevice() const;
    Ref<fetchwell::ILoader> loaderFor(const std::string& address);
    void report(fetchwell::ErrorSignal&, fetchwell::ILoader&);
    void listLoaded(fetchwell::LoaderSignal<const Content&>&, const Content&, const std::string& fallbackPrefix,
                    const Done&);
    void keep(const Content&, const std::string& path);
    std::string zipAddress(const std::string& name, const std::string& path) const;
    void startZip(const std::string& address, const std::string& path, ZipOptions);

    std::unordered_map<std::string, Content> cache_, kept_;
    std::unordered_map<std::string, Ref<fetchwell::ILoader>> stoppableLoaders_; // of packages, by address
    Ref<NativeFileMethods> nativeMethods_;
    Ref<ManifestCheckManager> manifestCheckManager_;
};

} // namespace engine

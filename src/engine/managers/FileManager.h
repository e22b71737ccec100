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
    std::string fallbackPrefix = {}; // A file that fails to load is retried under this URL prefix.
    Callback<fetchwell::ProgressSignal&> progress = {};
    bool optional = false; // For loadFile: a failure is expected, and is not reported through `ioError`.
};

// Locates and loads the game's files and caches them until the next scene. Game code normally goes through ShellApi.
// Paths are relative to the content root: "data/dlc/islands.xml". Callbacks never run before the call has returned.
class FileManager : public Manager {
public:
    using Paths = std::vector<std::string>;
    using Loaded = Callback<const Content&>;

    std::string contentPrefix, assetPrefix = "assets/", dataPrefix = "data/";
    // Dispatched for a missing or corrupt file, with its location and the error message.
    Signal<const std::string&, const std::string&> ioError;
    // Dispatched for a stored file that can't be read and that the application can't replace, with its path.
    Signal<const std::string&> fileLost;

    // Enables the device's storage: packages can then be installed, and files are looked up there first.
    void setNativeMethods(Ref<NativeFileMethods>);
    const Ref<NativeFileMethods>& nativeMethods() const { return nativeMethods_; }

    void loadFile(const std::string& path, Loaded, FileOptions = {}); // On failure the content is empty.
    Done cacheFile(const std::string& path, Loaded = {});             // Loads several files into the cache.
    Done loadFiles(const Paths&, FileOptions = {});                   // into the cache

    Content getFile(std::string_view path, bool clear = false);
    void setCache(std::string_view path, Content);
    void keepInCache(std::string_view path, Content); // Pins an entry, so that it survives clearCache().
    void clearCache();

    // --- island packages: zip archives whose art, data and sounds are extracted into the storage. Both callbacks get
    // true on failure; `unzipped` follows only a successful download.
    struct ZipOptions {
        Callback<bool> downloaded = {}, unzipped = {};
        Callback<fetchwell::ProgressSignal&> progress = {};
        std::string path = {}; // The base URL; by default the content host's.
        std::string sha1 = {}; // If given, a downloaded package must have this SHA-1.
    };
    void loadZip(const std::string& name, ZipOptions);    // Downloads and installs a package.
    void installZip(const std::string& name, ZipOptions); // Installs a package that ships with the game.
    void stopZipLoad(const std::string& name, const std::string& path = "");
    void stopLoad(const Paths& addresses);

    // --- the storage
    bool createFile(std::span<const uint8_t>, std::string_view path);
    void copyFileToStorage(std::string_view path);
    void deleteFiles(const Paths&);
    void deleteIsland(const std::string& island);

    // Resolves a path to a location or a URL. For a file that exists nowhere it returns "" if `strict`, and otherwise
    // the location that it would have.
    std::string verifyFileLocation(const std::string& path, bool strict = false);

    // Development aids. The first checks every file requested from now on against the manifests. The second writes new
    // ones, which the game doesn't read: "shellGet fileManager recordManifests" in the console.
    void addManifestChecker();
    void recordManifests();
    const Ref<ManifestCheckManager>& manifestCheckManager() const { return manifestCheckManager_; }

private:
    struct Request;
    struct Zip;
    bool onDevice() const;
    bool isDamaged(const fetchwell::ILoader& failed) const;
    Ref<fetchwell::ILoader> loaderFor(const std::string& address);
    void report(fetchwell::ErrorSignal&, fetchwell::ILoader&);
    void listLoaded(fetchwell::LoaderSignal<const Content&>&, const Content&, const std::string& fallbackPrefix,
                    const Done&);
    void addToCache(const Content&, const std::string& path);
    std::string zipAddress(const std::string& name, const std::string& path) const;
    void startZip(const std::string& address, const std::string& path, ZipOptions);

    std::unordered_map<std::string, Content> cache_, pinned_;
    std::unordered_map<std::string, Ref<fetchwell::ILoader>> stoppableLoaders_; // Package loaders by address.
    Ref<NativeFileMethods> nativeMethods_;
    Ref<ManifestCheckManager> manifestCheckManager_;
};

} // namespace engine

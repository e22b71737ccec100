/*
 * Finds, loads, caches and repairs game files, and installs zip packages of them.
 * verifyFileLocation() turns a path into the address to read, and on a device may copy or unpack
 * the file on the way. A Request loads one file and works through the fallbacks if that fails;
 * loadFiles() loads a list together and hands its damaged or missing files to Requests. Requests
 * and zip installations stay alive through references bound into their loaders' listeners. The
 * storage functions depend on setNativeMethods() having been called.
 */
#include "engine/managers/FileManager.h"

#include "app/AppConfig.h"
#include "engine/ShellApi.h"
#include "engine/device/NativeFileMethods.h"
#include "engine/device/Platform.h"
#include "engine/managers/ManifestCheckManager.h"
#include "engine/util/PlatformUtils.h"
#include "engine/util/StringUtil.h"
#include "game/proxy/IDataStore.h"
#include "org/fetchwell/Fetchwell.h"
#include "org/fetchwell/FetchwellError.h"
#include "platform/base/Loop.h"
#include "platform/base/trace.h"
#include "platform/files/places.h"
#include "platform/files/zip.h"

#include <algorithm>

namespace engine {

namespace AssetType = fetchwell::AssetType;
using fetchwell::ErrorSignal, fetchwell::Fetchwell, fetchwell::FetchwellError, fetchwell::ILoader,
    fetchwell::LoaderFactory, fetchwell::LoaderSignal;

namespace {
// Every string starts with an empty prefix, so without the first test an unset host would match
// every path.
bool isOnAssetHost(std::string_view address) {
    return !AppConfig::assetHost.empty() && address.starts_with(AppConfig::assetHost);
}

constexpr unsigned maxDownloads = 8; // At the same time.
// The number wraps round, so download 8 reuses the name of download 0. That keeps the names in a
// fixed set, which deletePartialDownloads() can go through without listing the folder.
std::string downloadPath(unsigned number) { return fmt::format("{}/download~{}", userFolder(), number % maxDownloads); }

// Whoever closes the game during a download leaves its beginning behind.
void deletePartialDownloads() {
    for (unsigned number = 0; number < maxDownloads; ++number) std::remove(downloadPath(number).c_str());
}
} // namespace

void FileManager::setNativeMethods(Ref<NativeFileMethods> methods) {
    nativeMethods_ = std::move(methods);
    if (!nativeMethods_) return;
    deletePartialDownloads();
    // The result has to be known first, since it is passed on when the downloads folder is
    // created.
    AppConfig::appUpdated = nativeMethods_->dropOldCopies(AppConfig::appVersionString);
    nativeMethods_->createDownloadsFolder(AppConfig::appUpdated);
}

// True implies that nativeMethods_ is set, which is why callers use the pointer without a test of
// their own.
bool FileManager::onDevice() const { return nativeMethods_ && PlatformUtils::isMobileOS(); }

// Whether a failed loader was reading a file in the storage, which is a copy or comes from a package.
bool FileManager::isDamaged(const ILoader& failed) const {
    // A file that exists but can't be loaded must have bad content. Downloads are left out because
    // Request::failed() deletes those instead of replacing them.
    const std::string& address = failed.request().address;
    return onDevice() && address.starts_with("app-storage:/") && !address.starts_with("app-storage:/downloads/") &&
           fileExists(address);
}

void FileManager::addManifestChecker() {
    if (!manifestCheckManager_) manifestCheckManager_ = make<ManifestCheckManager>(shellApi);
}

void FileManager::recordManifests() {
    addManifestChecker();
    manifestCheckManager_->logging = true;
}

// Searches the storage, then the app, the packages and the downloads. If all fail, a strict caller
// gets an empty string; others get an address to try anyway, so that the loader's failure starts
// the fallbacks.
std::string FileManager::verifyFileLocation(const std::string& path, bool strict) {
    // Comes before the early returns, so the checker is told of each path that is looked up, on
    // any platform.
    if (manifestCheckManager_) manifestCheckManager_->verifyManifestPath(path);
    if (!onDevice() || isOnAssetHost(path)) return path;
    const std::string stored = nativeMethods_->getFilePathInStorage(path);
    if (fileExists(stored)) return stored;
    if (nativeMethods_->checkFileInApp(path)) {
        nativeMethods_->copyFileToStorage(path); // Later look-ups find the copy.
        return nativeMethods_->getFilePathInApp(path);
    }
    // Unpacking puts the file where the first look-up missed it, so `stored` can be used now.
    if (nativeMethods_->unpackAgain(path)) return stored;
    const std::string downloaded = nativeMethods_->checkFileInDownloads(path);
    if (!downloaded.empty()) return downloaded;
    trace("FileManager :: verifyFileLocation : not found: {}", path);
    return strict ? "" : stored.empty() ? path : stored;
}

// --- files

struct FileManager::Request : Object { // The load of one file, kept alive by its loader.
    Ref<FileManager> manager;
    std::string path, fallbackPrefix;
    Loaded loaded;
    // `downloaded` says that the file being read was fetched from the server. `optional` only
    // silences ioError; `loaded` is still called.
    bool downloaded = false, optional = false;
    bool replaced = false; // Whether a damaged file has been replaced already.

    Request(FileManager* files, std::string p, Loaded call)
        : manager(files), path(std::move(p)), loaded(std::move(call)) {}

    void start(const std::string& address, Callback<fetchwell::ProgressSignal&> progress = {}) {
        const Ref<ILoader> loader = manager->loaderFor(address);
        // Without a loader there is no listener to hold the request, so the trailing `this` keeps
        // it alive until the deferred call. Deferring also means that the caller isn't called back
        // from within its own loadFile().
        if (!loader) return later({this, [](const Ref<Request>& self) { self->loaded({}); }, this});
        if (progress) loader->onProgress.add(std::move(progress));
        // The trailing `this` is bound as a Ref<Request>, which keeps the request alive as long as
        // the listener exists.
        loader->onComplete.add(this, &Request::arrived, this);
        loader->onError.add(this, &Request::failed, this);
        loader->start();
    }
    void arrived(LoaderSignal<const Content&>&, const Content& file, const Ref<Request>&) { loaded(file); }
    // Each remedy is tried once. A damaged copy with a fallback prefix is first replaced; if the
    // replacement fails too, `replaced` is set and the server is asked; if that fails, the prefix
    // is empty by then and the caller gets empty Content.
    void failed(ErrorSignal& error, ILoader& loader, const Ref<Request>&) {
        if (!replaced && manager->isDamaged(loader)) return replace();
        if (!fallbackPrefix.empty()) return askServer(std::exchange(fallbackPrefix, ""));
        // If it stayed, the next look-up would find the same bad file in the downloads.
        if (downloaded) manager->deleteFiles({"downloads/" + path}); // The download is corrupt.
        if (!optional) manager->ioError.dispatch(loader.request().address, error.message);
        loaded({});
    }
    void replace() {
        replaced = true;
        // The bad copy has to go first, or the look-up would find it in the storage again.
        manager->nativeMethods_->deleteFile(path);
        const std::string other = manager->verifyFileLocation(path);
        // The load is started even so: its failure leads on to the server or to the final answer.
        if (!fileExists(other)) manager->fileLost.dispatch(path);
        start(other);
    }
    void askServer(const std::string& prefix) {
        const std::string address = prefix + path;
        // A scene waits for its characters' parts, so it can't wait for a network that isn't there.
        if (!manager->shellApi->networkAvailable()) return start(manager->verifyFileLocation(path));
        // Only files of the asset host are saved on a device; anything else is loaded straight
        // from its address.
        if (!manager->onDevice() || !isOnAssetHost(address)) return start(address);
        const auto saved = [this](const Ref<Request>&) {
            // From here on a failure is blamed on the download, and the path is looked up anew
            // because the file now has a local place.
            downloaded = true;
            start(manager->verifyFileLocation(path));
        };
        manager->nativeMethods_->saveFileToDownloads(address, path, {this, saved, this});
    }
};

// An address that no loader accepts counts as a missing file.
Ref<ILoader> FileManager::loaderFor(const std::string& address) {
    try {
        return LoaderFactory(shellApi->platform).produce("", AssetType::AUTO, {address});
    } catch (const FetchwellError& error) {
        // Callers have to expect null: a Request answers with empty Content, and loadFiles()
        // leaves the path out.
        ioError.dispatch(address, error.what());
        return nullptr;
    }
}

void FileManager::loadFile(const std::string& path, Loaded loaded, FileOptions options) {
    auto request = make<Request>(this, path, std::move(loaded));
    request->fallbackPrefix = std::move(options.fallbackPrefix);
    request->optional = options.optional;
    // Progress is reported for this first attempt only; the later starts pass no callback.
    request->start(verifyFileLocation(path), std::move(options.progress));
}

Done FileManager::cacheFile(const std::string& path, Loaded loaded) {
    Done done;
    const auto arrived = [this](const Content& file, const std::string& path, const Loaded& loaded, const Done& done) {
        // Cached before the callback runs, so that it can already use getFile(). A failed load
        // also finishes `done`, but with nothing cached.
        addToCache(file, path);
        loaded(file);
        done.finish();
    };
    loadFile(path, {this, arrived, path, std::move(loaded), done});
    return done;
}

// --- lists of files

Done FileManager::loadFiles(const Paths& paths, FileOptions options) {
    auto group = make<Fetchwell>(shellApi->platform);
    // One bad file must not stop the others; listLoaded() sorts out the failures at the end.
    group->failOnError = false;
    const auto find = [this](LoaderSignal<>& signal) {
        // The id remains the path as it was asked for, so the cache is keyed by that path and not
        // by the address found here.
        signal.loader->setAddress(verifyFileLocation(signal.loader->id()));
    };
    for (const std::string& path : paths) {
        if (group->hasLoader(path)) continue;
        const Ref<ILoader> loader = loaderFor(path);
        if (!loader) continue;
        loader->onStart.addOnce(this, find); // Resolved lazily, when the load starts.
        group->addLoader(loader);
    }
    if (options.progress) group->onProgress.add(std::move(options.progress));
    // With a fallback prefix an error isn't final yet; the Request that asks the server reports it
    // if that fails as well.
    if (options.fallbackPrefix.empty()) group->onChildError.add(this, &FileManager::report);
    Done done;
    group->onComplete.add(this, &FileManager::listLoaded, options.fallbackPrefix, done);
    group->start();
    return done;
}

void FileManager::report(ErrorSignal& error, ILoader& loader) {
    // In a list, a damaged file isn't lost yet, as listLoaded() goes on to replace it.
    if (!isDamaged(loader)) ioError.dispatch(loader.request().address, error.message);
}

void FileManager::listLoaded(LoaderSignal<const Content&>& signal, const Content&, const std::string& fallbackPrefix,
                             const Done& done) {
    auto& group = static_cast<Fetchwell&>(*signal.loader);
    for (const auto& [path, file] : group.assets()) addToCache(file, path);
    Paths damaged, missing;
    for (const std::string& path : group.failedIds()) {
        if (isDamaged(*group.getLoader(path))) damaged.push_back(path);
        else if (!fallbackPrefix.empty()) missing.push_back(path);
    }
    // Not earlier, because isDamaged() above still reads the failed loaders.
    group.destroy();

    struct Count : Object {
        size_t open = 0;
    };
    auto count = make<Count>();
    // Set in full before any Request starts. If the loops counted up instead, an early answer
    // could reach 0 and finish `done` too soon. With one damaged and two missing files it is 3,
    // and the third answer finishes.
    count->open = damaged.size() + missing.size();
    const auto arrived = [this](const Content& file, const std::string& path, const Ref<Count>& count,
                                const Done& done) {
        addToCache(file, path);
        if (--count->open == 0) done.finish();
    };
    for (const std::string& path : damaged)
        make<Request>(this, path, Loaded(this, arrived, path, count, done))->replace();
    for (const std::string& path : missing)
        make<Request>(this, path, Loaded(this, arrived, path, count, done))->askServer(fallbackPrefix);
    // With nothing to repair, no Request will ever call `arrived`, so `done` is finished here.
    if (count->open == 0) done.finish();
}

// --- the cache

void FileManager::addToCache(const Content& file, const std::string& path) {
    // A failed load therefore doesn't overwrite an earlier entry.
    if (file) cache_[path] = file;
}

Content FileManager::getFile(std::string_view path, bool clear) {
    const auto found = cache_.find(std::string(path));
    if (found == cache_.end()) return {};
    // Copied first, since erase() destroys the entry that `found` points to.
    const Content file = found->second;
    if (clear) cache_.erase(found);
    return file;
}

void FileManager::setCache(std::string_view path, Content file) { cache_[std::string(path)] = std::move(file); }
void FileManager::keepInCache(std::string_view path, Content file) { pinned_[std::string(path)] = std::move(file); }
// The cache becomes a copy of the pinned files, which is how they outlast the clearing.
void FileManager::clearCache() { cache_ = pinned_; }

// --- island packages

namespace {
std::string zipNamed(std::string name) { return name.find(".zip") == name.npos ? name + ".zip" : name; }

// A bad copy of these would stop every later start, before a better package could be installed.
bool isReadAtStartUp(std::string_view name) {
    // Normalised first, so that "data/x/../game/a.xml" is recognised as "data/game/a.xml".
    const std::string path = std::filesystem::path(name).lexically_normal();
    constexpr std::string_view prefixes[] = {"data/game/", "data/dlc/", "data/ui/toolTip.xml", "style/"};
    return std::ranges::any_of(prefixes, [&](std::string_view prefix) { return path.starts_with(prefix); });
}

bool isGameFile(std::string_view name) {
    // Without a dot, rfind() gives npos, which substr() would reject with an exception; the
    // minimum turns it into an empty extension, and the name is refused. "MAP.PNG" is accepted as
    // ".png".
    const std::string extension = StringUtil::lowerCase(name.substr(std::min(name.rfind('.'), name.size())));
    return std::ranges::count(std::initializer_list{".png", ".jpg", ".gif", ".swf", ".xml", ".mp3"}, extension);
}

// A package brings files of its own island, and such shared ones as the game lacks.
FileFilter filesOf(const std::string& package) {
    // The package "mill.zip" stands for the island "mill". It may bring files that islandOf()
    // assigns to "mill", none of another island, and files without an island only if the app has
    // no such file.
    return [island = package.substr(0, package.find('.'))](std::string_view name) {
        if (isReadAtStartUp(name) || !isGameFile(name)) return false;
        const std::string path = std::filesystem::path(name).lexically_normal(), owner = islandOf(path);
        return owner.empty() ? !fileExists("app:/" + path) : owner == island;
    };
}
} // namespace

std::string FileManager::zipAddress(const std::string& name, const std::string& path) const {
    // The given path is put directly in front of the name, so it must bring its own final slash.
    if (!path.empty()) return path + zipNamed(name);
    const Ref<game::IDataStore> site = shellApi->siteProxy();
    // The scheme is taken from assetHost, up to its first colon.
    return fmt::format("{}://{}/zipfiles/{}/{}/{}", AppConfig::assetHost.substr(0, AppConfig::assetHost.find(':')),
                       site ? site->fileHost() : "", AppConfig::production ? "PRD" : "DEV", AppConfig::zipfilesVersion,
                       zipNamed(name));
}

struct FileManager::Zip : Object { // The installation of one package, kept alive by its loader.
    Ref<FileManager> manager;
    ZipOptions options;
    std::string path; // The archive's path in the storage; it is deleted after extraction.

    std::string download; // The native file that a remote archive is streamed into.

    // Runs when the last reference goes. Unpacking holds one through its callback, so the streamed
    // file stays until it has been read.
    ~Zip() override {
        if (!download.empty()) std::remove(download.c_str());
    }
    void arrived(LoaderSignal<const Content&>& signal, const Content& archive, const Ref<Zip>&) {
        manager->stoppableLoaders_.erase(signal.loader->id());
        options.downloaded(false);
        Callback<Unpacked&> then{this, &Zip::unpacked, this};
        // A local archive is unpacked from memory, a streamed one from its file; only the latter
        // is given the expected SHA-1.
        if (download.empty()) unpack(archive.sharedBytes(), "app-storage:/", filesOf(path), std::move(then));
        else unpack(download, "app-storage:/", filesOf(path), std::move(then), options.sha1);
    }
    // The argument of both callbacks is true on failure. Without an `unzipped` callback,
    // `downloaded` is called a second time, now with the result of unpacking.
    void unpacked(const Unpacked& result, const Ref<Zip>&) {
        if (!result.error.empty()) trace("FileManager :: unpack : {}", result.error);
        manager->deleteFiles({path});
        if (manager->nativeMethods_) manager->nativeMethods_->forgetCopies(result.files);
        (options.unzipped ? options.unzipped : options.downloaded)(!result.error.empty());
    }
    void failed(ErrorSignal& error, ILoader& loader, const Ref<Zip>&) {
        manager->stoppableLoaders_.erase(loader.id());
        manager->report(error, loader);
        options.downloaded(true);
    }
};

void FileManager::loadZip(const std::string& name, ZipOptions options) {
    const std::string address = zipAddress(name, options.path);
    trace("FileManager :: loadZip : {}", address);
    startZip(address, zipNamed(name), std::move(options));
}

void FileManager::installZip(const std::string& name, ZipOptions options) {
    const std::string path = zipNamed(name);
    // A package in the storage takes precedence over the one delivered with the app.
    for (const std::string& place : {"app-storage:/" + path, "app:/" + path})
        if (fileExists(place)) return startZip(place, path, std::move(options));
    // Found in neither place: the failure is reported through later(), after this call has
    // returned.
    later({this, [](const Callback<bool>& downloaded) { downloaded(true); }, std::move(options.downloaded)});
}

void FileManager::startZip(const std::string& address, const std::string& path, ZipOptions options) {
    auto zip = make<Zip>();
    zip->manager = this;
    zip->path = path;
    static unsigned downloads = 0;
    // Stays empty for local archives, which is how arrived() tells the two kinds apart.
    if (isWebAddress(address)) zip->download = downloadPath(downloads++);
    // 512 << 20 is 536,870,912 bytes, or 512 MiB.
    constexpr size_t maxPackageSize = 512 << 20;
    const HttpRequest request{.address = address, .maxResponseSize = maxPackageSize, .saveTo = zip->download};
    const Ref<ILoader> loader = LoaderFactory(shellApi->platform).produce("", AssetType::AUTO, request);
    if (options.progress) loader->onProgress.add(std::move(options.progress));
    // Moves the options as a whole, so the progress callback had to be taken out before.
    zip->options = std::move(options);
    loader->onComplete.add(zip.get(), &Zip::arrived, zip);
    loader->onError.add(zip.get(), &Zip::failed, zip);
    // Entered before the start, so that a load which ends at once finds its entry to erase.
    stoppableLoaders_[address] = loader;
    loader->start();
}

// Builds the address again, so it needs the same name and path as the loadZip() call it is to
// stop.
void FileManager::stopZipLoad(const std::string& name, const std::string& path) { stopLoad({zipAddress(name, path)}); }

void FileManager::stopLoad(const Paths& addresses) {
    // extract() takes the entry out first and holds the loader while it is destroyed. Addresses
    // that aren't loading are skipped.
    for (const std::string& address : addresses)
        if (const auto found = stoppableLoaders_.extract(address)) found.mapped()->destroy();
}

// --- the storage

bool FileManager::createFile(std::span<const uint8_t> bytes, std::string_view path) {
    return nativeMethods_ && nativeMethods_->createFile(bytes, path);
}
void FileManager::copyFileToStorage(std::string_view path) {
    if (nativeMethods_) nativeMethods_->copyFileToStorage(path);
}
void FileManager::deleteIsland(const std::string& island) {
    if (onDevice()) nativeMethods_->deleteIsland(island);
}
void FileManager::deleteFiles(const Paths& paths) {
    if (!onDevice()) return;
    for (const std::string& path : paths)
        if (nativeMethods_->checkFileInStorage(path)) nativeMethods_->deleteFile(path);
}

} // namespace engine

#pragma once
#include "engine/Manager.h"
#include "game/data/dlc/DLCContentData.h"
#include "game/data/dlc/DLCFileData.h"

namespace engine {
class FileManager;
}

namespace game {

class GlobalData;

// The callbacks for loading one package. Exactly one of `complete` and `error` is called, unless the load is cancelled.
// `error` gets the package, or null if it is unknown.
struct ContentListeners {
    Callback<> complete = {};
    Callback<fetchwell::ProgressSignal&> progress = {}; // Reports the progress of the current archive.
    Callback<DLCContentData*> error = {};
    Callback<DLCContentData&> state = {};
};

// Manages the island packages: which exist, which are installed, and the download and installation of the rest. A
// package consists of several archives, installed in order. Each is recorded as soon as it is installed, so an
// interrupted load resumes with the first missing one. One package loads at a time.
class DLCManager : public Manager {
public:
    static constexpr std::string_view CONTENT_LOADING = "content_loading", CONTENT_INSTALLING = "content_installing",
                                      CONTENT_INSTALLED = "content_installed", CONTENT_LOADED = "content_loaded";
    static constexpr std::string_view TYPE_PRIMARY_CONTENT = "primary_content",
                                      TYPE_SECONDARY_CONTENT = "secondary_content", TYPE_BUNDLE = "bundle_content";

    void construct() override;
    void destroy() override;

    // Reads the package list and the checksum list at start-up. The callback gets true if both could be read.
    void loadIslandDLCData(const std::string& packages, const std::string& checkSums, Callback<bool> done);
    void parseIslandDLC(const Xml& package);
    void parseCheckSumData(const Xml& list);

    // --- the packages
    bool isContent(std::string_view id) const;
    bool isInstalled(std::string_view id) const; // Whether all archives are installed in the listed version.
    std::string getPackagedFileState(std::string_view id) const;
    Ref<DLCContentData> getDLCContentData(std::string_view id) const;
    Ref<DLCFileData> getDLCFileData(std::string_view file) const;

    // --- loading. Requests made while another package is loading wait in order.
    void loadContentById(std::string_view id, ContentListeners = {});
    void loadContentByData(const Ref<DLCContentData>&, ContentListeners = {});
    bool cancelContentDownload(const Ref<DLCContentData>&); // Returns false if it is neither loading nor waiting.
    void cancelAllContentDownloads();
    Signal<> onDownloadCancel; // Dispatched by cancelAllContentDownloads().

    // Packages can also be queued and started later, last in first out.
    void queueContentById(std::string_view id, ContentListeners = {});
    void queueContentByData(const Ref<DLCContentData>&, ContentListeners = {}, Ref<IDLCValidator> = nullptr);
    Ref<DLCContentData> startNextInQueue(ContentListeners = {});
    Ref<DLCContentData> getNextInQueue() const { return queue_.empty() ? nullptr : queue_.back(); }
    size_t queueTotal() const { return queue_.size(); }
    void addToQueue(const Ref<DLCContentData>&);
    void removeFromQueue(const Ref<DLCContentData>&);
    void clearQueue();

    // --- unlisted packages and maintenance
    struct NewContent {
        std::vector<std::string> files = {};
        std::string packagedFileState = "remoteCompressed", type = "primary_content", networkPath = {};
        Ref<IDLCValidator> validator = {}; // Validates the package after each load that installed something.
    };
    Ref<DLCContentData> createDLCData(const std::string& id, NewContent);
    bool addDLCContentData(const Ref<DLCContentData>&, bool replace = false);
    bool updateCheckSum(const std::string& file, const std::string& checkSum, DLCContentData*);
    void forceContentInstall(std::string_view id); // Makes the next load reinstall every archive.
    void setFileInstalled(std::string_view file, bool installed);
    void setCheckSum(std::string_view file, const std::string& checkSum);
    void removeDLCFromGlobalProfile(const std::vector<std::string>& ids);
    void removeAllDLCFromGlobalProfile();
    void setContentValid(std::string_view id, bool valid = true);
    bool blockInvalidContent(std::string_view id) const; // Whether the package has failed validation.
    bool needsValidation(std::string_view id) const;
    void forceValidation();

private:
    const Ref<GlobalData>& globalData() const;
    Ref<FileManager> files() const;
    void save();
    DLCFileData& fileRecord(const std::string& file);
    void fileLost(const std::string& path);
    void forgetPackage(DLCContentData&);

    void packagesLoaded(const Xml&, const std::string& checkSums, Callback<bool>& done);
    bool isRequested(const DLCContentData&) const;
    void listen(DLCContentData&, ContentListeners);
    void startRequested();
    void loadNextFile();
    void loadFile(const std::string& file);
    bool enterState(std::string_view state);
    void fileDownloaded(bool failed, int loadId);
    void fileUnpacked(bool failed, int loadId);
    void packageLoaded(int loadId);
    void packageFailed(int loadId);
    void onContentValidated(DLCContentData&);
    Ref<DLCContentData> releaseLoadingSlot();
    void finish(DLCContentData&);

    Map<std::string> checkSums_; // The listed checksums by file id.
    std::vector<Ref<DLCContentData>> queue_, requested_;
    Ref<DLCContentData> loading_;
    int loadId_ = 0; // Identifies the current load; callbacks with another id were cancelled.
};

} // namespace game

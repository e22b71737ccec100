#pragma once
#include "engine/Manager.h"
#include "game/data/dlc/DLCContentData.h"
#include "game/data/dlc/DLCFileData.h"

namespace engine {
class FileManager;
}

namespace game {

class GlobalData;

// Who wants to know how a package's load goes. Either `complete` or `error` comes, once, unless it is cancelled. An
// error brings the package, or none when there is no such package.
struct ContentListeners {
    Callback<> complete = {};
    Callback<fetchwell::ProgressSignal&> progress = {}; // of the zip in work
    Callback<DLCContentData*> error = {};
    Callback<DLCContentData&> state = {};
};

// The island packages: which there are, what of them is installed, and how the rest gets here. A package comes as
// several zips, which are fetched and unpacked one after the other; each is remembered at once, so that a load that was
// broken off goes on with the first one that is missing. One package loads at a time.
class DLCManager : public Manager {
public:
    static constexpr std::string_view CONTENT_LOADING = "content_loading", CONTENT_INSTALLING = "content_installing",
                                      CONTENT_INSTALLED = "content_installed", CONTENT_LOADED = "content_loaded";
    static constexpr std::string_view TYPE_PRIMARY_CONTENT = "primary_content",
                                      TYPE_SECONDARY_CONTENT = "secondary_content", TYPE_BUNDLE = "bundle_content";

    void destroy() override;

    // At start-up: the list of packages, then that of their zips' checksums. Says whether it could read both.
    void loadIslandDLCData(const std::string& packages, const std::string& checkSums, Callback<bool> done);
    void parseIslandDLC(const Xml& package);
    void parseCheckSumData(const Xml& list);

    // --- the packages
    bool isContent(std::string_view id) const;
    bool isInstalled(std::string_view id) const; // all of it, in the listed version
    std::string getPackagedFileState(std::string_view id) const;
    Ref<DLCContentData> getDLCContentData(std::string_view id) const;
    Ref<DLCFileData> getDLCFileData(std::string_view file) const;

    // --- loading. What is asked for while another package loads follows in its turn.
    void loadContentById(std::string_view id, ContentListeners = {});
    void loadContentByData(const Ref<DLCContentData>&, ContentListeners = {});
    bool cancelContentDownload(const Ref<DLCContentData>&); // false when it neither loads nor waits for that
    void cancelAllContentDownloads();
    Signal<> onDownloadCancel; // of all

    // A package may also be queued, to be started later. The last one comes first.
    void queueContentById(std::string_view id, ContentListeners = {});
    void queueContentByData(const Ref<DLCContentData>&, ContentListeners = {}, Ref<IDLCValidator> = nullptr);
    Ref<DLCContentData> startNextInQueue(ContentListeners = {});
    Ref<DLCContentData> getNextInQueue() const { return queue_.empty() ? nullptr : queue_.back(); }
    size_t queueTotal() const { return queue_.size(); }
    void addToQueue(const Ref<DLCContentData>&);
    void removeFromQueue(const Ref<DLCContentData>&);
    void clearQueue();

    // --- packages that no list names, and their upkeep
    struct NewContent {
        std::vector<std::string> files = {};
        std::string packagedFileState = "remoteCompressed", type = "primary_content", networkPath = {};
        Ref<IDLCValidator> validator = {}; // looks at it after each load that has brought something
    };
    Ref<DLCContentData> createDLCData(const std::string& id, NewContent);
    bool addDLCContentData(const Ref<DLCContentData>&, bool replace = false);
    bool updateCheckSum(const std::string& file, const std::string& checkSum, DLCContentData*);
    void forceContentInstall(std::string_view id); // all of it anew, with the next load
    void setFileInstalled(std::string_view file, bool installed);
    void setCheckSum(std::string_view file, const std::string& checkSum);
    void removeDLCFromGlobalProfile(const std::vector<std::string>& ids);
    void removeAllDLCFromGlobalProfile();
    void setContentValid(std::string_view id, bool valid = true);
    bool blockInvalidContent(std::string_view id) const; // it was looked over, and is not good
    bool needsValidation(std::string_view id) const;
    void forceValidation();

private:
    const Ref<GlobalData>& globalData() const;
    Ref<FileManager> files() const;
    void save();
    DLCFileData& fileRecord(const std::string& file);

    void packagesLoaded(const Xml&, const std::string& checkSums, Callback<bool>& done);
    bool isAskedFor(const DLCContentData&) const;
    void listen(DLCContentData&, ContentListeners);
    void startRequested();
    void loadNextFile();
    void loadFile(const std::string& file);
    bool goesOn(std::string_view state);
    void fileDownloaded(bool failed, int load);
    void fileUnpacked(bool failed, int load);
    void packageLoaded(int load);
    void packageFailed(int load);
    void onContentValidated(DLCContentData&);
    Ref<DLCContentData> leave();
    void finish(DLCContentData&);

    Map<std::string> checkSums_; // of the listed versions, by file id
    std::vector<Ref<DLCContentData>> queue_, requested_;
    Ref<DLCContentData> loading_;
    int load_ = 0; // its number: what answers to another one was cancelled
};

} // namespace game

/*
 * Installs zipped content packages and records in the global profile which files are installed and
 * with which checksum. A load request goes through listen into requested_, and startRequested
 * moves one package at a time into loading_. From there loadNextFile and loadFile hand files to
 * the FileManager, whose callbacks lead back until packageLoaded or packageFailed ends the load
 * and finish starts the next. Those callbacks carry the loadId_ they were made with and are
 * dropped once it has changed. queue_ is separate: a package put there waits until someone loads
 * it.
 */
#include "game/managers/DLCManager.h"

#include "engine/ShellApi.h"
#include "engine/managers/FileManager.h"
#include "engine/util/ArrayUtils.h"
#include "engine/util/DataUtils.h"
#include "game/data/dlc/PackagedFileState.h"
#include "game/data/profile/GlobalData.h"
#include "game/managers/ProfileManager.h"
#include "platform/base/Loop.h"
#include "platform/base/trace.h"
#include "platform/files/places.h"

#include <algorithm>

namespace game {

namespace {
bool isZipped(const DLCContentData& content) {
    return content.packagedFileState == PackagedFileState::LOCAL_COMPRESSED ||
           content.packagedFileState == PackagedFileState::REMOTE_COMPRESSED;
}
// Only the game's own lists give real checksums. In others they merely tell versions apart.
bool isSha1(const std::string& checkSum) {
    // Forty lower-case hexadecimal digits. For a text such as "v12" loadFile passes an empty sha1.
    return checkSum.size() == 40 && checkSum.find_first_not_of("0123456789abcdef") == checkSum.npos;
}
} // namespace

const Ref<GlobalData>& DLCManager::globalData() const { return shellApi->getManager<ProfileManager>()->globalData(); }
Ref<FileManager> DLCManager::files() const { return shellApi->fileManager(); }
void DLCManager::save() { shellApi->getManager<ProfileManager>()->saveGlobalData(); }

void DLCManager::construct() { files()->fileLost.add(this, &DLCManager::fileLost); }

void DLCManager::destroy() {
    cancelAllContentDownloads();
    Manager::destroy();
}

// --- the lists

void DLCManager::loadIslandDLCData(const std::string& packages, const std::string& checkSums, Callback<bool> done) {
    // The checksums are fetched after the packages have been read, and `done` receives true only
    // if both lists arrived.
    files()->loadFile(packages, {this, &DLCManager::packagesLoaded, checkSums, std::move(done)});
}

void DLCManager::packagesLoaded(const Xml& packages, const std::string& checkSums, Callback<bool>& done) {
    if (!packages) {
        trace("DLCManager :: parseIslandDLCConfig : xml failed to load.");
        return done(false);
    }
    for (const Xml& target : packages.children())
        for (const Xml& package : target.children()) parseIslandDLC(package);
    save();
    const auto read = [this](const Xml& list, const Callback<bool>& done) {
        if (list) parseCheckSumData(list);
        else trace("DLCManager :: the checksums failed to load.");
        done(bool(list));
    };
    files()->loadFile(checkSums, {this, read, std::move(done)});
}

void DLCManager::parseIslandDLC(const Xml& package) {
    const std::string id = package.attribute("island");
    if (DataUtils::isNull(id) || !DataUtils::validString(id)) {
        trace("Error :: DLCManager :: parseIslandDLC : invalid island name : {}", id);
        return;
    }
    // A known package keeps its object, so its signals and validation flags outlast a new reading
    // of the list.
    Ref<DLCContentData>& content = globalData()->dlc[id];
    if (!content) content = make<DLCContentData>();
    content->contentId = id;
    content->packagedFileState = package.attribute("packagedFileState");
    // This has to come before the list is cleared, because forgetPackage goes through the old
    // files.
    if (!isZipped(*content)) forgetPackage(*content);
    content->files.clear();

    std::string files = package.attribute("files");
    if (files.ends_with(',')) files.pop_back();
    if (files.empty()) {
        if (isZipped(*content)) trace("DLCManager :: parseIslandDLC : There are no files for this island.");
        return;
    }
    for (const std::string_view file : StringUtil::split(files, ',')) content->files.emplace_back(file);
}

void DLCManager::parseCheckSumData(const Xml& list) {
    for (const Xml& item : list.children("item")) {
        const std::string file = item.child("file").text();
        if (file.empty()) {
            trace("Error :: DLCManager :: checkSumDataLoaded : element 'file' is not listed within xml: {}",
                  item.markup());
            continue;
        }
        if (const Xml checkSum = item.child("checkSum")) checkSums_[file] = checkSum.text();
        else
            trace("Error :: DLCManager :: checkSumDataLoaded : element 'checkSum' is not listed within xml: {}",
                  item.markup());
        // The record is made even without a checksum element, since loadNextFile fails a package
        // whose file has none.
        DLCFileData& record = fileRecord(file);
        // The new checksum is not copied into the record here. If the record says "a1" and the
        // list "b2", the file is marked as not installed and keeps "a1" until fileUnpacked writes
        // "b2".
        if (record.checkSum == std::as_const(checkSums_)[file]) continue;
        if (std::exchange(record.installed, false))
            trace("DLCManager :: checkSumDataLoaded : checkSum value has changed for file: {}", file);
    }
    save();
    trace("DLCManager :: initialization is complete.");
}

// --- the packages

// Its next load installs the package again. A shared file may have come with the island that needs it now.
void DLCManager::fileLost(const std::string& path) {
    const std::string owner = islandOf(path);
    const auto content = getDLCContentData(owner.empty() ? shellApi->island : owner);
    if (!content) return;
    trace("DLCManager :: {} is damaged, so its package must be installed again", path);
    // The damage is known for one path, not for the zip it came from, so each file of the package
    // is marked.
    for (const std::string& file : content->files) fileRecord(file).installed = false;
    save();
}

// An island that used to come as a package now lies beside the game, whose files the unpacked ones would hide.
void DLCManager::forgetPackage(DLCContentData& content) {
    bool wasInstalled = false;
    // The |= has no short circuit, so each record is erased even after the first hit. A record
    // counts even if its file is not marked as installed.
    for (const std::string& file : content.files) wasInstalled |= globalData()->dlcFiles.erase(file);
    if (wasInstalled) files()->deleteIsland(content.contentId);
}

DLCFileData& DLCManager::fileRecord(const std::string& file) {
    Ref<DLCFileData>& record = globalData()->dlcFiles[file];
    if (!record) record = make<DLCFileData>();
    return *record;
}

Ref<DLCContentData> DLCManager::getDLCContentData(std::string_view id) const {
    return std::as_const(globalData()->dlc)[id];
}
Ref<DLCFileData> DLCManager::getDLCFileData(std::string_view file) const {
    return std::as_const(globalData()->dlcFiles)[file];
}
bool DLCManager::isContent(std::string_view id) const { return getDLCContentData(id); }

std::string DLCManager::getPackagedFileState(std::string_view id) const {
    const auto content = getDLCContentData(id);
    return content ? content->packagedFileState : "";
}

bool DLCManager::isInstalled(std::string_view id) const {
    const auto content = getDLCContentData(id);
    if (!content || content->files.empty()) {
        trace("Error : DLCManager :: isInstalled : DlCData for {} has no files!", id);
        return false;
    }
    // An installed file whose record has another checksum than the list counts as missing, so the
    // package is not complete.
    return std::ranges::all_of(content->files, [this](const std::string& file) {
        const auto record = getDLCFileData(file);
        return record && record->installed && record->checkSum == checkSums_[file];
    });
}

// --- loading

void DLCManager::loadContentById(std::string_view id, ContentListeners listeners) {
    loadContentByData(getDLCContentData(id), std::move(listeners));
}

void DLCManager::loadContentByData(const Ref<DLCContentData>& content, ContentListeners listeners) {
    // Even an immediate answer goes through later(), so listeners do not run inside the caller's
    // own call.
    if (!content) {
        trace("Error :: DLCManager :: loadContentFromData : DLCContentData is null");
        const auto notify = [](const Callback<DLCContentData*>& error) { error(nullptr); };
        return later({this, notify, std::move(listeners.error)});
    }
    if (!isZipped(*content)) { // There is nothing to load.
        const auto notify = [](const Ref<DLCContentData>& content) { content->onContentComplete.dispatch(); };
        // A given listener is called alone; without one, the listeners that the content already
        // has are told.
        return later(listeners.complete ? std::move(listeners.complete) : Callback<>(this, notify, content));
    }
    // listen must come before the push into requested_, because it asks isRequested whether this
    // starts a new load.
    listen(*content, std::move(listeners));
    addToQueue(content);
    // A second request for a waiting or loading package merely joins it with its listeners.
    if (!isRequested(*content)) requested_.push_back(content);
    startRequested();
}

bool DLCManager::isRequested(const DLCContentData& content) const {
    const auto isIt = [&](const DLCContentData* other) { return other == &content; };
    return isIt(loading_) || std::ranges::any_of(requested_, isIt);
}

void DLCManager::listen(DLCContentData& content, ContentListeners listeners) {
    const bool isNew = !isRequested(content);
    // Only a new load begins at the first file; joining a running one must not turn its index
    // back.
    if (isNew) content.fileIndex = 0;
    if (listeners.complete) {
        // A complete listener given with a new load replaces those left from before, including any
        // given when the package was queued. If none is given, they stay.
        if (isNew) content.onContentComplete.removeAll();
        content.onContentComplete.add(std::move(listeners.complete));
    }
    if (listeners.progress) content.onLoadProgress.add(std::move(listeners.progress));
    if (listeners.error) content.errorSignal.addOnce(std::move(listeners.error));
    if (listeners.state) content.stateSignal.add(std::move(listeners.state));
}

void DLCManager::startRequested() {
    // The guard keeps the loads to one at a time; finish calls again when the slot is free.
    if (loading_ || requested_.empty()) return;
    loading_ = requested_.front();
    requested_.erase(requested_.begin());
    // From here on, callbacks of former loads no longer match.
    ++loadId_;
    loadNextFile();
}

void DLCManager::loadNextFile() {
    DLCContentData& content = *loading_;
    // fileIndex moves on before the file is loaded, so the next call, from fileUnpacked, continues
    // with the following one. With files 0 to 2 and 0 installed, the first call passes over 0 and
    // loads 1.
    while (content.fileIndex < static_cast<int>(content.files.size())) {
        std::string file = content.files[static_cast<size_t>(content.fileIndex++)];
        if (const size_t extension = file.find(".zip"); extension != file.npos) file.erase(extension, 4);
        const auto record = getDLCFileData(file);
        if (!record) {
            trace("Error :: DLCManager :: {} of {} is in no list", file, content.contentId);
            return later({this, &DLCManager::packageFailed, loadId_});
        }
        // The flag is enough, since a changed checksum in the list has already cleared it.
        if (!record->installed) return loadFile(file);
        if (!enterState(CONTENT_LOADED)) return;
    }
    later({this, &DLCManager::packageLoaded, loadId_});
}

void DLCManager::loadFile(const std::string& file) {
    // Its own reference, as a state listener may cancel the load and empty loading_.
    const Ref<DLCContentData> content = loading_;
    const bool remote = content->packagedFileState == PackagedFileState::REMOTE_COMPRESSED;
    // Set when a file is really to be installed; a package whose files are all there keeps its
    // last verdict.
    content->checkValidity |= content->validationRequired;
    // Named before the state is announced, since cancelContentDownload needs it to stop a load
    // from within a listener.
    content->currentFile = file;
    if (!enterState(remote ? CONTENT_LOADING : CONTENT_INSTALLING)) return;

    const auto progress = [](fetchwell::ProgressSignal& signal, const Ref<DLCContentData>& content) {
        content->onLoadProgress.dispatch(signal);
    };
    FileManager::ZipOptions zip{.downloaded = {this, &DLCManager::fileDownloaded, loadId_},
                                .unzipped = {this, &DLCManager::fileUnpacked, loadId_},
                                .progress = {content.get(), progress, content},
                                .path = content->networkPath,
                                .sha1 = isSha1(checkSums_[file]) ? checkSums_[file] : ""};
    if (remote) files()->loadZip(file, std::move(zip));
    else files()->installZip(file, std::move(zip));
}

void DLCManager::fileDownloaded(bool failed, int loadId) {
    if (loadId != loadId_) return;
    if (!failed) return loading_->setState(CONTENT_INSTALLING);
    trace("Warning :: DLCManager :: error with DLC file download for content: {}, attempting recovery.",
          loading_->contentId);
    packageFailed(loadId);
}

void DLCManager::fileUnpacked(bool failed, int loadId) {
    if (loadId != loadId_) return;
    if (failed) {
        trace("Error : DLCManager :: dlcFileUnzipped : error with zip decompression and/or DLC data not returned.");
        return packageFailed(loadId);
    }
    DLCFileData& record = fileRecord(loading_->currentFile);
    // Recorded and saved per file, so after a load that breaks off, the next one fetches just the
    // files still lacking.
    record.installed = true;
    record.checkSum = std::as_const(checkSums_)[loading_->currentFile];
    save();
    if (enterState(CONTENT_INSTALLED)) loadNextFile();
}

// Sets the state and returns false if a listener cancelled the load.
bool DLCManager::enterState(std::string_view state) {
    // Releasing the slot raises loadId_, which is how a cancel shows after the dispatch.
    const int loadId = loadId_;
    loading_->setState(state);
    return loadId == loadId_;
}

void DLCManager::packageLoaded(int loadId) {
    if (loadId != loadId_) return;
    const Ref<DLCContentData> content = releaseLoadingSlot();
    // finish is left to onContentValidated here, so the package is not reset while its validator
    // works.
    if (content->checkValidity && content->validatorDelegate)
        return content->validatorDelegate->validateContent(*content, {this, &DLCManager::onContentValidated});
    content->onContentComplete.dispatch();
    finish(*content);
}

void DLCManager::packageFailed(int loadId) {
    if (loadId != loadId_) return;
    const Ref<DLCContentData> content = releaseLoadingSlot();
    content->errorSignal.dispatch(content);
    finish(*content);
}

void DLCManager::onContentValidated(DLCContentData& content) {
    // The validator must have settled isValid before it calls back.
    if (content.isValid) content.onContentComplete.dispatch();
    else content.errorSignal.dispatch(&content);
    finish(content);
}

// Frees the loading slot before listeners are notified, since they may request another package.
Ref<DLCContentData> DLCManager::releaseLoadingSlot() {
    // Makes void whatever callbacks of this load are still to come.
    ++loadId_;
    const Ref<DLCContentData> content = std::exchange(loading_, nullptr);
    removeFromQueue(content);
    return content;
}

void DLCManager::finish(DLCContentData& content) {
    // Success, failure, verdict and cancel all end here, so the next request gets its turn
    // whichever way a load went.
    if (!isRequested(content)) content.reset(); // A listener may have requested it again.
    startRequested();
}

// --- cancelling

bool DLCManager::cancelContentDownload(const Ref<DLCContentData>& content) {
    // Null, or a package that is neither loading nor waiting, leads to false without a signal.
    const bool inProgress = content && content == loading_ && !content->currentFile.empty();
    if (inProgress) {
        files()->stopZipLoad(content->currentFile, content->networkPath);
        releaseLoadingSlot();
    } else if (std::erase(requested_, content)) removeFromQueue(content);
    else return false;
    content->onDownloadCancel.dispatch();
    finish(*content);
    return true;
}

void DLCManager::cancelAllContentDownloads() {
    // Goes through a copy, because each cancel takes its package out of requested_.
    for (const auto& content : std::vector(requested_)) cancelContentDownload(content);
    cancelContentDownload(loading_);
    onDownloadCancel.dispatch();
}

// --- the queue

void DLCManager::queueContentById(std::string_view id, ContentListeners listeners) {
    queueContentByData(getDLCContentData(id), std::move(listeners));
}

void DLCManager::queueContentByData(const Ref<DLCContentData>& content, ContentListeners listeners,
                                    Ref<IDLCValidator> validator) {
    if (!content) return loadContentByData(nullptr, std::move(listeners));
    if (!isZipped(*content)) return trace("DLCManager :: {} needs no loading", content->contentId);
    listen(*content, std::move(listeners));
    if (validator) content->validatorDelegate = std::move(validator);
    // Nothing starts here: the package waits for startNextInQueue or a load of its own.
    addToQueue(content);
}

Ref<DLCContentData> DLCManager::startNextInQueue(ContentListeners listeners) {
    const Ref<DLCContentData> next = getNextInQueue();
    if (next) loadContentByData(next, std::move(listeners));
    return next;
}

void DLCManager::addToQueue(const Ref<DLCContentData>& content) { ArrayUtils::addOnce(queue_, content); }
void DLCManager::removeFromQueue(const Ref<DLCContentData>& content) { std::erase(queue_, content); }

void DLCManager::clearQueue() {
    requested_.clear();
    // queue_ is emptied first, so that putting the running package back does not change the list
    // being walked. No cancel signal is sent here.
    for (const auto& content : std::exchange(queue_, {}))
        if (content != loading_) content->reset();
        else addToQueue(content);
}

// --- maintenance

Ref<DLCContentData> DLCManager::createDLCData(const std::string& id, NewContent described) {
    // For a known id the description is ignored and the stored package returned.
    if (const auto known = getDLCContentData(id)) return known;
    auto content = make<DLCContentData>();
    content->contentId = id;
    content->files = std::move(described.files);
    content->packagedFileState = std::move(described.packagedFileState);
    content->type = std::move(described.type);
    content->networkPath = std::move(described.networkPath);
    content->validatorDelegate = std::move(described.validator);
    // A package with a validator starts out unchecked.
    content->validationRequired = content->checkValidity = bool(content->validatorDelegate);
    addDLCContentData(content);
    return content;
}

bool DLCManager::addDLCContentData(const Ref<DLCContentData>& content, bool replace) {
    if (!content || (isContent(content->contentId) && !replace)) return false;
    globalData()->dlc[content->contentId] = content;
    save();
    return true;
}

bool DLCManager::updateCheckSum(const std::string& file, const std::string& checkSum, DLCContentData* content) {
    checkSums_[file] = checkSum;
    // Asked before fileRecord creates the record; otherwise a new file with an empty checksum
    // would look unchanged.
    const bool fresh = !getDLCFileData(file);
    DLCFileData& record = fileRecord(file);
    if (!fresh && record.checkSum == checkSum) return false;
    record.installed = false;
    // The last verdict is dropped: isValid goes back to true and the next load has to validate.
    if (content && content->validationRequired) content->isValid = content->checkValidity = true;
    save();
    return true;
}

void DLCManager::forceContentInstall(std::string_view id) {
    const auto content = getDLCContentData(id);
    if (!content) return trace("DLCManager :: forceContentInstall : no package {}", id);
    for (const std::string& file : content->files)
        if (const auto record = getDLCFileData(file)) {
            // With the checksum gone too, setFileInstalled alone cannot make isInstalled true
            // again while the list has a checksum.
            record->checkSum.clear();
            record->installed = false;
        }
    if (content->validationRequired) content->isValid = content->checkValidity = true;
    save();
}

void DLCManager::removeDLCFromGlobalProfile(const std::vector<std::string>& ids) {
    for (const std::string& id : ids) {
        const auto content = getDLCContentData(id);
        if (!content) continue;
        // These are the records; the unpacked files are not deleted here.
        for (const std::string& file : content->files) globalData()->dlcFiles.erase(file);
        content->reset();
        globalData()->dlc.erase(id);
    }
    if (!ids.empty()) save();
}

void DLCManager::removeAllDLCFromGlobalProfile() {
    // The ids are gathered first, since the removal erases from the map that this loop walks.
    std::vector<std::string> all;
    for (const auto& [id, content] : globalData()->dlc) all.push_back(id);
    removeDLCFromGlobalProfile(all);
}

void DLCManager::setFileInstalled(std::string_view file, bool installed) {
    const auto record = getDLCFileData(file);
    if (!record) return trace("DLCManager :: setFileInstalled : no file {}", file);
    // The flag alone is set, so isInstalled still says no while the checksums differ.
    record->installed = installed;
    save();
}

void DLCManager::setCheckSum(std::string_view file, const std::string& checkSum) {
    const auto record = getDLCFileData(file);
    if (!record) return trace("DLCManager :: setCheckSum : no file {}", file);
    record->checkSum = checkSum;
    save();
}

void DLCManager::setContentValid(std::string_view id, bool valid) {
    const auto content = getDLCContentData(id);
    if (!content) return;
    content->isValid = valid;
    content->checkValidity = false;
    save();
}

bool DLCManager::blockInvalidContent(std::string_view id) const {
    const auto content = getDLCContentData(id);
    // Blocked means checked and found invalid: while checkValidity is set, an old verdict does not
    // count.
    return content && !content->checkValidity && !content->isValid;
}

bool DLCManager::needsValidation(std::string_view id) const {
    const auto content = getDLCContentData(id);
    return !content || content->checkValidity;
}

void DLCManager::forceValidation() {
    // Packages that do not require validation keep their flag as it is.
    for (const auto& [id, content] : globalData()->dlc) content->checkValidity |= content->validationRequired;
    save();
}

} // namespace game

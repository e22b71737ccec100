/*
 * Fetches one content package at a time through DLCManager and shows how it goes in a progress
 * box. setupGroup attaches the group and decides whether it may have a box; downloadContent then
 * checks the package and the network before it starts the load. The manager's callbacks edit
 * message_ and dispatch messageChanged, on which updateBox copies the message into the box.
 * inProcess_ marks a running request, and the ways of ending one meet in end, which reports the
 * result through processComplete.
 */
#include "game/ui/popup/ContentRetrievalGroup.h"

#include "engine/ShellApi.h"
#include "engine/util/DataUtils.h"
#include "game/data/dlc/PackagedFileState.h"
#include "game/managers/DLCManager.h"
#include "game/ui/popup/ProgressBox.h"
#include "org/fetchwell/LoaderSignal.h"
#include "platform/base/Loop.h"
#include "platform/base/trace.h"
#include "platform/data/classes.h"

namespace game {

ContentRetrievalGroup::ContentRetrievalGroup() {
    id = GROUP_ID;
    messageChanged.add(this, &ContentRetrievalGroup::updateBox);
}

ContentRetrievalGroup::~ContentRetrievalGroup() = default;

void ContentRetrievalGroup::setupGroup(Group* parent, bool hasPopup, Container* popupContainer,
                                       DisplayGroup* popupParent) {
    // The group joins its parent before the popup is considered, so without a box it still loads
    // content, and messageChanged still reports on it.
    parent->addChildGroup(Ref<Group>(this));
    if (!hasPopup) return;
    popupParent_ = popupParent ? popupParent : dynamic_cast<DisplayGroup*>(parent);
    if (!popupParent_)
        return trace("Error :: ContentRetrievalGroup :: setupGroup : {} must extend DisplayGroup if creating a popup.",
                     shortName(parent->exactClass()));
    popupContainer_ = popupContainer ? popupContainer : popupParent_->groupContainer.get();
}

Ref<DLCManager> ContentRetrievalGroup::packages() const { return shellApi->getManager<DLCManager>(); }

void ContentRetrievalGroup::downloadContent(const std::string& id, const std::string& type,
                                            Ref<DLCContentData> content) {
    // A refused request gets no processComplete of its own.
    if (inProcess_) return trace("ContentRetrievalGroup :: {} : denied, already in process", id);
    inProcess_ = true;
    message_ = {}; // The initial message stays until there is progress.
    // An id or type that is not valid leaves the former one in place. The id must be settled
    // first, as the content and the package's state are looked up by it.
    if (DataUtils::validString(id)) contentId_ = id;
    if (DataUtils::validString(type)) contentType_ = type;
    content_ = content ? content : packages()->getDLCContentData(contentId_);

    const bool isLocal = packages()->getPackagedFileState(contentId_) == PackagedFileState::LOCAL_COMPRESSED;
    const auto giveUp = [this] { end(false); };
    if (packages()->blockInvalidContent(contentId_)) {
        tellThatUpdateIsNeeded();
        return later({this, giveUp});
    }
    // A package that is already on the device, only compressed, needs no network. It is also shown
    // as "Loading" instead of "Downloading", and its button stays locked.
    if (!isLocal && !shellApi->networkAvailable()) {
        setMessage({"No Connection", offlineText()});
        return later({this, giveUp});
    }
    packages()->loadContentByData(content_, {.complete = {this, &ContentRetrievalGroup::complete},
                                             .progress = {this, &ContentRetrievalGroup::progressed},
                                             .error = {this, &ContentRetrievalGroup::failed},
                                             .state = {this, &ContentRetrievalGroup::stateChanged}});
    setMessage({contentType_ + " Setup", fmt::format("{} {}...", isLocal ? "Loading" : "Downloading", contentType_),
                true, !isLocal});
}

void ContentRetrievalGroup::tellThatUpdateIsNeeded() {
    setMessage({"Error", "Errors found, unable to load content.\rTry updating to latest version of App."});
}

void ContentRetrievalGroup::cancel() {
    if (!inProcess_) return;
    packages()->cancelContentDownload(content_);
    end(false);
}

void ContentRetrievalGroup::destroy() {
    // The listeners go first, so the cancellation below is not reported to them.
    processComplete.removeAll();
    if (inProcess_) closePopup(); // Its button may be locked, and nothing would unlock it any more.
    cancel();
    Group::destroy();
}

void ContentRetrievalGroup::end(bool success) {
    // Several paths may lead here for one request. In destroy, for example, closePopup cancels,
    // and the cancel after it finds the flag already cleared.
    if (!inProcess_) return;
    processComplete.dispatch(success, contentId_);
    // Cleared after the dispatch, so a listener that calls downloadContent from its handler is
    // still refused.
    inProcess_ = false;
}

// --- the package's callbacks

void ContentRetrievalGroup::complete() {
    // Nothing is left to cancel, so the button is locked. end itself does not close the box.
    message_.cancellable = false;
    message_.text = fmt::format("Loading {}...", contentType_);
    messageChanged.dispatch();
    end(true);
}

void ContentRetrievalGroup::progressed(ProgressSignal& signal) {
    // The signal counts to 100 and the message to 1, so 45 becomes 0.45.
    message_.progress = signal.progress / 100;
    messageChanged.dispatch();
}

void ContentRetrievalGroup::failed(DLCContentData* content) {
    if (!shellApi->networkAvailable()) setMessage({"Network Unavailable", offlineText()});
    else
        setMessage({"Sorry", fmt::format("Error {} this {}.\rPlease try again later.",
                                         content ? "retrieving" : "downloading", contentType_)});
    end(false);
}

void ContentRetrievalGroup::stateChanged(DLCContentData& content) {
    // A state that arrives once an error is showing must not write over it.
    if (!message_.loading) return;
    const bool downloads = content.state == DLCManager::CONTENT_LOADING;
    if (!downloads && content.state != DLCManager::CONTENT_INSTALLING) return;
    // The bar starts again with a download, while an installation leaves it where it stands.
    if (downloads) message_.progress = 0;
    if (downloads && box_) box_->resetProgressBar();
    // Only a download can be cancelled; the button locks while files are installed.
    message_.cancellable = downloads;
    // With a fileIndex of 2 and five files, this reads "Downloading update 2 of 5".
    message_.text = fmt::format("{} update {} of {}", downloads ? "Downloading" : "Installing", content.fileIndex,
                                content.files.size());
    messageChanged.dispatch();
}

std::string ContentRetrievalGroup::offlineText() const {
    return fmt::format("You must be connected to the internet to download the required update for this {}.",
                       contentType_);
}

void ContentRetrievalGroup::setMessage(Message message) {
    message_ = std::move(message);
    // The box is made with the first message and then reused. If it has been closed, box_ is empty
    // and the next message makes a new one. It must exist before the dispatch below, or updateBox
    // would have nothing to fill.
    if (!box_ && popupParent_ && popupContainer_) {
        const auto box = make<ProgressBox>(popupContainer_.get());
        box->setup({.createClose = true});
        box->removed.add(this, &ContentRetrievalGroup::boxRemoved);
        box_ = popupParent_->addChildGroup(box);
    }
    messageChanged.dispatch();
}

// --- the progress box

void ContentRetrievalGroup::updateBox() {
    if (!box_) return;
    const ProgressBox::State state = message_.loading ? ProgressBox::STATE_LOADING : ProgressBox::STATE_NONE;
    if (box_->state() != state) box_->setState(state);
    box_->setTitle(message_.title);
    box_->setMessage(message_.text);
    box_->setProgressPercent(message_.progress);
    box_->disableButton(!message_.cancellable);
}

void ContentRetrievalGroup::boxRemoved(Group& box) {
    // A box that closePopup has let go no longer matches, so its removal does not start a second
    // round or close a newer box.
    if (&box == box_.get()) closePopup();
}

void ContentRetrievalGroup::closePopup() {
    // box_ is emptied before close, so that boxRemoved finds no match when this box goes.
    const Ref<ProgressBox> box = std::exchange(box_, nullptr).get();
    if (!box) return;
    box->close();
    // Closing the box gives up a load that is still running; after the end of one, cancel returns
    // at once.
    cancel();
}

} // namespace game

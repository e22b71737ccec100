/*
 * Runs a queue of child loaders as if it were one loader. Adding a child puts it in the id map and
 * the queue and subscribes the group to its signals. start() sorts the queue and launches the
 * first few children; after that, each child's completion or error leads to checkComplete(), which
 * either finishes the group or starts one more child. The lists of loaded and failed ids are
 * compared with the queue size to decide when the group is over, so they must hold an id at most
 * once and change together with the queue. A config file has its own loader outside the queue.
 */
#include "org/fetchwell/Fetchwell.h"

#include "engine/device/Platform.h"
#include "engine/util/ArrayUtils.h"
#include "org/fetchwell/FetchwellError.h"
#include "org/fetchwell/URLParser.h"
#include "org/fetchwell/XmlConfigParser.h"
#include "platform/base/Loop.h"

#include <algorithm>

namespace fetchwell {

Fetchwell::Fetchwell(Ref<engine::IPlatform> platform, std::string id)
    : ILoader(AssetType::GROUP, std::move(id), {}), factory_(platform), platform_(std::move(platform)) {
    data_ = std::make_shared<const Value>(assets_);
}

Fetchwell::~Fetchwell() = default;

// --- its children

Ref<ILoader> Fetchwell::add(std::string id, std::string address, std::string_view type, const Params& params) {
    return add(std::move(id), HttpRequest{.address = std::move(address)}, type, params);
}

Ref<ILoader> Fetchwell::add(std::string id, const HttpRequest& request, std::string_view type, const Params& params) {
    // The factory throws for a bad address or type before the group has been touched.
    Ref<ILoader> loader = factory_.produce(std::move(id), type, request, params);
    addLoader(loader);
    return loader;
}

// All checks come before the first change, so a rejected loader leaves the group as it was.
void Fetchwell::addLoader(const Ref<ILoader>& loader) {
    const std::string& id = loader->id();
    if (hasLoader(id)) throw FetchwellError(FetchwellError::ALREADY_CONTAINS_LOADER_WITH_ID(this->id(), id));
    if (loader->parent()) throw FetchwellError(FetchwellError::ALREADY_CONTAINED_BY_OTHER(id, loader->parent()->id()));
    // Walks from this group up through its parents. If the new loader were one of them, the parent
    // chain would form a ring, and a lookup such as hasParam() could climb it without end.
    for (const ILoader* group = this; group; group = group->parent())
        if (group == loader) throw FetchwellError(FetchwellError::CIRCULAR_REFERENCE_FOUND(id));

    loaders_[id] = loader;
    queue_.push_back(loader);
    // A loader that finished before it was added counts at once, because startNext() will skip it
    // and it will send no signal for this group to count.
    if (loader->loaded()) {
        loadedIds_.push_back(id);
        (*assets_)[id] = loader->data();
    } else if (loader->failed()) failedIds_.push_back(id);
    failed_ = !failedIds_.empty();
    loaded_ = loadedIds_.size() == queue_.size();
    // Priority 0 is taken as "not set". The queue already includes the new child, so the first one
    // gets 1 - 1 = 0, the second -1 and the third -2, which keeps the order of adding under the
    // descending sort. A child given 5 goes ahead of them all.
    if (loader->getParam(Param::PRIORITY).number() == 0)
        loader->setParam(Param::PRIORITY, 1 - static_cast<double>(queue_.size()));
    if (!loader->getParam(Param::ON_DEMAND).flag()) stats_.bytesTotal += loader->stats().bytesTotal;
    listenTo(*loader);
    // Comes last, because it dispatches onAddedToParent, whose listeners should find the child
    // fully registered.
    loader->enter(*this);
}

void Fetchwell::listenTo(ILoader& loader) {
    loader.onOpen.add(this, &Fetchwell::childOpen);
    loader.onProgress.add(this, &Fetchwell::childProgress);
    loader.onComplete.add(this, &Fetchwell::childComplete);
    loader.onError.add(this, &Fetchwell::childError);
}

// Must mirror listenTo(): a handler left behind would let a departed child change this group's
// lists.
void Fetchwell::release(ILoader& loader) {
    loader.onOpen.remove(this, &Fetchwell::childOpen);
    loader.onProgress.remove(this, &Fetchwell::childProgress);
    loader.onComplete.remove(this, &Fetchwell::childComplete);
    loader.onError.remove(this, &Fetchwell::childError);
    loader.leave(*this);
}

Ref<ILoader> Fetchwell::remove(std::string_view id) {
    // This reference keeps the child alive while the containers below let go of it, and it is what
    // the caller gets back.
    const Ref<ILoader> loader = getLoader(id);
    if (!loader) return nullptr;
    loaders_.erase(id);
    assets_->erase(id);
    std::erase(queue_, loader);
    std::erase(loadedIds_, id);
    std::erase(failedIds_, id);
    countBytes();
    release(*loader);
    return loader;
}

std::vector<std::string> Fetchwell::ids() const {
    std::vector<std::string> ids;
    for (const auto& loader : queue_) ids.push_back(loader->id());
    return ids;
}

// Rebuilds the expected size from the children. On-demand children are left out, since they may
// never load: weights of 2000 and 3000 plus an on-demand 1000 give 5000.
void Fetchwell::countBytes() {
    stats_.bytesTotal = 0;
    for (const auto& loader : queue_)
        if (!loader->getParam(Param::ON_DEMAND).flag()) stats_.bytesTotal += loader->stats().bytesTotal;
}

// --- the queue

void Fetchwell::start() {
    invoked_ = true;
    stopped_ = false;
    // The sort is stable, so children of equal priority keep their present order.
    std::ranges::stable_sort(queue_, std::greater(),
                             [](const auto& loader) { return loader->getParam(Param::PRIORITY).number(); });
    if (numConnections == 0) numConnections = static_cast<int>(queue_.size());
    ILoader::start();
    // With five children and three connections, three start here, and each one that finishes makes
    // room for another through checkComplete(). Surplus calls find no candidate and do nothing.
    for (int i = 0; i < numConnections; ++i) startNext();
    // If the group is empty or every child is already loaded or failed, no child signal will
    // trigger the check, so it is scheduled here.
    if (loadedIds_.size() + failedIds_.size() == queue_.size())
        later({this, [](Ref<Fetchwell>& self) { self->checkComplete(); }, this});
}

void Fetchwell::startNext() {
    if (!invoked_ || stopped_) return;
    // A stopped child qualifies again, which lets a restarted group resume the children that
    // stop() interrupted.
    const auto next = std::ranges::find_if(queue_, [](const auto& loader) {
        return !loader->loaded() && !loader->failed() && (!loader->invoked() || loader->stopped()) &&
               !loader->getParam(Param::ON_DEMAND).flag();
    });
    // The copied reference keeps the child alive even if a listener removes it from the queue
    // during start().
    if (next != queue_.end()) Ref<ILoader>(*next)->start();
}

void Fetchwell::startLoader(std::string_view id) {
    if (const Ref<ILoader> loader = getLoader(id)) loader->start();
    countBytes();
}

void Fetchwell::childOpen(LoaderSignal<>& signal) {
    inProgress_ = true;
    onChildOpen.dispatch(this, *signal.loader);
    // Runs once for each child that opens, so the group's latency becomes the mean time from its
    // own start to those openings.
    stats_.open();
    onOpen.dispatch(this);
}

void Fetchwell::childProgress() {
    inProgress_ = true;
    // Sums over the whole queue and not just the sender: one child at 50 of 100 bytes and another
    // at 0 of 300 give 50 of 400, or 12.5 percent.
    double loaded = 0, total = 0;
    for (const auto& loader : queue_) {
        loaded += loader->stats().bytesLoaded;
        total += loader->stats().bytesTotal;
    }
    stats_.update(loaded, total);
    onProgress.dispatch(this, stats_);
}

void Fetchwell::childComplete(LoaderSignal<const Content&>& signal) {
    const Ref<ILoader> child = signal.loader;
    // A child that is loaded again replaces its asset but must not be listed twice, or the count
    // in checkComplete() would be wrong.
    if (!assets_->has(child->id())) loadedIds_.push_back(child->id());
    (*assets_)[child->id()] = child->data();
    onChildComplete.dispatch(this, *child);
    checkComplete();
}

void Fetchwell::childError(ErrorSignal& signal) {
    const Ref<ILoader> child = signal.loader;
    // Copied because the signal object is reused for each dispatch; a listener that sets off
    // another error would otherwise change what the second dispatch reports.
    const std::string type = signal.type, message = signal.message;
    engine::ArrayUtils::addOnce(failedIds_, child->id());
    onChildError.dispatch(this, type, message, *child);
    failed_ = true;
    onError.dispatch(this, type, message, *child);
    checkComplete();
}

void Fetchwell::checkComplete() {
    if (!invoked_ || stopped_) return; // A listener stopped it.
    // With four children, three loaded and one failed, this is 3 when failOnError is set, so the
    // group does not complete; otherwise it is 3 + 1 = 4 and it does.
    const size_t over = loadedIds_.size() + (failOnError ? 0 : failedIds_.size());
    if (over == queue_.size()) complete();
    else startNext();
}

void Fetchwell::complete() {
    // Stays false when the group completes in spite of failed children.
    loaded_ = loadedIds_.size() == queue_.size();
    inProgress_ = false;
    stats_.done();
    onComplete.dispatch(this, data());
}

void Fetchwell::stop() {
    // Iterates over a copy, because onStop listeners may add or remove children.
    for (const auto& loader : std::vector(queue_))
        if (!loader->loaded()) loader->stop();
    ILoader::stop();
}

void Fetchwell::destroy() {
    // The queue is emptied first, so the stop() that ILoader::destroy() calls finds no children,
    // and listeners see an empty group.
    const auto children = std::exchange(queue_, {});
    loaders_.clear();
    loadedIds_.clear();
    failedIds_.clear();
    for (const auto& child : children) {
        release(*child);
        child->destroy();
    }
    if (config_) std::exchange(config_, nullptr)->destroy();
    // Clears data_, so the new map can be wrapped only after this call.
    ILoader::destroy();
    assets_ = make<Assets>(); // Others may still hold the old map.
    data_ = std::make_shared<const Value>(assets_);
}

// --- a list of files in XML

void Fetchwell::addConfig(const std::string& text) {
    // Text that starts with '<' is taken as XML without trying it as an address; other text is an
    // address only if it parses as a URL.
    if (text.starts_with('<') || !URLParser(text).isValid) return parseConfig(text);
    // Made by the factory directly and not through add(), so the config counts neither as a child
    // nor towards completion.
    config_ = factory_.produce("config", AssetType::TEXT, {.address = text}, {{Param::PREVENT_CACHE, true}});
    config_->onError.add(this,
                         [this](ErrorSignal& signal) { onError.dispatch(this, signal.type, signal.message, *this); });
    config_->onComplete.add(this, &Fetchwell::configLoaded);
    config_->start();
}

void Fetchwell::configLoaded(LoaderSignal<const Content&>&, const Content& file) {
    std::exchange(config_, nullptr)->destroy();
    // Checked first so that an invalid file is reported through onError and not by the exception
    // that parseConfig() throws.
    if (!XmlConfigParser::isValid(file.text())) {
        onError.dispatch(this, "config-error", "Could not parse config after it has been loaded.", *this);
        return;
    }
    parseConfig(file.text());
    onConfigLoaded.dispatch(this);
}

void Fetchwell::parseConfig(std::string_view text) {
    try {
        XmlConfigParser(platform_).parse(*this, text);
    } catch (const std::exception& error) {
        throw FetchwellError(FetchwellError::COULD_NOT_PARSE_CONFIG(id(), error.what()));
    }
}

} // namespace fetchwell

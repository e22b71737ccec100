#pragma once
#include "org/fetchwell/LoaderFactory.h"

namespace fetchwell {

// Loads a set of files as one job, a few at a time, by priority and then in the order in which they were added.
//
//     auto group = make<Fetchwell>(platform);
//     group->add("scene", "data/scenes/map/map/scene.xml");
//     group->onComplete.add(this, &Map::loaded);
//     group->start();
class Fetchwell : public ILoader {
public:
    explicit Fetchwell(Ref<engine::IPlatform> platform, std::string id = "PrimaryGroup");
    ~Fetchwell() override;

    struct Assets : Object, Map<Content> {}; // The group's data: the children's results by id.

    int numConnections = 3;  // The maximum number of concurrent loads; 0 means unlimited.
    bool failOnError = true; // Whether a failed child prevents the group from completing.

    Ref<ILoader> add(std::string id, const HttpRequest&, std::string_view type = AssetType::AUTO, const Params& = {});
    Ref<ILoader> add(std::string id, std::string address, std::string_view type = AssetType::AUTO, const Params& = {});
    void addLoader(const Ref<ILoader>&);
    void addConfig(const std::string& textOrAddress); // Adds the files of an XML config (XmlConfigParser.h).
    Ref<ILoader> remove(std::string_view id);         // Returns the removed child, or null if there is none.
    void startLoader(std::string_view id);            // Starts a child immediately, bypassing the queue.

    bool hasLoader(std::string_view id) const { return loaders_.has(id); }
    Ref<ILoader> getLoader(std::string_view id) const { return loaders_[id]; }
    bool hasFetchwell(std::string_view id) const { return getFetchwell(id); }
    Ref<Fetchwell> getFetchwell(std::string_view id) const { return dynamic_cast<Fetchwell*>(getLoader(id).get()); }
    bool hasAsset(std::string_view id) const { return assets().has(id); }
    Content getAsset(std::string_view id) const { return assets()[id]; }

    const Map<Content>& assets() const { return *assets_; }
    std::vector<std::string> ids() const; // In load order.
    size_t numLoaders() const { return queue_.size(); }
    size_t numLoaded() const { return loadedIds_.size(); }
    size_t numFailed() const { return failedIds_.size(); }
    const std::vector<std::string>& loadedIds() const { return loadedIds_; }
    const std::vector<std::string>& failedIds() const { return failedIds_; }

    void start() override; // An empty group completes in the next turn.
    void stop() override;
    void destroy() override; // Also destroys the children.

    LoaderSignal<ILoader&> onChildOpen, onChildComplete;
    ErrorSignal onChildError;
    LoaderSignal<> onConfigLoaded;

private:
    void listenTo(ILoader&);
    void release(ILoader&);
    void childOpen(LoaderSignal<>&);
    void childProgress();
    void childComplete(LoaderSignal<const Content&>&);
    void childError(ErrorSignal&);
    void configLoaded(LoaderSignal<const Content&>&, const Content&);
    void parseConfig(std::string_view text);
    void startNext();
    void checkComplete();
    void complete();
    void countBytes();

    LoaderFactory factory_;
    Ref<Assets> assets_ = make<Assets>();
    Map<Ref<ILoader>> loaders_;
    std::vector<Ref<ILoader>> queue_; // The same loaders, in load order.
    std::vector<std::string> loadedIds_, failedIds_;
    Ref<ILoader> config_; // The loader of a config that is still loading.
    Ref<engine::IPlatform> platform_;
};

} // namespace fetchwell

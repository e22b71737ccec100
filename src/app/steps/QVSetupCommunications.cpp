/*
 * Chooses the server that stores the players' data, registers a proxy for it and tells the
 * surrounding page about it. The choice compares the patterns of the configured entries with the
 * application's URL, which must therefore be set before. The deployment may supply its own
 * entries, but the file and asset hosts always come from the game's communication file. Without a
 * host and both ports the step fails before anything is registered.
 */
#include "app/AppConfig.h"
#include "app/steps/steps.h"
#include "engine/device/NetworkMonitor.h"
#include "engine/util/DataUtils.h"
#include "game/proxy/Deployment.h"
#include "game/proxy/ServerProxy.h"
#include "platform/base/trace.h"
#include "platform/data/regexSearch.h"
#include "platform/net/PageBridge.h"

#include <algorithm>

namespace app {

// On mobile, "comm.xml" becomes "data/game/mobile/comm.xml"; elsewhere the folder is "browser".
std::string gameFile(std::string_view name) {
    return fmt::format("data/game/{}/{}", AppConfig::mobile ? "mobile" : "browser", name);
}

static Ref<ServerProxy> registerDataStore(ShellApi& shellApi, const DataStoreHost& store) {
    const auto proxy = make<ServerProxy>();
    proxy->host = store.host;
    proxy->scheme = store.scheme;
    proxy->setIdmPort(store.idmPort);
    proxy->setLrsPort(store.lrsPort);
    shellApi.addManager<IDataStore>(proxy);
    PageBridge::current().call("init", {store.scheme + "://" + store.host, store.idmPort, store.lrsPort});
    return proxy;
}

Story QVSetupCommunications::build() {
    const std::string path = gameFile("comm.xml");
    await(shellApi->cacheFile(path));
    const Xml config = shellApi->getFile(path, true);
    // An empty node counts as false, so without a deployed data store the entries of the file are
    // used.
    const Xml& deployed = Deployment::current().dataStore;
    const DataStoreHost store = selectDataStore(deployed ? deployed : config);
    for (const std::string& setting : {store.host, store.idmPort, store.lrsPort})
        if (!DataUtils::validString(setting)) co_return failed(path);
    const Ref<ServerProxy> proxy = registerDataStore(*shellApi, store);
    // Empty hosts are skipped, so they never replace a setting. If an id occurs twice, the later
    // host wins.
    for (const Xml& host : config.children("host")) {
        if (!DataUtils::validString(host.text())) continue;
        if (host.attribute("id") == "fileHost") proxy->setFileHost(host.text());
        if (host.attribute("id") != "assetHost") continue;
        AppConfig::assetHost = host.text();
        if (!shellApi->networkMonitor) continue;              // The desktop has none.
        shellApi->networkMonitor->init(AppConfig::assetHost); // The network is available while this address answers.
        shellApi->networkMonitor->start();
    }
    co_return built();
}

// --- Selecting the data store

namespace {
// Returns the first entry with the id, or an empty node if there is none.
Xml entry(const Xml& config, std::string_view id) {
    for (const Xml& entry : config.children("config"))
        if (entry.attribute("id") == id) return entry;
    return {};
}

// Entries with a pattern for the application's URL take precedence, and among them the last one wins.
std::string chosenId(const Xml& config) {
    // These two are tried last, in this order. Each new id with a pattern goes to the front:
    // entries "a" and then "b" give b, a, production, development.
    std::vector<std::string> ids{"production", "development"};
    for (const Xml& entry : config.children("config")) {
        const std::string id = entry.attribute("id");
        if (entry.find("match") && !std::ranges::count(ids, id)) ids.insert(ids.begin(), id);
    }
    for (const std::string& id : ids) {
        const std::string pattern = entry(config, id).attribute("match");
        // An entry without a pattern cannot be chosen by the URL. This also passes over
        // "production" or "development" if the file has no such entry.
        if (pattern.empty()) continue;
        if (regexSearch(pattern, AppConfig::applicationUrl)) return id;
        trace("{} doesn't match {}", AppConfig::applicationUrl, pattern);
    }
    // Nothing matched, so the entry called "default" is asked for. If there is none, the caller
    // gets an empty node, and build fails for want of a host.
    return "default";
}
} // namespace

DataStoreHost QVSetupCommunications::selectDataStore(const Xml& config) {
    std::vector<Xml> entries;
    for (const Xml& entry : config.children("config")) entries.push_back(entry);
    // A single entry is used whatever its id or pattern. The patterns matter only if there is a
    // choice.
    const Xml chosen = entries.size() == 1 ? entries.front() : entry(config, chosenId(config));
    DataStoreHost store;
    store.host = chosen.child("host").text();
    // An entry without a scheme leaves the one that DataStoreHost starts with.
    if (const std::string scheme = chosen.child("scheme").text(); !scheme.empty()) store.scheme = scheme;
    for (const Xml& port : chosen.children("port")) {
        // Ports are told apart by their service, not by their order. Other services are ignored,
        // and a port that is absent stays unset for build to check.
        const std::string service = port.attribute("service");
        if (service == "idm") store.idmPort = port.text();
        if (service == "lrs") store.lrsPort = port.text();
    }
    return store;
}

} // namespace app

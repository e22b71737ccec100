/*
 * Connects the game to its site: it loads the communication settings, registers a data store and
 * waits until the store's gateway is ready. Which store is made and how the hosts are filled in
 * are methods of their own. The deployment's site settings are applied after those of the file.
 */
#include "app/AppConfig.h"
#include "app/steps/steps.h"
#include "game/data/CommunicationData.h"
#include "game/proxy/DataStoreProxy.h"
#include "game/proxy/Deployment.h"
#include "platform/base/trace.h"

namespace app {

Story CreateConnection::build() {
    trace("CreateConnection Step :: application url : {}", AppConfig::applicationUrl);
    await(loadConnectionConfig());
}

Story CreateConnection::loadConnectionConfig(std::string path) {
    // An empty path stands for the usual file, so the data prefix plus "game/comm.xml" is loaded.
    path = shellApi->dataPrefix() + (path.empty() ? "game/comm.xml" : path);
    await(shellApi->cacheFile(path));
    const Xml config = shellApi->getFile(path, true);
    // Called even if the file did not load, because the data store must be registered in either
    // case. It then returns a Done that is already finished, and the failure is reported below.
    await(createConnection(config));
    if (config) co_return built();
    trace("Error :: CreateConnection Step : communication configuration file failed to load.");
    co_return failed(path);
}

Done CreateConnection::createConnection(const Xml& config) {
    if (!shellApi->siteProxy()) shellApi->addManager(createDataStore());
    if (!config) return Done::already();
    const Done ready;
    // Connected before init, since a gateway that became ready during that call would otherwise go
    // unnoticed and the step would wait forever.
    ready.finishOn(shellApi->siteProxy()->AMFPHPGateWayReady);
    shellApi->siteProxy()->init(createCommunicationData(config));
    return ready;
}

Ref<IDataStore> CreateConnection::createDataStore() { return make<DataStoreProxy>(); }

Ref<CommunicationData> CreateConnection::createCommunicationData(const Xml& config) {
    auto data = make<CommunicationData>();
    data->setupPHPDict(config);
    setupHosts(*data, config);
    trace("CreateConnection Step :: createCommunicationData : set gameHost {} {} {} {}", data->gameHost, data->fileHost,
          data->staticHost, data->adHost);
    return data;
}

void CreateConnection::setupHosts(CommunicationData& data, const Xml& config) {
    data.assignHostConfig(config);
    data.parseCommConfigXML(Deployment::current().site);
}

} // namespace app

#include "app/AppConfig.h"
#include "app/steps/steps.h"
#include "game/data/CommunicationData.h"
#include "game/proxy/DataStoreProxy.h"
#include "game/proxy/Deployment.h"
#include "platform/base/trace.h"

namespace app {

Story CreateConnection::build() {
    trace("CreateConnection Step :: application url : {}", AppConfig::applicationUrl);
    const std::string path = shellApi->dataPrefix() + "game/comm.xml";
    await(shellApi->cacheFile(path));
    if (!shellApi->siteProxy()) shellApi->addManager<IDataStore>(make<DataStoreProxy>());
    const Xml config = shellApi->getFile(path, true);
    if (!config) {
        trace("Error :: CreateConnection Step : communication configuration file failed to load.");
        co_return failed(path);
    }

    const auto hosts = make<CommunicationData>(config);
    hosts->parseCommConfigXML(Deployment::current().site);
    trace("CreateConnection Step :: createCommunicationData : set gameHost {} {} {} {}", hosts->gameHost,
          hosts->fileHost, hosts->staticHost, hosts->adHost);
    const Done ready;
    ready.finishOn(shellApi->siteProxy()->AMFPHPGateWayReady);
    shellApi->siteProxy()->init(hosts);
    await(ready);
    co_return built();
}

} // namespace app

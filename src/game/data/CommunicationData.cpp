/*
 * Reads the game's hosts and script addresses from an XML configuration, choosing production or
 * test hosts by the application's setting.
 */
#include "game/data/CommunicationData.h"

#include "app/AppConfig.h"
#include "game/data/ProxyUtils.h"
#include "platform/base/trace.h"

namespace game {

void CommunicationData::parseCommConfigXML(const Xml& config) {
    if (!config) return;
    setupPHPDict(config);
    assignHostConfig(config);
}

void CommunicationData::setupPHPDict(const Xml& config) {
    // If an id occurs twice, the later address wins. Addresses from an earlier call stay unless
    // they are named again.
    for (const Xml& url : config.children("url")) urls_[url.attribute("id")] = url.text();
}

void CommunicationData::assignHostConfig(const Xml& config) {
    const bool production = app::AppConfig::production;
    trace("CommunicationData :: assignHostConfig : is production: {}", production);
    // Outside production, the name is ignored and the game, file, static and ad hosts all come
    // from "testHost".
    const auto host = [&](const char* name) { return config.child(production ? name : "testHost").text(); };
    gameHost = host("host");
    fileHost = staticHost = host("staticHost");
    adHost = host("adHost");
    sfsHost = config.child(production ? "sfs" : "sfsTest").text();
    trace("CommunicationData :: hosts : game {}, file {}, static {}, ad {}", gameHost, fileHost, staticHost, adHost);
}

void CommunicationData::deriveBrowserHost() {
    // Replaces only the game host. A later assignHostConfig overwrites it, so call this
    // afterwards.
    gameHost = ProxyUtils::getBrowserHostFromLoaderUrl(app::AppConfig::applicationUrl);
}

} // namespace game

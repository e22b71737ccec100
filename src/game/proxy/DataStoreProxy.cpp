/*
 * Finds the site's remoting gateway and passes feature status requests on to it. init creates the
 * gateway manager and asks the game host for a prefix; the answer, if it passes isTrusted, becomes
 * the secure host, and otherwise the deployment's default does. Both ways go through
 * setSecureHost, which keeps the secure host and the manager's address in step. If there was no
 * network, limping_ remembers that the question is still open, and the network monitor's next good
 * status asks it again.
 */
#include "game/proxy/DataStoreProxy.h"

#include "engine/ShellApi.h"
#include "engine/device/NetworkMonitor.h"
#include "engine/util/PlatformUtils.h"
#include "game/data/CommunicationData.h"
#include "game/data/ProxyUtils.h"
#include "game/managers/GatewayManager.h"
#include "game/proxy/Deployment.h"
#include "platform/base/trace.h"
#include "platform/data/ascii.h"
#include "platform/data/json.h"
#include "platform/files/LocalStore.h"
#include "platform/net/readable.h"

#include <algorithm>
#include <fmt/core.h>

namespace game {

// An empty configuration stands in until init, so that the host getters have an object to read
// from.
DataStoreProxy::DataStoreProxy() : configuration_(make<CommunicationData>()) {}
// Defined here, where GatewayManager is a complete type; the header only declares it.
DataStoreProxy::~DataStoreProxy() = default;

std::string DataStoreProxy::gameHost() const { return configuration_->gameHost; }
std::string DataStoreProxy::fileHost() const { return configuration_->fileHost; }
std::string DataStoreProxy::adHost() const { return configuration_->adHost; }
Ref<CommunicationData> DataStoreProxy::commData() const { return configuration_; }

// The gateway manager and the configuration must be in place before requestSecureHost, which uses
// both. The monitor's handler uses gateway_ without a check, so it is added only after that.
void DataStoreProxy::init(const Ref<CommunicationData>& configuration) {
    gateway_ = make<GatewayManager>(shellApi);
    configuration_ = configuration;
    requestSecureHost();
    if (shellApi->networkMonitor)
        shellApi->networkMonitor->statusUpdate.add(this, &DataStoreProxy::onNetworkMonitorStatus);
}

// --- Finding the gateway

void DataStoreProxy::requestSecureHost() {
    // This is set again on each attempt, so a retry after an outage clears limping_ once the
    // network is back.
    gateway_->connected = shellApi->networkAvailable();
    limping_ = !gateway_->connected;
    if (limping_) {
        // Without a network the default host is used for now, and listeners are told at once. They
        // hear AMFPHPGateWayReady again when the later retry ends, so they must cope with more
        // than one dispatch.
        useDefaultSecureURL();
        return AMFPHPGateWayReady.dispatch();
    }
    // In a browser the address is just the path; elsewhere it needs the scheme and the game host
    // in front.
    const std::string address = (PlatformUtils::inBrowser() ? "" : "http://" + gameHost()) + "/getPrefix.php";
    trace("DataStoreProxy :: requestSecureHost : gets prefix from path {}", address);
    gateway_->makeConnection(address, {}, {this, &DataStoreProxy::onGetSecureHost});
}

void DataStoreProxy::onGetSecureHost(const MoxResponse& response) {
    const std::string prefix = response.data()["prefix"].text();
    // A successful response with an unusable prefix counts as not connected, just like a failed
    // one. limping_ stays false in both cases, so the network monitor does not trigger another
    // attempt.
    gateway_->connected = response.succeeded() && isTrusted(prefix);
    if (gateway_->connected) {
        shellApi->logWWW("got prefix, secure host is " + prefix);
        // The call among the trace's arguments is what stores the host and sets the gateway's
        // address, so this line does more than log.
        trace("DataStoreProxy :: onGetSecureHost : Using verified gatewayURL : {}", setSecureHost(prefix));
    } else {
        trace("DataStoreProxy :: onGetSecureHost : no usable prefix in {}", response.toString());
        useDefaultSecureURL();
    }
    AMFPHPGateWayReady.dispatch();
}

// The prefix comes over plain http, and names the host that will get the player's credentials.
bool DataStoreProxy::isTrusted(const std::string& prefix) const {
    constexpr std::string_view scheme = "https://";
    // The deployment's own default passes as it is, without the checks on scheme and host below.
    // The test for empty keeps a missing prefix from matching an empty default.
    if (!prefix.empty() && prefix == Deployment::current().defaultSecureHost) return true;
    if (!prefix.starts_with(scheme)) return false;
    // The authority is what lies between the scheme and the next slash, or the rest of the prefix
    // if there is none.
    const std::string authority = prefix.substr(scheme.size(), prefix.find('/', scheme.size()) - scheme.size());
    // Other characters are refused because they can shift where the host begins. With an "@", for
    // instance, the part before it is user information and the real host comes after it.
    const auto plain = [](char c) { return isLetter(c) || isDigit(c) || c == '.' || c == '-' || c == ':'; };
    const auto withoutPort = [](const std::string& host) { return toLower(host.substr(0, host.find(':'))); };
    const std::string host = withoutPort(authority), own = withoutPort(gameHost());
    // The dot in front of the own host matters: if that is "b.c", then "b.c" and "a.b.c" pass, but
    // "ab.c" does not. Ports and letter case play no part in the comparison, and an empty own host
    // matches nothing.
    return std::ranges::all_of(authority, plain) && !own.empty() && (host == own || host.ends_with('.' + own));
}

// An empty host gives an empty gateway address instead of a bare path. gateway_ is null until
// init, but useDefaultSecureURL is public and may come earlier.
std::string DataStoreProxy::setSecureHost(const std::string& host) {
    secureHost_ = host;
    const std::string address = host.empty() ? "" : host + configuration_->AMFPHPGatewayURL();
    if (gateway_) gateway_->setGatewayURL(address);
    return address;
}

// As in onGetSecureHost, the traced argument does the work.
void DataStoreProxy::useDefaultSecureURL() {
    trace("WARNING :: SiteProxy :: Using default gatewayURL : {}",
          setSecureHost(Deployment::current().defaultSecureHost));
}

void DataStoreProxy::onNetworkMonitorStatus(bool available) {
    trace("DataStoreProxy:onNetworkMonitorStatus() sets gatewaymgr connected {}", available);
    gateway_->connected = available;
    // Only an attempt that was put off for lack of a network is repeated; a mere change of status
    // ends here.
    if (!available || !limping_) return;
    trace("+=+=+=+=+= We need to re-establish our gateway URL");
    requestSecureHost();
}

// --- Requests

int DataStoreProxy::store(const DataStoreRequest& request, ResponseCallback) {
    trace("DataStoreProxy::store() Unknown dataDescriptor {}", static_cast<int>(request.dataDescriptor));
    return NO_REQUEST;
}

// An unknown descriptor returns NO_REQUEST and never reaches the callback. A missing gateway also
// returns NO_REQUEST, but there the callback gets a refusal before this method returns. A caller
// therefore can't tell from the result alone whether its callback has run.
int DataStoreProxy::retrieve(const DataStoreRequest& request, ResponseCallback callback) {
    if (request.dataDescriptor != DataStoreRequest::FEATURE_STATUS) {
        trace("DataStoreProxy::retrieve() Unknown dataDescriptor {}", static_cast<int>(request.dataDescriptor));
        return NO_REQUEST;
    }
    const std::string method = MoxGateway::GET_FEATURE_STATUS_COMMAND;
    const Value& feature = request.requestData["featureName"];
    if (gateway_) return gateway_->requestService(method, feature, std::move(callback));

    const MoxResponse refusal(GatewayConstants::AMFPHP_PROBLEM, {},
                              "Could not access gateway. " + toJson(feature) + " did not get delivered to " + method);
    if (callback) callback(refusal);
    else traceMoxResponse(refusal, "onGatewayResult(): ");
    return NO_REQUEST;
}

void DataStoreProxy::cancelGatewayRequest(int id) {
    // The check comes before the cast, which would turn a negative id into a huge unsigned one.
    if (id >= 0 && gateway_) gateway_->cancelService(static_cast<unsigned>(id));
}

// --- For specialised stores

Value DataStoreProxy::userCredentials() const { return GatewayManager::credentialsOf(shellApi->currentProfile()); }

Ref<LocalStore> DataStoreProxy::getLSO(std::string_view name) { return ProxyUtils::getAS2LSO(name); }

// Values under secret keys are replaced by an ellipsis, and the others pass through
// withoutSecrets, because the entries go to the web log.
Ref<LocalStore> DataStoreProxy::readLSO(std::string_view name) const {
    Ref<LocalStore> store = getLSO(name);
    for (const auto& [key, value] : store->values)
        shellApi->logWWW(key + " == " + (isSecret(key) ? "…" : withoutSecrets(value.text())));
    shellApi->logWWW(fmt::format("{} contained {} properties", name, store->values.size()));
    return store;
}

void DataStoreProxy::refillLSO(LocalStore& store, ValueMap entries) {
    // The old value has to be copied before the entries are replaced, and it wins over a
    // "returnQuest" among the new ones.
    if (store.values.has("returnQuest")) entries["returnQuest"] = store.values["returnQuest"];
    store.values = std::move(entries);
    store.flush();
}

void DataStoreProxy::traceMoxResponse(const MoxResponse& response, std::string_view label) {
    trace("{}{}", label, response.toString());
}

} // namespace game

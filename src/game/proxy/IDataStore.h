#pragma once
#include "engine/Manager.h"
#include "game/proxy/DataStoreRequest.h"
#include "game/proxy/MoxResponse.h"
#include "platform/base/Signal.h"

namespace game {

class CommunicationData;

// The interface to a server that keeps the players' data. Game code sends requests only while
// AppConfig::storeToExternal is on:
//
//     shellApi->siteProxy()->retrieve(DataStoreRequest::userFieldRetrievalRequest("Tribe"), {this, &Camp::received});
class IDataStore : public Manager {
public:
    using ResponseCallback = Callback<const MoxResponse&>;
    static constexpr int NO_REQUEST = -1;

    virtual std::string gameHost() const = 0;   // The host of the game's site.
    virtual std::string fileHost() const = 0;   // The host of the island packages.
    virtual std::string secureHost() const = 0; // The host of the remoting gateway.
    virtual std::string adHost() const = 0;     // The host of the advertising service.

    Signal<> AMFPHPGateWayReady;                         // Dispatched when the remoting gateway is ready.
    virtual Ref<CommunicationData> commData() const = 0; // The browser mode's host configuration, or null.

    // These send a request. The callback runs later, or never if this store does not serve the request's descriptor.
    // They return an id for cancelGatewayRequest(), or NO_REQUEST.
    virtual int store(const DataStoreRequest& request, ResponseCallback callback = {}) = 0;
    virtual int retrieve(const DataStoreRequest& request, ResponseCallback callback = {}) = 0;

    virtual void init(const Ref<CommunicationData>& configuration) = 0;
    virtual void cancelGatewayRequest(int id) = 0; // Drops the response to a pending gateway request.
    virtual void useDefaultSecureURL() = 0;        // Falls back to the gateway's default address.
};

} // namespace game

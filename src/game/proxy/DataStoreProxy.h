#pragma once
#include "game/proxy/IDataStore.h"

namespace platform {
class LocalStore;
}

namespace game {

class GatewayManager;

// The data store that works over the site's remoting gateway. `init` asks the game host where the gateway is and then
// dispatches AMFPHPGateWayReady, whatever the outcome. The only request that it serves is the feature status.
class DataStoreProxy : public IDataStore {
public:
    DataStoreProxy();
    ~DataStoreProxy() override;

    void init(const Ref<CommunicationData>& configuration) override;
    int store(const DataStoreRequest& request, ResponseCallback callback = {}) override;
    int retrieve(const DataStoreRequest& request, ResponseCallback callback = {}) override;
    void cancelGatewayRequest(int id) override;
    void useDefaultSecureURL() override;

    std::string gameHost() const override;
    std::string fileHost() const override;
    std::string adHost() const override;
    std::string secureHost() const override { return secureHost_; }
    Ref<CommunicationData> commData() const override;

    ValueMap inboundToken, outboundToken; // What a specialised store exchanges with other games of the site.

protected:                                       // For specialised stores.
    [[nodiscard]] Value userCredentials() const; // "login", "pass_hash" and "dbid", or none without an active profile.
    [[nodiscard]] static Ref<LocalStore> getLSO(std::string_view name); // Opens a store of the legacy game.
    Ref<LocalStore> readLSO(std::string_view name) const;               // Also lists its entries in the web log.
    // Replaces a store's entries, except for its "returnQuest".
    static void refillLSO(LocalStore& store, ValueMap entries);
    static void traceMoxResponse(const MoxResponse& response, std::string_view label = "");

private:
    void requestSecureHost();
    void onGetSecureHost(const MoxResponse& response);
    void onNetworkMonitorStatus(bool available);
    bool isTrusted(const std::string& prefix) const;
    std::string setSecureHost(const std::string& host); // Returns the gateway's address.

    Ref<CommunicationData> configuration_;
    Ref<GatewayManager> gateway_;
    std::string secureHost_;
    bool limping_ = false; // The secure host is still to be asked for, because there was no network.
};

} // namespace game

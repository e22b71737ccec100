#pragma once
#include "game/proxy/IslandProgress.h"
#include "game/proxy/QueryQueue.h"

namespace gov::expapi {
struct Agent;
}

namespace game {

class ProfileData;

// The data store that talks to an identity service and a learning record store on one host: over HTTP, or through the
// hosting page if there is one. The record store keeps the active player's statements, three profile documents (look,
// settings, location) and one state for each island.
class ServerProxy : public IDataStore {
public:
    static constexpr std::string_view AUTHENTICATION_ENDPOINT = "/tor-plaza/api/v1/public/series",
                                      LOGIN_ENDPOINT = "/tor-plaza/api/v1/public/login",
                                      ME_ENDPOINT = "/tor-plaza/api/v1/me", LOGOUT_ENDPOINT = "/idm/logout",
                                      STATEMENTS_ENDPOINT = "/lrs/xAPI/statements",
                                      AGENTS_PROFILE_ENDPOINT = "/lrs/xAPI/agents/profile",
                                      ACTIVITY_STATE_ENDPOINT = "/lrs/xAPI/activities/state";

    std::string host, scheme = "http";
    // These ignore "80" and "443", which an address does not name.
    void setIdmPort(const std::string& port);
    void setLrsPort(const std::string& port);
    void setFileHost(const std::string& fileHost) { fileHost_ = fileHost; }
    [[nodiscard]] std::string URLForEndpoint(std::string_view endpoint) const; // Empty for an unknown one.

    void construct() override;
    int store(const DataStoreRequest& request, ResponseCallback callback = {}) override;
    int retrieve(const DataStoreRequest& request, ResponseCallback callback = {}) override;
    std::string fileHost() const override { return fileHost_; }

    // This store has no gateway.
    std::string gameHost() const override { return ""; }
    std::string secureHost() const override { return ""; }
    std::string adHost() const override { return ""; }
    Ref<CommunicationData> commData() const override;
    void init(const Ref<CommunicationData>&) override {}
    void cancelGatewayRequest(int) override {}
    void useDefaultSecureURL() override {}

private:
    struct Document;
    static const Document LOOK, PREFERENCES, LOCATION;
    struct Saved {
        IslandProgress device, server; // What each of them had when the server last took the device's progress.
    };

    void check(const DataStoreRequest& request, DataStoreRequest::Type expected) const;
    // Calls the page's function if there is a page, and otherwise sends the request.
    void chooseEndpoint(std::string_view function, const Value::List& arguments, HttpRequest request,
                        ResponseCallback callback, Callback<HttpRequest&> prepare = {});

    void logIn(const std::string& userName, const std::string& password, ResponseCallback callback);
    void seriesAnswered(const MoxResponse& response, const std::string& body, ResponseCallback& callback);
    void loginAnswered(const MoxResponse& response, ResponseCallback& callback);

    Ref<gov::expapi::Agent> agent() const;
    HttpRequest recordRequest(std::string method, std::string address, std::string body = "") const;
    std::string documentAddress(const Document& document) const;
    std::string stateAddress(const std::string& activityID, const std::string& stateID) const;
    void storeStatement(const ValueMap& data, ResponseCallback callback);
    void storeLook(const std::string& look, ResponseCallback callback);
    void lookStored(const MoxResponse& response, const Ref<ProfileData>& player, ResponseCallback& callback);
    void storeDocument(const Document& document, const std::string& body, ResponseCallback callback);
    void retrieveDocument(const Document& document, ResponseCallback callback);
    HttpRequest stateRequest(std::string method, const std::string& island, const std::string& body) const;
    void storeActivityState(ValueMap data, ResponseCallback callback);
    void storeIsland(const std::string& island, const std::string& body, ResponseCallback callback); // "" deletes.
    void storeProgress(const std::string& island, ResponseCallback callback);
    void saveOver(const MoxResponse& stored, ProfileData& player, const std::string& island, ResponseCallback callback);
    IslandProgress withServer(const MoxResponse& stored, const ProfileData& player, const std::string& island) const;
    void retrieveProgress(const std::string& island, ResponseCallback callback);
    void retrieveState(const std::string& activityID, const std::string& stateID, ResponseCallback callback);

    std::string idmPort_, lrsPort_, fileHost_;
    Ref<QueryQueue> queue_;
    Map<Map<Saved>> saved_; // By login and island.
};

} // namespace game

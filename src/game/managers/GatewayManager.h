#pragma once
#include "game/proxy/IDataStore.h"
#include "game/proxy/MoxGateway.h"

#include <map>

namespace game {

class Connection;
class ProfileData;

// The way to the game's site: remote calls to its gateway, and POST requests to its scripts. Each request gets one
// response. A refusal, such as while offline, is delivered before the call returns.
class GatewayManager : public Object {
public:
    enum LoginStatus : uint32_t { OFFLINE_STATUS = 1, GUEST_STATUS = 2, LOGGED_IN_STATUS = 3 };
    using Handler = IDataStore::ResponseCallback;

    explicit GatewayManager(ShellApi* shellApi, const std::string& gatewayURL = "");

    bool connected = true; // Whether the site is taken to be reachable.
    [[nodiscard]] LoginStatus loginStatus() const;
    [[nodiscard]] Value credentials() const; // A map, or none without an active profile.
    [[nodiscard]] static Value credentialsOf(const ProfileData* player);
    [[nodiscard]] const std::string& gatewayURL() const { return gateway_->connection->gatewayURL; }
    void setGatewayURL(const std::string& address) { gateway_->connection->gatewayURL = address; }

    // Sends one of MoxGateway's operations. Returns the call's id, or 0 if it was refused.
    int requestService(const std::string& method, const Value& argument, Handler handler);
    void cancelService(unsigned id) { pending_.erase(id); } // Its response will be dropped.

    // These post a form; the response's data are the variables of the form that comes back.
    void makeConnection(const std::string& address, const ValueMap& variables = {}, Handler handler = {});
    void makeAuthorizedConnection(const std::string& address, ValueMap variables, Handler handler = {});
    void sendJPG(const std::string& address, std::string_view image, const ValueMap& fields, Handler handler = {});

private:
    struct MoxRequest {
        std::string method;
        Value payload;
        Handler handler;
    };

    void onGatewayResponse(unsigned id, const MoxResponse& response);
    void onTransferFailed(const std::string& reason);
    Ref<Connection> connectionFor(Handler handler);

    Weak<ShellApi> shellApi_;
    Ref<MoxGateway> gateway_ = make<MoxGateway>();
    std::map<unsigned, MoxRequest> pending_; // By call id.
};

} // namespace game

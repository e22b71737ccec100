#pragma once
#include "game/proxy/GatewayCommands.h"
#include "game/proxy/MoxResponse.h"
#include "platform/net/RemotingConnection.h"

namespace game {

// The calls that the game site's remoting gateway offers, by the name of the operation.
//
//     gateway->call(MoxGateway::GET_FEATURE_STATUS_COMMAND, "smartfox", credentials);
class MoxGateway : public Object, public GatewayCommands {
public:
    struct Call {
        unsigned id = 0;
        std::string fault = {}; // Why the call was not sent; empty if it was.
    };

    MoxGateway();

    // Sends an operation. The credentials are a map, or none if nobody plays. Throws if the operation is unknown.
    Call call(std::string_view operation, const Value& argument, const Value& credentials);
    Signal<unsigned, const MoxResponse&> responsePending; // Carries the call's id and its response.

    [[nodiscard]] static bool methodRequiresCredentials(std::string_view method);
    [[nodiscard]] static bool authDataIsUsable(const ValueMap& credentials);
    [[nodiscard]] const ValueMap& authData() const { return authData_; }
    void setAuthData(const ValueMap& credentials); // Keeps the three credentials, and nothing else.

    const Ref<RemotingConnection> connection = make<RemotingConnection>();

private:
    void onResult(unsigned id, const Value& result);
    void onFault(unsigned id, const Value& fault);

    ValueMap authData_;
};

} // namespace game

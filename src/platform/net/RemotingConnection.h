#pragma once
// Remote calls as AMF messages over HTTP POST. Every call that is sent gets either one result or one fault.
//
//     connection->resulted.add(this, &Gateway::answered);
//     const unsigned id = connection->send({.target = "OpenService/getWebPrefix"});

#include "platform/data/Value.h"
#include "platform/net/http.h"

namespace platform {

struct RemoteCall {
    std::string target; // "Service/method"
    Value::List arguments = {};
    bool carriesSecrets = false; // See HttpRequest.
};

class RemotingConnection : public Object {
public:
    std::string gatewayURL;

    // Both carry the call's id. A fault is a map; one that stands for a failed transfer has a "description".
    Signal<unsigned, const Value&> resulted, faulted;
    Signal<const std::string&> transferFailed; // Precedes such a fault.

    unsigned send(const RemoteCall& call); // Returns the call's id: the number of calls before it.

private:
    void completed(unsigned id, const Weak<HttpExchange>& exchange);
    void fail(const std::string& reason, unsigned id);

    unsigned callCount_ = 0;
};

} // namespace platform

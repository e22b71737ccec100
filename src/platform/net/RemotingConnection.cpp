/*
 * Posts each call as an AMF packet in its own HTTP exchange and matches the reply by the call's
 * number. Unanswered, failed and refused calls all end in fail(), which gives them the same
 * signals.
 */
#include "platform/net/RemotingConnection.h"

#include "platform/net/amf.h"

namespace platform {

unsigned RemotingConnection::send(const RemoteCall& call) {
    const unsigned id = callCount_++;
    const auto exchange = make<HttpExchange>(
        HttpRequest{.address = gatewayURL,
                    .method = "POST",
                    .headers = {{"Content-Type", "application/x-amf"}},
                    .body = amf::writePacket({{call.target, '/' + std::to_string(id), call.arguments}}),
                    .followsRedirects = false,
                    .carriesSecrets = call.carriesSecrets});
    // The weak reference keeps the exchange's own signal from holding the exchange alive.
    exchange->complete.add(this, &RemotingConnection::completed, id, Weak<HttpExchange>(exchange));
    exchange->failed.add(
        this, [this](int, const std::string& reason, unsigned call) { fail(reason, call); }, id);
    exchange->refused.add(this, &RemotingConnection::fail, id);
    exchange->start();
    return id;
}

void RemotingConnection::completed(unsigned id, const Weak<HttpExchange>& exchange) {
    const std::string reply = '/' + std::to_string(id);
    // An unreadable packet counts as an empty one and so reaches fail(). Call 3 is answered by
    // "/3/onResult" or "/3/onStatus"; returning at the first match gives it a single outcome.
    for (const amf::Message& message : amf::readPacket(exchange->text()).value_or(std::vector<amf::Message>())) {
        if (message.target == reply + "/onResult") return resulted.dispatch(id, message.body);
        if (message.target == reply + "/onStatus") return faulted.dispatch(id, message.body);
    }
    fail("The gateway's response does not answer the call", id);
}

void RemotingConnection::fail(const std::string& reason, unsigned id) {
    transferFailed.dispatch(reason);
    faulted.dispatch(id, ValueMap{{"description", reason}});
}

} // namespace platform

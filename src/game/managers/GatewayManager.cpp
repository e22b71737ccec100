/*
 * Sends requests in two ways: method calls through one shared gateway, matched to their handlers
 * by id, and POST requests to scripts, each with its own connection. Either way the handler gets
 * the outcome as a MoxResponse. Local refusals, such as being offline, take the same form and are
 * delivered before the call returns. Credentials are read from the current profile for each
 * request that needs them.
 */
#include "game/managers/GatewayManager.h"

#include "engine/ShellApi.h"
#include "engine/device/NetworkMonitor.h"
#include "game/data/profile/ProfileData.h"
#include "game/proxy/Connection.h"
#include "game/proxy/UploadPostHelper.h"
#include "platform/base/trace.h"
#include "platform/data/form.h"
#include "platform/data/json.h"
#include "platform/net/readable.h"

#include <cmath>

namespace game {

namespace {

MoxResponse gatewayProblem(const std::string& error) {
    return MoxResponse(GatewayConstants::AMFPHP_PROBLEM, {}, error);
}

void deliver(const GatewayManager::Handler& handler, const MoxResponse& response) {
    if (handler) handler(response);
    else trace("GatewayManager [Info] - no callback found for {}", response.toString());
}

// Turns the outcome of a POST request into a response.
struct PostReceiver : Object {
    GatewayManager::Handler handler;

    void onConnectionData(std::string_view body) {
        // An empty body and one that is no form both count as success without data, so a handler
        // must check for data before using it.
        const std::optional<ValueMap> data = body.empty() ? std::nullopt : readForm(body);
        if (!body.empty() && !data) trace("GatewayManager :: Connection Error : the response is no form");
        deliver(handler, MoxResponse(GatewayConstants::AMFPHP_SUCCESS, data));
    }
    void onPOSTError(const std::string& reason) {
        trace("GatewayManager::onPOSTError() {}", reason);
        deliver(handler, gatewayProblem(reason));
    }
};

} // namespace

GatewayManager::GatewayManager(ShellApi* shellApi, const std::string& gatewayURL) : shellApi_(shellApi) {
    setGatewayURL(gatewayURL);
    gateway_->responsePending.add(this, &GatewayManager::onGatewayResponse);
    gateway_->connection->transferFailed.add(this, &GatewayManager::onTransferFailed);
    // Without a monitor, nothing here updates connected and it keeps its value.
    if (shellApi->networkMonitor)
        shellApi->networkMonitor->statusUpdate.add(this, [this](bool available) { connected = available; });
}

Value GatewayManager::credentials() const { return credentialsOf(shellApi_->currentProfile()); }

Value GatewayManager::credentialsOf(const ProfileData* player) {
    if (!player) return {};
    return ValueMap{{"login", player->login}, {"pass_hash", player->pass_hash}, {"dbid", player->dbid}};
}

GatewayManager::LoginStatus GatewayManager::loginStatus() const {
    if (!connected) return OFFLINE_STATUS;
    const Ref<ProfileData> player = shellApi_->currentProfile();
    // NaN compares unequal to 0, so without its own test a profile with a NaN id would count as
    // logged in.
    return player && player->dbid != 0 && !std::isnan(player->dbid) ? LOGGED_IN_STATUS : GUEST_STATUS;
}

// --- Remote calls

int GatewayManager::requestService(const std::string& method, const Value& argument, Handler handler) {
    const MoxGateway::Call call =
        connected ? gateway_->call(method, argument, credentials()) : MoxGateway::Call{.fault = "gateway offline"};
    // The request is recorded after the call returns, so this relies on the response arriving
    // later. A faulty call leaves nothing pending.
    if (call.fault.empty()) pending_[call.id] = {method, argument, std::move(handler)};
    else if (handler) handler(gatewayProblem(call.fault));
    else trace("GatewayManager::requestService(): no resultHandler for {} {}", method, call.fault);
    return static_cast<int>(call.id);
}

void GatewayManager::onGatewayResponse(unsigned id, const MoxResponse& response) {
    // Taking the entry out first lets the handler send new requests while it runs, and a second
    // response with the same id is merely logged.
    if (const auto request = pending_.extract(id)) deliver(request.mapped().handler, response);
    else trace("GatewayManager received a gateway response it wasn't expecting {} {}", id, response.toString());
}

// Only logs: the requests stay pending and their handlers aren't called here.
void GatewayManager::onTransferFailed(const std::string& reason) {
    trace("GatewayManager::onServiceNetStatus() call to: {} failed: {}", gatewayURL(), reason);
    trace("Here are the pending request IDs:");
    for (const auto& [id, request] : pending_)
        trace("{} [MoxRequest method={}, payload={}", id, request.method, withoutSecrets(toJson(request.payload)));
}

// --- Scripts

Ref<Connection> GatewayManager::connectionFor(Handler handler) {
    using Receiver = Ref<PostReceiver>;
    // Both signals carry a reference to the same receiver, so whichever outcome occurs finds the
    // handler.
    const auto receiver = make<PostReceiver>();
    receiver->handler = std::move(handler);
    auto connection = make<Connection>();
    connection->loaded.add(
        this, [](std::string_view body, Receiver& to) { to->onConnectionData(body); }, receiver);
    connection->error.add(
        this, [](const std::string& reason, Receiver& to) { to->onPOSTError(reason); }, receiver);
    return connection;
}

void GatewayManager::makeConnection(const std::string& address, const ValueMap& variables, Handler handler) {
    if (connected) return connectionFor(std::move(handler))->connect(address, variables);
    const std::string form = variables.empty() ? "null" : withoutSecrets(toForm(variables));
    deliver(handler, gatewayProblem("Offline, can't send " + form + " to " + address));
}

void GatewayManager::makeAuthorizedConnection(const std::string& address, ValueMap variables, Handler handler) {
    // Being offline also ends here, reported as an unvalidated user rather than as a gateway
    // problem. The variables handed back have not been given the credentials.
    if (loginStatus() != LOGGED_IN_STATUS) {
        const std::string error = "Not logged in, can't send " + withoutSecrets(toForm(variables)) + " to " + address;
        return deliver(handler,
                       MoxResponse(GatewayConstants::AMFPHP_UNVALIDATED_USER, ValueMap{{"vars", variables}}, error));
    }
    // The comparison is case-sensitive, so an address that starts with HTTPS in capitals is
    // refused too.
    if (!address.starts_with("https")) {
        const std::string error = "GatewayManager::makeAuthorizedConnection() ERROR! BIG ERROR! " + address +
                                  " is not using a secure protocol!";
        trace("{}", error);
        return deliver(handler, gatewayProblem(error));
    }
    // The credentials are merged after both checks, so a refused request never contains them. They
    // replace variables of the same name: a login passed by the caller gives way to the profile's.
    const Value secrets = credentials();
    for (const auto& [name, value] : secrets.map()) variables[name] = value;
    makeConnection(address, variables, std::move(handler));
}

void GatewayManager::sendJPG(const std::string& address, std::string_view image, const ValueMap& fields,
                             Handler handler) {
    if (!connected) return deliver(handler, gatewayProblem("Offline, can't send image data to " + address));
    // This method adds no credentials itself, but the fields may carry them. A pass_hash turns off
    // redirects, which could send the form on to another address, and marks the request as
    // carrying secrets.
    const bool secret = fields.has("pass_hash");
    // The boundary in the header must match the one between the parts of the body, so both are
    // taken from UploadPostHelper.
    connectionFor(std::move(handler))
        ->loadRequest({.address = address,
                       .method = "POST",
                       .headers = {{"Content-Type", "multipart/form-data; boundary=" + UploadPostHelper::getBoundary()},
                                   {"Cache-Control", "no-cache"}},
                       .body = UploadPostHelper::getPostData("landImage.jpg", image, fields),
                       .followsRedirects = !secret,
                       .carriesSecrets = secret});
}

} // namespace game

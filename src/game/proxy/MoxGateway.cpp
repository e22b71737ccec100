/*
 * Turns a named operation into a remote call, and each answer into a MoxResponse. call() tries the
 * operations without credentials first, then the server status, then the table of player
 * operations. It returns either what the connection gave for the sent call or a fault text, in
 * which case nothing was sent. Answers arrive later through the connection's two signals and leave
 * through responsePending, under the id of their call.
 */
#include "game/proxy/MoxGateway.h"

#include "game/data/BrainTrackingData.h"
#include "platform/base/Error.h"
#include "platform/base/trace.h"
#include "platform/net/amf.h"

#include <algorithm>
#include <array>
#include <fmt/core.h>

namespace game {

namespace {

// authDataIsUsable() demands all of these, and setAuthData() stores no others.
constexpr std::array credentialNames = {"login", "pass_hash", "dbid"};

struct PlayerOperation {
    enum Kind { Fetch, FetchWithoutArgument, Save };
    // Selects the "save" or "fetch" command, and whether the caller's argument is passed on.
    Kind kind;
    std::string_view name;
    // Defaults to `name`, and so must be declared after it, since members are initialised in order
    // of declaration.
    std::string_view remoteName = name;
};
using enum PlayerOperation::Kind;
// A player operation needs a row here: call() throws for a name that is found neither here nor
// among the operations handled before the lookup. The third column is given only where the server
// knows the method by another name.
constexpr PlayerOperation playerOperations[] = {
    {Fetch, MoxGateway::GET_PLAYER_FIELDS, "getFields"},
    {Fetch, MoxGateway::GET_ISLAND_INFO},
    {Fetch, MoxGateway::GET_USER_INFO},
    {Fetch, MoxGateway::GET_PENDING_REALM_SCENES},
    {Fetch, MoxGateway::GET_REALMS},
    {Fetch, MoxGateway::GET_REALM},
    {Fetch, MoxGateway::GET_REALM_SCENE},
    {Fetch, MoxGateway::GET_REALM_SCENE_MAP},
    {Fetch, MoxGateway::GET_REALM_LAST_SCENE_BY_REALM_ID},
    {Fetch, MoxGateway::GET_ITEM_COUNT},
    {Fetch, MoxGateway::GET_USER_LAND_ITEMS_BY_TYPE},
    {Fetch, MoxGateway::GET_PUBLIC_REALMS},
    {Fetch, MoxGateway::GET_PENDING_REALMS},
    {FetchWithoutArgument, MoxGateway::GET_LAST_SCENE, "getScene"},
    {FetchWithoutArgument, MoxGateway::GET_REALMS_LAST_SCENE},
    {FetchWithoutArgument, MoxGateway::GET_USER_LAND_ITEMS},
    {FetchWithoutArgument, MoxGateway::GET_USER_STATS},
    {Save, MoxGateway::SET_PLAYER_FIELDS, "setFields"},
    {Save, MoxGateway::LOG_SCENE_VISIT, "visitedScene"},
    {Save, MoxGateway::COMPLETE_EVENT, "completedEvents"},
    {Save, "deleteEvent", MoxGateway::DELETE_EVENTS},
    {Save, "getItem", MoxGateway::ADD_ITEM_TO_INVENTORY},
    {Save, "removeItem", MoxGateway::REMOVE_ITEM_FROM_INVENTORY},
    {Save, MoxGateway::RESET_ISLAND},
    {Save, MoxGateway::STARTED_ISLANDS},
    {Save, MoxGateway::COMPLETED_ISLANDS},
    {Save, MoxGateway::CREATE_REALM},
    {Save, MoxGateway::SAVE_REALM},
    {Save, MoxGateway::SAVE_REALM_SCENE},
    {Save, MoxGateway::DELETE_REALM},
    {Save, MoxGateway::SAVE_ITEM_COUNT},
    {Save, MoxGateway::INCREMENT_ITEM_COUNT},
    {Save, MoxGateway::SAVE_USER_LAND_ITEM},
    {Save, MoxGateway::SAVE_USER_STATS},
    {Save, MoxGateway::VISIT_REALM},
    {Save, MoxGateway::VISIT_REALM_SCENE},
    {Save, MoxGateway::SAVE_REALM_LOCATION},
    {Save, MoxGateway::SET_REALM_SHARE_STATUS},
    {Save, MoxGateway::SET_SCENE_SHARE_STATUS},
    {Save, MoxGateway::SET_REALM_APPROVAL_STATUS},
    {Save, MoxGateway::SET_SCENE_APPROVAL_STATUS},
    {Save, MoxGateway::RATE_REALM},
    {Save, MoxGateway::RATE_SCENE},
};

std::string remoteTarget(std::string_view service, std::string_view method) {
    return fmt::format("{}/{}", service, method);
}

RemoteCall openCall(std::string_view method, Value::List arguments = {}) {
    return {remoteTarget(MoxGateway::OPEN_SERVICE_NAME, method), std::move(arguments)};
}

// The last member is true only if the fields include a login, just as call() sets it for calls
// that pass credentials.
RemoteCall trackingCall(const ValueMap& fields) {
    return {remoteTarget(MoxGateway::BRAIN_SERVICE_NAME, MoxGateway::TRACK_COMMAND),
            {Value(BrainTrackingData::instanceFromInitializer(fields).fields())},
            fields.has("login")};
}

// Returns the call of an operation that needs no credentials.
std::optional<RemoteCall> anonymousCall(std::string_view operation, const Value& argument) {
    // The order of these tests does not matter, as the names are distinct. An operation that
    // matches none yields an empty optional, and call() goes on to the others.
    if (operation == MoxGateway::GET_WEB_PREFIX) return openCall(operation);
    if (operation == MoxGateway::GET_ACTIVE_CAMPAIGNS)
        return openCall(operation, {Value(ValueMap{{"types", argument}})});
    if (operation == MoxGateway::GET_FEATURE_STATUS_COMMAND)
        return openCall(operation, {Value(make<amf::AssociativeArray>(ValueMap{{"feature", argument}}))});
    if (operation == MoxGateway::GET_CAMPAIGNS) {
        ValueMap context;
        // Copies just these five entries, so anything else in the argument is not sent.
        for (const char* name : {"age", "gender", "island", "types", "exclude"}) context[name] = argument[name];
        return openCall(operation, {Value(make<amf::AssociativeArray>(context))});
    }
    if (operation == "trackSceneLoaded") return trackingCall({{"event", "SceneLoaded"}, {"choice", argument}});
    if (operation == "trackEventCompleted") return trackingCall({{"event", "CompleteEvent"}, {"choice", argument}});
    if (operation == "trackItemAdded") return trackingCall({{"event", "GotItem"}, {"choice", argument}});
    // Here the caller supplies all the fields, so this is the one tracking operation that can
    // carry a login.
    if (operation == "trackBrainEvent") return trackingCall(argument.map());
    return {};
}

} // namespace

MoxGateway::MoxGateway() {
    // Connected once for all calls; the id tells the answers apart.
    connection->resulted.add(this, &MoxGateway::onResult);
    connection->faulted.add(this, &MoxGateway::onFault);
}

MoxGateway::Call MoxGateway::call(std::string_view operation, const Value& argument, const Value& credentials) {
    // Comes before any look at the credentials, so these operations work for a player who is not
    // logged in.
    if (const auto call = anonymousCall(operation, argument)) return {connection->send(*call)};
    if (operation == "getServerStatus") {
        if (credentials.none()) return {.fault = "Didn't send status, no usable credentials found."};
        return {connection->send({remoteTarget(OPEN_SERVICE_NAME, STATUS_COMMAND), {credentials}, true})};
    }
    const auto found = std::ranges::find(playerOperations, operation, &PlayerOperation::name);
    // An unknown name throws, whereas missing credentials are reported in the returned fault,
    // which the caller has to check.
    if (found == std::end(playerOperations)) throw Error(fmt::format("The gateway has no operation {}", operation));
    const std::string target = remoteTarget(PLAYER_SERVICE_NAME, found->kind == Save ? SAVE_COMMAND : FETCH_COMMAND);
    // Tests only that credentials were given at all; authDataIsUsable() is the test of their
    // contents.
    if (credentials.none())
        return {.fault =
                    fmt::format("Didn't send to '{}/{}', no usable credentials found.", target, found->remoteName)};
    // The list always has three entries. "getLastScene" goes to "PlayerService/fetch" with
    // "getScene", the credentials and an empty value, whatever argument the caller gave.
    return {connection->send(
        {target, {found->remoteName, credentials, found->kind == FetchWithoutArgument ? Value() : argument}, true})};
}

void MoxGateway::onResult(unsigned id, const Value& result) {
    // Starts as a success, to which the fields of the result are then applied. An empty result has
    // no fields to apply and becomes a problem instead.
    MoxResponse response(GatewayConstants::AMFPHP_SUCCESS);
    if (result.none()) response = MoxResponse(GatewayConstants::AMFPHP_PROBLEM, {}, "Unexpected null AMFPHP result");
    else response.updateFromObject(result.map());
    responsePending.dispatch(id, response);
}

void MoxGateway::onFault(unsigned id, const Value& fault) {
    Value error =
        fault.none() ? "It's a strange thing: this error event has no fault property" : "Unknown AMFPHP error";
    // The loop does not stop at a match, so the last one present wins: "description" before
    // "faultString" before "faultDetail". If none is present, the general text above stays.
    for (const char* name : {"faultDetail", "faultString", "description"})
        if (!fault[name].none()) error = fault[name];
    responsePending.dispatch(id, MoxResponse(GatewayConstants::AMFPHP_PROBLEM, {}, error));
}

bool MoxGateway::methodRequiresCredentials(std::string_view method) {
    // These are matched in full, while tracking operations are matched by prefix. Any other name,
    // even an unknown one, counts as requiring credentials. call() does not consult this method,
    // so a new open operation also has to be handled there.
    constexpr std::array<std::string_view, 5> open = {GET_CAMPAIGNS, GET_ACTIVE_CAMPAIGNS, GET_WEB_PREFIX,
                                                      "getServerStatus", GET_PENDING_REALMS};
    const bool required =
        !method.starts_with(TRACK_COMMAND) && std::find(open.begin(), open.end(), method) == open.end();
    trace("MoxGateway :: {} requires credentials: {}", method, required);
    return required;
}

bool MoxGateway::authDataIsUsable(const ValueMap& credentials) {
    // One missing or empty entry is enough to make the whole set unusable.
    return std::ranges::all_of(credentialNames, [&](const char* name) {
        return !credentials[name].none() && !credentials[name].text().empty();
    });
}

void MoxGateway::setAuthData(const ValueMap& credentials) {
    // Writes all three entries each time, so nothing of an earlier player's credentials remains. A
    // missing one becomes an empty string, which authDataIsUsable() rejects as well.
    for (const char* name : credentialNames) authData_[name] = credentials[name].none() ? "" : credentials[name];
}

} // namespace game

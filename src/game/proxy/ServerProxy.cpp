/*
 * Stores and retrieves a player's data at an identity service and a learning record store. store()
 * and retrieve() pick a helper by the request's descriptor; the helper builds both a page call and
 * an HTTP request, and chooseEndpoint() uses the page if there is one and the queue's exchange if
 * not. Logins, looks and island progress take several requests, each queued from the callback of
 * the one before. Progress is read, merged with the device's and written back, and saved_ and the
 * profile's onServer remember the last confirmed save for the next merge.
 */
#include "game/proxy/ServerProxy.h"

#include "engine/ShellApi.h"
#include "engine/group/Group.h"
#include "engine/util/Assert.h"
#include "game/data/CommunicationData.h"
#include "game/data/ProxyUtils.h"
#include "game/data/profile/ProfileData.h"
#include "game/proxy/Deployment.h"
#include "game/proxy/IslandProgress.h"
#include "gov/ardwyn/expapi/recordModel.h"
#include "gov/ardwyn/expapi/statementVerbs.h"
#include "platform/base/trace.h"
#include "platform/data/ascii.h"
#include "platform/data/digest.h"
#include "platform/data/form.h"
#include "platform/data/json.h"
#include "platform/net/PageBridge.h"

namespace game {

// Describes one document in the agent's profile: its id at the record store, and the page's
// functions that write and read it.
struct ServerProxy::Document {
    std::string profileId, storeFunction, retrieveFunction;
};
const ServerProxy::Document ServerProxy::LOOK{"playerLook", "updateLook", "retrieveLook"},
    ServerProxy::PREFERENCES{"settingsPanel", "storePrefs", "retrievePrefs"},
    ServerProxy::LOCATION{"playerInfo", "storePlayerInfo", "retrievePlayerInfo"};

namespace {

// Serves both as the state's id at the record store and as the member that holds an island's
// progress in the body built by storeActivityState().
constexpr char islandStateID[] = "islandData";

std::string islandIRI(const std::string& island) { return Deployment::current().activityBase + island; }

// Escapes a value of a query string, but keeps the ":" and "/" of an IRI readable.
std::string queryValue(std::string_view text) {
    std::string escaped;
    for (const char& c : text) escaped += c == ':' || c == '/' ? std::string(1, c) : percentEncoded({&c, 1});
    return escaped;
}

// The identity service answers the steps of a login with a success or a redirect.
bool loginMayContinue(const MoxResponse& response) { return response.succeeded() || response.status == 302; }

} // namespace

// --- Transport

void ServerProxy::construct() { queue_ = make<QueryQueue>(shellApi); }

Ref<CommunicationData> ServerProxy::commData() const { return nullptr; }

void ServerProxy::setIdmPort(const std::string& port) {
    // A default port of HTTP or HTTPS leaves the member as it was, so it is never written into an
    // address.
    if (port != "80" && port != "443") idmPort_ = port;
}

void ServerProxy::setLrsPort(const std::string& port) {
    if (port != "80" && port != "443") lrsPort_ = port;
}

std::string ServerProxy::URLForEndpoint(std::string_view endpoint) const {
    const bool identity = endpoint == AUTHENTICATION_ENDPOINT || endpoint == LOGIN_ENDPOINT || endpoint == ME_ENDPOINT;
    const bool records =
        endpoint == STATEMENTS_ENDPOINT || endpoint == AGENTS_PROFILE_ENDPOINT || endpoint == ACTIVITY_STATE_ENDPOINT;
    if (!identity && !records) return "";
    const std::string& port = identity ? idmPort_ : lrsPort_;
    return scheme + "://" + host + (port.empty() ? "" : ':' + port) + std::string(endpoint);
}

void ServerProxy::chooseEndpoint(std::string_view function, const Value::List& arguments, HttpRequest request,
                                 ResponseCallback callback, Callback<HttpRequest&> prepare) {
    // A page call has no HTTP status. It starts with one that the queue counts as success, and
    // receiveUserData() changes it if the page's result has an error.
    constexpr int accepted = 202;
    PageBridge& page = PageBridge::current();
    // The query is queued before the page is called, so that even an immediate answer finds it,
    // and a full queue means no call at all. The page gets no use of prepare, so whatever that
    // would add must be among the arguments already.
    if (!page.available()) queue_->queueQuery({std::move(request), std::move(callback), 0, std::move(prepare)});
    else if (queue_->queueQuery({{}, std::move(callback), accepted})) page.call(function, arguments);
}

// --- The requests that are served

void ServerProxy::check(const DataStoreRequest& request, DataStoreRequest::Type expected) const {
    // A host is required, but a wrong request type is only logged and the request is served all
    // the same.
    Assert::that(!host.empty(), "ServerProxy: No LRS host has been set");
    if (request.requestType != expected)
        trace("This is not good. Request type is {} but it should be {}", static_cast<int>(request.requestType),
              static_cast<int>(expected));
}

// The return value is NO_REQUEST in every case, so the outcome is known only through the callback.
int ServerProxy::store(const DataStoreRequest& request, ResponseCallback callback) {
    using enum DataStoreRequest::Descriptor;
    check(request, DataStoreRequest::STORAGE_REQUEST_TYPE);
    const ValueMap& data = request.requestData;
    const Ref<ProfileData> player = shellApi->currentProfile();
    trace("ServerProxy::store() descriptor {}", static_cast<int>(request.dataDescriptor));
    switch (request.dataDescriptor) {
    case PLAYER_LOOK:
        // Sends the look that the profile holds now, whereas AVATAR_DATA sends the text that came
        // with the request.
        if (callback && player->look) storeLook(player->look->toJSONString(), std::move(callback));
        break;
    case AVATAR_DATA: storeLook(data["lookString"].text(), std::move(callback)); break;
    case USER_PREFERENCES: storeDocument(PREFERENCES, toJson(data), std::move(callback)); break;
    case PLAYER_INFO: storeDocument(LOCATION, data["playerInfo"].text(), std::move(callback)); break;
    case SCENE_VISIT:
        // A visit is turned into a player info request, which goes through store() a second time.
        if (const Group* scene = data["scene"].as<Group>())
            store(DataStoreRequest::playerInfoStorageRequest(*scene, data["playerX"].number(), data["playerY"].number(),
                                                             data["playerDirection"].text()),
                  std::move(callback));
        break;
    case ACTIVITY_STATE: storeActivityState(data, std::move(callback)); break;
    case XAPI_STATEMENT: storeStatement(data, std::move(callback)); break;
    // Changes to items, events and fields are not sent one by one. Each of them saves the whole
    // progress of its island.
    case USER_FIELDS:
    case GAIN_ITEM:
    case REMOVE_ITEM:
    case COMPLETE_EVENT:
    case DELETE_EVENT:
    case ISLAND_DATA:
        trace("ServerProxy::store() island data intended to be {}", toJson(data));
        if (!data["island"].none()) storeProgress(data["island"].text(), std::move(callback));
        else storeProgress(shellApi->islandLeft.empty() ? shellApi->island : shellApi->islandLeft, std::move(callback));
        break;
    case ISLAND_RESET:
        trace("ISLAND RESET {}", toJson(data));
        // An empty body makes storeIsland() delete the state.
        storeIsland(toLower(ProxyUtils::convertIslandToAS2Format(data["islandName"].text())), "", std::move(callback));
        break;
    default: trace("unknown data descriptor {}", static_cast<int>(request.dataDescriptor));
    }
    return NO_REQUEST;
}

int ServerProxy::retrieve(const DataStoreRequest& request, ResponseCallback callback) {
    using enum DataStoreRequest::Descriptor;
    check(request, DataStoreRequest::RETRIEVAL_REQUEST_TYPE);
    const ValueMap& data = request.requestData;
    switch (request.dataDescriptor) {
    case CREDENTIALS: logIn(data["username"].text(), data["password"].text(), std::move(callback)); break;
    case ME_DATA: chooseEndpoint("getMeData", {}, {.address = URLForEndpoint(ME_ENDPOINT)}, std::move(callback)); break;
    case AVATAR_DATA: retrieveDocument(LOOK, std::move(callback)); break;
    case USER_PREFERENCES: retrieveDocument(PREFERENCES, std::move(callback)); break;
    case PLAYER_INFO: retrieveDocument(LOCATION, std::move(callback)); break;
    case ACTIVITY_STATE: retrieveState(data["activityID"].text(), data["stateID"].text(), std::move(callback)); break;
    // Unlike ISLAND_DATA below, this reads the state without dropping the record of the last save.
    case USER_FIELDS: retrieveState(islandIRI(shellApi->island), islandStateID, std::move(callback)); break;
    case ISLAND_DATA:
        retrieveProgress(data["island"].none() ? shellApi->island : data["island"].text(), std::move(callback));
        break;
    default: trace("unknown data descriptor {}", static_cast<int>(request.dataDescriptor));
    }
    return NO_REQUEST;
}

// --- The identity service. A login opens a series, trades the password for a ticket, and the ticket for the account.

void ServerProxy::logIn(const std::string& userName, const std::string& password, ResponseCallback callback) {
    // The page logs in with a single call. Without it the login takes three requests:
    // seriesAnswered() sends the second and loginAnswered() the third.
    if (PageBridge::current().available())
        return chooseEndpoint("getMOD_CAS_G", {userName, password}, {}, std::move(callback));
    const std::string body =
        toJson(ValueMap{{"username", userName}, {"password", password}, {"service", URLForEndpoint(ME_ENDPOINT)}});
    // The body with the password is not sent yet; it waits in the callback for the second request.
    // Redirects are not followed here or there, because a 302 is itself a valid answer and may
    // carry the ticket in its body.
    queue_->queueQuery({HttpRequest{.address = URLForEndpoint(AUTHENTICATION_ENDPOINT), .followsRedirects = false},
                        {this, &ServerProxy::seriesAnswered, body, std::move(callback)}});
}

void ServerProxy::seriesAnswered(const MoxResponse& response, const std::string& body, ResponseCallback& callback) {
    // The answer that stops a login goes to the caller unchanged.
    if (!loginMayContinue(response)) return callback ? callback(response) : void();
    HttpRequest login{.address = URLForEndpoint(LOGIN_ENDPOINT),
                      .method = "POST",
                      .headers = {{"Content-Type", "application/json"}},
                      .body = body,
                      .followsRedirects = false,
                      .carriesSecrets = true};
    queue_->queueQuery({std::move(login), {this, &ServerProxy::loginAnswered, std::move(callback)}});
}

void ServerProxy::loginAnswered(const MoxResponse& response, ResponseCallback& callback) {
    if (!loginMayContinue(response) || !response.data().has("casTicket")) {
        trace("NO TICKET!");
        return callback ? callback(response) : void();
    }
    const std::string address =
        URLForEndpoint(ME_ENDPOINT) + "?ticket=" + queryValue(response.data()["casTicket"].text());
    // The caller's callback is attached directly, so it receives the account's data as the
    // response to the whole login.
    queue_->queueQuery({HttpRequest{.address = address, .carriesSecrets = true}, std::move(callback)});
}

// --- The learning record store

Ref<gov::expapi::Agent> ServerProxy::agent() const {
    const Ref<ProfileData> player = shellApi->currentProfile();
    const auto given = [](std::string_view text) {
        return text.empty() ? gov::expapi::OptionalText() : std::string(text);
    };
    // A guest is given no account name even if the profile has a login. Empty texts become absent
    // ones, so that they don't appear as a name.
    auto agent = gov::expapi::Agent::instanceWithAccount(given(player->isGuest ? "" : player->login),
                                                         Deployment::current().accountHomePage);
    agent->name = given(trimmed(player->avatarName()));
    return agent;
}

// Builds the request that all calls to the record store share. The Authorization header is added
// only if the deployment has a credential.
HttpRequest ServerProxy::recordRequest(std::string method, std::string address, std::string body) const {
    HttpHeaders headers = {{"X-Experience-API-Version", std::string(gov::expapi::ExpAPIBase::EXPAPI_VERSION)},
                           {"Content-Type", "application/json"}};
    if (const std::string& credential = Deployment::current().recordStoreCredential; !credential.empty())
        headers.push_back({"Authorization", "Basic " + base64(credential)});
    // This must be worked out before the method is moved into the request below.
    const bool reads = method == "GET"; // A redirect would turn a write into a read, whose success proves nothing.
    return {.address = std::move(address),
            .method = std::move(method),
            .headers = std::move(headers),
            .body = std::move(body),
            .followsRedirects = reads,
            .carriesSecrets = true};
}

void ServerProxy::storeStatement(const ValueMap& data, ResponseCallback callback) {
    namespace api = gov::expapi;
    const std::string verbID = data["verbID"].text();
    const Ref<api::Timestamp> time = data["timestamp"].as<api::Timestamp>();
    const auto statement = make<api::Statement>();
    statement->actor = agent();
    statement->verb = api::Verb::instanceWithIDAndDisplay(verbID, api::languageMapForVerbID(verbID));
    statement->object = api::Activity::instanceWithID(data["activityID"].text());
    // A statement without a timestamp gets one here, before it is queued, so that a wait in the
    // queue doesn't change it.
    statement->timestamp = (time ? time : api::Timestamp::instanceFromDate())->toString();
    statement->result = data["results"].as<api::Results>();
    // The text is made once, so the page and the record store would receive the same statement.
    const std::string json = statement->toJSONString();
    chooseEndpoint("storeStatement", {json}, recordRequest("POST", URLForEndpoint(STATEMENTS_ENDPOINT), json),
                   std::move(callback));
}

// The agent is part of the address, so the same profileId leads to a different document for each
// player. Its JSON is escaped completely, since its quotes and braces have no place in a query
// string.
std::string ServerProxy::documentAddress(const Document& document) const {
    return URLForEndpoint(AGENTS_PROFILE_ENDPOINT) + "?profileId=" + document.profileId +
           "&agent=" + percentEncoded(agent()->toJSONString());
}

// A look names the version that it replaces, so that another device's later look is noticed. The version is read when
// the request's turn comes, since it follows from the answer to the one before.
void ServerProxy::storeLook(const std::string& look, ResponseCallback callback) {
    // The profile is kept with the request, so the new version is noted on the one whose look was
    // saved, even if another becomes current meanwhile.
    const Ref<ProfileData> player = shellApi->currentProfile();
    const std::string version = player->lookVersionID;
    // If-Match asks the server to refuse the write unless it still holds this version. Suppose two
    // looks are queued at version "a" and the first save yields "b": the second then sends "b",
    // where "a" would make it conflict with the player's own save. Without a known version the
    // write is unconditional.
    const auto addVersion = [](HttpRequest& request, const Ref<ProfileData>& player) {
        if (!player->lookVersionID.empty()) request.headers.push_back({"If-Match", player->lookVersionID});
    };
    chooseEndpoint(LOOK.storeFunction, {agent()->toJSONString(), look, version.empty() ? Value() : version},
                   recordRequest("POST", documentAddress(LOOK), look),
                   {this, &ServerProxy::lookStored, player, std::move(callback)}, {this, addVersion, player});
}

void ServerProxy::lookStored(const MoxResponse& response, const Ref<ProfileData>& player, ResponseCallback& callback) {
    // Used after the extra read below. It takes the version from the document that was read, but
    // hands the caller the response to the save.
    const auto keepVersion = [](const MoxResponse& document, const Ref<ProfileData>& player,
                                const MoxResponse& response, const ResponseCallback& callback) {
        player->lookVersionID = document.data()["etag"].text();
        if (callback) callback(response);
    };
    const bool isPage = PageBridge::current().available();
    // The read goes to the front of the queue, so that a look already waiting there is sent with
    // the new version and not with the one just replaced.
    if (response.succeeded() && !response.data().has("etag") && !isPage) // A store need not name it unless it is asked.
        return queue_->queueNext(
            {recordRequest("GET", documentAddress(LOOK)), {this, keepVersion, player, response, std::move(callback)}});
    if (response.succeeded() && response.data().has("etag")) player->lookVersionID = response.data()["etag"].text();
    if (callback) callback(response);
}

// Takes no part in the version check that looks have: the page gets an empty third argument, and
// the request has no If-Match, so the last write wins.
void ServerProxy::storeDocument(const Document& document, const std::string& body, ResponseCallback callback) {
    chooseEndpoint(document.storeFunction, {agent()->toJSONString(), body, Value()},
                   recordRequest("POST", documentAddress(document), body), std::move(callback));
}

void ServerProxy::retrieveDocument(const Document& document, ResponseCallback callback) {
    chooseEndpoint(document.retrieveFunction, {agent()->toJSONString()},
                   recordRequest("GET", documentAddress(document)), std::move(callback));
}

// Activity, state id and agent together identify a state. The activity must be given as a full
// IRI.
std::string ServerProxy::stateAddress(const std::string& activityID, const std::string& stateID) const {
    return URLForEndpoint(ACTIVITY_STATE_ENDPOINT) + "?activityId=" + queryValue(activityID) +
           "&stateId=" + queryValue(stateID) + "&agent=" + percentEncoded(agent()->toJSONString());
}

void ServerProxy::storeActivityState(ValueMap data, ResponseCallback callback) {
    // The activityID is an island's name here, to which storeIsland() adds the base. In a
    // retrieval of ACTIVITY_STATE it is used as the IRI itself.
    const std::string island = data["activityID"].text(), stateID = data["stateID"].text();
    // Both ids go into the address, so they are taken out of the body. The map is a copy, and the
    // caller's stays whole.
    data.erase("activityID");
    data.erase("stateID");
    trace("ServerProxy::store() ACTIVITY_STATE {}", toJson(data));
    if (stateID != islandStateID) return;
    // The presence of the member is enough, whatever its value.
    if (data.has("delete")) return storeIsland(island, "", std::move(callback));
    // The progress comes from the profile and replaces any that the caller put under this name;
    // the caller's other members are kept.
    data[islandStateID] = shellApi->currentProfile()->getJSONForIsland(island);
    storeIsland(island, toJson(data), std::move(callback));
}

// A save replaces the server's lists, and another device may have added to them. So each save reads them first.
void ServerProxy::storeProgress(const std::string& island, ResponseCallback callback) {
    const auto arrived = [this](const MoxResponse& stored, const Ref<ProfileData>& player, const std::string& island,
                                ResponseCallback& callback) {
        // A 404 is a definite answer: the server has nothing for this island yet. After any other
        // failure its lists are unknown, and a write could erase what another device added.
        const bool known = stored.succeeded() || stored.status == GatewayConstants::HTTP_NOT_FOUND;
        // Requests name the current player as their agent. If somebody else has signed in since
        // the read was queued, saving now would put this player's progress into the other's
        // account.
        if (known && player == shellApi->currentProfile()) saveOver(stored, *player, island, std::move(callback));
        else if (callback) callback(stored); // The next save or sign-in sends it.
    };
    const Ref<ProfileData> player = shellApi->currentProfile();
    retrieveState(islandIRI(island), islandStateID, {this, arrived, player, island, std::move(callback)});
}

// Second half of storeProgress(), run in the callback of its read. It writes the merged progress,
// or nothing if the server has it already, and records the result once it is confirmed.
void ServerProxy::saveOver(const MoxResponse& stored, ProfileData& player, const std::string& island,
                           ResponseCallback callback) {
    const auto confirm = [this](const MoxResponse& response, Ref<ProfileData>& player, const std::string& island,
                                const Saved& saved, ResponseCallback& then) {
        // A failed save leaves the earlier record in place, so the next merge still starts from
        // the last state that the server confirmed.
        if (response.succeeded()) {
            // The digest is that of the device's progress, not of the merged one. If the server
            // was sent more than the device has, the digests differ at the next save, and
            // withServer() merges again. With the merged digest it would return the device's
            // progress alone and lose the additions.
            player->onServer[island] = saved.device.digest();
            saved_[player->login][island] = saved;
        }
        if (then) then(response);
    };
    // The progress is taken now, not when the save was requested, so it includes what the player
    // did during the read.
    const IslandProgress device = IslandProgress::of(player, island), both = withServer(stored, player, island);
    // If the merge added nothing, the profile's own JSON is sent; only a real merge needs a new
    // document.
    const std::string body = both == device ? player.getJSONForIsland(island) : toJson(both.document());
    ResponseCallback confirmed{this, confirm, Ref(&player), island, Saved{device, both}, std::move(callback)};
    // Page calls have to go through chooseEndpoint(), since queueNext() would queue a query
    // without calling the page.
    if (PageBridge::current().available()) storeIsland(island, body, std::move(confirmed));
    else if (stored.succeeded() && both == IslandProgress::from(stored.data())) confirmed(stored); // It has all.
    else queue_->queueNext({stateRequest("POST", island, body), std::move(confirmed)}); // Before anybody else saves.
}

// Returns what the server should hold once the player's progress is saved.
IslandProgress ServerProxy::withServer(const MoxResponse& stored, const ProfileData& player,
                                       const std::string& island) const {
    // Four cases follow. The device's progress is returned as it is if there is nothing to merge
    // with or nobody else has saved; otherwise it is combined with the server's, in one of two
    // ways.
    const IslandProgress device = IslandProgress::of(player, island);
    IslandProgress server = IslandProgress::from(stored.data());
    const Saved* const before = saved_[player.login].find(island);
    if (server == IslandProgress()) { // It has nothing, or its answer is damaged.
        // After a 404 the state is gone, so the lists of an earlier save must not bring it back.
        // If the read succeeded but gave nothing usable, the last confirmed save stands in for the
        // server's lists.
        if (!before || !stored.succeeded()) return device;
        server = before->server;
    } else if (server.digest() == player.onServer[island]) return device; // Nobody else has saved.
    // With an earlier save, the device's progress then and now are both known, so an item that the
    // player has since lost can be told from one that another device added. Without it there are
    // only the two present states to join.
    return before ? updated(server, before->device, device) : joined(device, server, true);
}

// Until the next confirmed save, withServer() finds no earlier one for this island. Changes are
// then not measured against progress that the device may no longer hold.
void ServerProxy::retrieveProgress(const std::string& island, ResponseCallback callback) {
    saved_[shellApi->currentProfile()->login].erase(island); // What arrives may replace the device's progress.
    retrieveState(islandIRI(island), islandStateID, std::move(callback));
}

// Used by storeIsland() and also directly by saveOver(), which puts its write at the front of the
// queue.
HttpRequest ServerProxy::stateRequest(std::string method, const std::string& island, const std::string& body) const {
    return recordRequest(std::move(method), stateAddress(islandIRI(island), islandStateID), body);
}

// Writes an island's state, or deletes it if the body is empty. It doesn't read or merge first, so
// it replaces whatever the server holds; storeProgress() is the way to keep another device's
// additions.
void ServerProxy::storeIsland(const std::string& island, const std::string& body, ResponseCallback callback) {
    const bool deletes = body.empty();
    Value::List arguments = {agent()->toJSONString(), islandIRI(island), islandStateID};
    // The page's delete function gets three arguments, its store function the body as a fourth.
    if (!deletes) arguments.emplace_back(body);
    chooseEndpoint(deletes ? "deleteActivityState" : "storeActivityState", arguments,
                   stateRequest(deletes ? "DELETE" : "POST", island, body), std::move(callback));
}

// Takes the activity as a full IRI, so callers that have an island's name pass it through
// islandIRI() first.
void ServerProxy::retrieveState(const std::string& activityID, const std::string& stateID, ResponseCallback callback) {
    chooseEndpoint("retrieveActivityState", {agent()->toJSONString(), activityID, stateID},
                   recordRequest("GET", stateAddress(activityID, stateID)), std::move(callback));
}

} // namespace game

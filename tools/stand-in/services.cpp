/*
 * Plays three web services on one HTTP server, with all their data in memory. Each of the three
 * functions for adding a service registers its handlers, and what handlers have to share is held
 * by shared pointers that they capture. Nothing is locked, so the server must handle one request
 * at a time. A login gives a ticket that is exchanged for a user's profile, the record store
 * checks a credential before it reads or writes, and the gateway answers each call in a packet
 * separately.
 */
#include "stand-in/services.h"

#include "platform/data/digest.h"
#include "platform/data/form.h"
#include "platform/data/json.h"
#include "platform/net/amf.h"

#include <algorithm>
#include <fmt/core.h>
#include <random>
#include <regex>
#include <set>

namespace standin {

using httplib::Request;
using httplib::Response;

std::string randomToken() {
    std::random_device random;
    // Each of the three 32-bit draws is padded to 8 digits, so a token has 24 hexadecimal digits.
    return fmt::format("{:08x}{:08x}{:08x}", random(), random(), random());
}

void respond(Response& response, int status, const Value& json) {
    response.status = status;
    response.set_content(toJson(json), "application/json");
}

// Callers return right after it, so that nothing else overwrites the refusal. The reason goes both
// to the client and to the output.
void refuse(Response& response, int status, const std::string& reason) {
    fmt::print("refused: {}\n", reason);
    respond(response, status, ValueMap{{"error", reason}});
}

// --- The identity service

void addIdentityService(httplib::Server& server, const Passwords& accounts) {
    // Login and profile handlers hold copies of the same pointer and so see the same tickets. The
    // accounts, in contrast, are copied into the login handler, so later changes to the caller's
    // map have no effect.
    const auto tickets = std::make_shared<std::map<std::string, std::string>>(); // Each is good for one use.
    server.Get("/tor-plaza/api/v1/public/series",
               [](const Request&, Response& response) { response.set_redirect("/"); });
    server.Post("/tor-plaza/api/v1/public/login", [=](const Request& request, Response& response) {
        const Value login = readJson(request.body);
        // An unknown user, a wrong password and a missing service are all answered alike. The
        // check for end() has to come first, since the next one reads the account.
        const auto account = accounts.find(login["username"].text());
        if (account == accounts.end() || login["password"] != Value(account->second) || login["service"].none())
            return refuse(response, 401, "unknown user or wrong password");
        const std::string ticket = "ST-" + randomToken();
        (*tickets)[ticket] = account->first;
        respond(response, 200, ValueMap{{"casTicket", ticket}});
    });
    server.Get("/tor-plaza/api/v1/me", [=](const Request& request, Response& response) {
        // extract() takes the entry out of the map, so a second request with the same ticket is
        // refused. An unknown ticket gives an empty handle.
        const auto ticket = tickets->extract(request.get_param_value("ticket"));
        if (!ticket) return refuse(response, 401, "no valid ticket");
        const std::string& name = ticket.mapped();
        respond(response, 200,
                ValueMap{{"username", name},
                         {"fullname", name + " Standin"},
                         {"gender", "GIRL"},
                         {"coins", 0},
                         {"language", "en-GB"},
                         {"levels", Value::List()}});
    });
}

// --- The learning record store

namespace {

// The pattern has to cover the whole text. A value of another kind does not match, whatever it
// holds.
bool matches(const Value& text, const char* pattern) {
    return text.kind() == Value::Kind::Text && std::regex_match(text.text(), std::regex(pattern));
}
bool isIRI(const Value& text) { return matches(text, R"([a-z][a-z0-9+.-]*:[^\s]+)"); }
bool isAgent(const Value& agent) {
    return matches(agent["account"]["name"], ".+") && isIRI(agent["account"]["homePage"]);
}

// Searches lists and maps to any depth, so a single null inside a nested member is enough.
bool holdsNull(const Value& value) {
    return value.none() || std::ranges::any_of(value.list(), holdsNull) ||
           std::any_of(value.map().begin(), value.map().end(), [](auto& member) { return holdsNull(member.value); });
}

// Returns the name of the first part that is not well-formed, or null.
const char* faultOf(const Value& statement) {
    const Value &result = statement["result"], &score = result["score"];
    // This has to come first. Further down, none() marks a member as absent, and a duration given
    // as null would pass as one left out.
    if (holdsNull(statement)) return "null member";
    // The id has to be a UUID in lower case, with a version from 1 to 5 and one of 8, 9, a or b at
    // the start of the fourth group.
    if (!matches(statement["id"], R"([\da-f]{8}-[\da-f]{4}-[1-5][\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12})")) return "id";
    if (!isAgent(statement["actor"])) return "actor";
    if (!isIRI(statement["verb"]["id"])) return "verb";
    if (!isIRI(statement["object"]["id"])) return "object";
    // The time zone is required, as Z or as an offset. Fractions of a second are optional and may
    // have any length.
    if (!matches(statement["timestamp"], R"(\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d(\.\d+)?(Z|[+-]\d\d:\d\d))"))
        return "timestamp";
    // A statement may lack a duration. The lookahead rejects a bare "PT", which the optional
    // groups would otherwise allow. "PT1M5.25S" passes, while "PT5.255S" has too many decimals.
    if (!result["duration"].none() && !matches(result["duration"], R"(PT(?=\d)(\d+H)?(\d+M)?(\d+(\.\d{1,2})?S)?)"))
        return "duration";
    // Both limits are inclusive: with a minimum of 0 and a maximum of 3, a raw score of 3 passes
    // and 5 does not.
    if (score["raw"].number() < score["min"].number() || score["raw"].number() > score["max"].number()) return "score";
    return nullptr;
}

// Keeps the ids of accepted statements and the contents of documents until the process ends. Its
// public methods call admit() before they do anything else.
class RecordStore {
public:
    // The header value is built once, in the form of HTTP basic authentication, and then compared
    // as plain text.
    explicit RecordStore(const std::string& credential) : authorization_("Basic " + base64(credential)) {}

    void statement(const Request& request, Response& response) {
        if (!admit(request, response)) return;
        const Value statement = readJson(request.body);
        if (const char* fault = faultOf(statement))
            return refuse(response, 400, fmt::format("bad statement: {}", fault));
        // The id is recorded only after the statement has passed the checks, so a bad statement
        // can be corrected and sent again with the same id. Repeating an accepted one gives 409.
        if (!statementIds_.insert(statement["id"].text()).second) return refuse(response, 409, "the id is taken");
        fmt::print("statement: {}\n", request.body);
        respond(response, 200, Value::List{statement["id"]});
    }

    // Serves profiles and states alike. A POST merges its members into the document.
    void document(const Request& request, Response& response) {
        if (!admit(request, response)) return;
        const auto parameter = [&](const char* name) { return request.get_param_value(name); };
        const Value agent = readJson(parameter("agent"));
        // The path decides what names a document: a profile needs its profileId, a state both an
        // activity and a stateId.
        const bool named = request.path.ends_with("profile")
                               ? !parameter("profileId").empty()
                               : isIRI(parameter("activityId")) && !parameter("stateId").empty();
        if (!isAgent(agent) || !named) return refuse(response, 400, "bad document address");
        // The JSON list keeps the parts apart whatever characters they contain. Of the agent only
        // the account counts, so other members in it do not lead to another document.
        const std::string key = toJson(
            Value::List{agent["account"], parameter("profileId"), parameter("activityId"), parameter("stateId")});
        // Has to be asked before documents_[key] is used, since a POST creates the entry that way.
        const bool exists = documents_.has(key);
        // A client that names the version it has read is refused if the document has changed or is
        // gone. Without the header a request is carried out unconditionally.
        if (request.has_header("If-Match") && (!exists || request.get_header_value("If-Match") != etag(key)))
            return refuse(response, 412, "the document has changed");

        // Stands for a successful DELETE or POST, which have no body. Refusals and the answer to a
        // GET replace it.
        response.status = 204;
        if (request.method == "DELETE") return void(documents_.erase(key));
        if (request.method == "POST") {
            const Value change = readJson(request.body);
            if (change.kind() != Value::Kind::Map) return refuse(response, 400, "the body is no JSON object");
            ValueMap& members = documents_[key].map();
            // Merges at the top level only: {"a":1,"b":2} changed by {"b":3} becomes
            // {"a":1,"b":3}, but a nested object is replaced as a whole.
            for (const auto& [name, value] : change.map()) members[name] = value;
            fmt::print("stored: {} {}\n", key, request.body);
        } else if (exists) respond(response, 200, documents_[key]);
        else return respond(response, 404, ValueMap{{"error", "no such document"}});
        // Reached only if the document exists, since the other case has returned above. The client
        // can send this tag back as If-Match.
        if (request.method == "GET") response.set_header("ETag", etag(key));
    }

private:
    // If it returns false, the refusal is already in the response and the caller only has to
    // return. The version header is set first, so refusals carry it too.
    bool admit(const Request& request, Response& response) const {
        response.set_header("X-Experience-API-Version", "1.0.1");
        if (request.get_header_value("Authorization") != authorization_) refuse(response, 401, "wrong credential");
        else if (!request.get_header_value("X-Experience-API-Version").starts_with("1.0"))
            refuse(response, 400, "wrong version header");
        else return true;
        return false;
    }
    // The tag is computed from the content each time, so writing a document needs no version
    // count. HTTP requires the quotes.
    std::string etag(const std::string& key) const { return '"' + sha1(toJson(documents_[key])) + '"'; }

    std::string authorization_;
    std::set<std::string> statementIds_;
    ValueMap documents_;
};

} // namespace

void addRecordStore(httplib::Server& server, const std::string& credential) {
    // The handlers share this store, which lives as long as one of them does.
    const auto store = std::make_shared<RecordStore>(credential);
    server.Post("/lrs/xAPI/statements",
                [=](const Request& request, Response& response) { store->statement(request, response); });
    // One handler serves both paths and all three methods, and tells them apart by the request.
    const auto document = [=](const Request& request, Response& response) { store->document(request, response); };
    for (const char* path : {"/lrs/xAPI/agents/profile", "/lrs/xAPI/activities/state"})
        server.Get(path, document).Post(path, document).Delete(path, document);
}

// --- The remoting gateway. Every feature is switched on.

void addGateway(httplib::Server& server, const std::string& ownAddress) {
    server.Post("/getPrefix.php", [=](const Request&, Response& response) {
        // Gives out this server's own address as the prefix, so that calls made with it arrive
        // here again.
        response.set_content(toForm({{"prefix", ownAddress}}), "application/x-www-form-urlencoded");
    });
    server.Post("/gateway.php", [](const Request& request, Response& response) {
        const auto calls = amf::readPacket(request.body);
        if (!calls || request.get_header_value("Content-Type") != "application/x-amf")
            return refuse(response, 400, "no AMF packet");
        // One answer for each call, in the same order. The call's response name tells the client
        // which call is meant and the ending how it went: "/1" becomes "/1/onResult" or
        // "/1/onStatus".
        std::vector<amf::Message> answers;
        for (const amf::Message& call : *calls) {
            fmt::print("call: {}\n", call.target);
            if (call.target == "OpenService/getFeatureStatus")
                answers.push_back(
                    {call.response + "/onResult", "null", ValueMap{{"status", 7}, {"feature_status", "on"}}});
            else answers.push_back({call.response + "/onStatus", "null", ValueMap{{"description", "no such method"}}});
        }
        // An unknown method does not fail the request as a whole, because a packet may hold other
        // calls that succeeded.
        response.set_content(amf::writePacket(answers), "application/x-amf");
    });
}

} // namespace standin

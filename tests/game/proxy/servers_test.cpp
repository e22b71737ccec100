/*
 * Runs the game's storage against small HTTP servers inside the test process and checks what is
 * sent, what comes back and what the player's profile holds afterwards. Online gives a test a
 * signed-in device, a ServerProxy pointed at a server and a collector of responses; DocumentServer
 * plays a store that keeps one versioned document. Requests run asynchronously, so tests use
 * settle, waitUntil or responses->next before they look at a result. Later tests take the hosting
 * page, the gateway's store and the gateway manager through the same fixture. Several change
 * global settings in AppConfig and Deployment.
 */
#include "app/AppConfig.h"
#include "app/steps/steps.h"
#include "engine/device/NetworkMonitor.h"
#include "game/data/CommunicationData.h"
#include "game/data/character/LookData.h"
#include "game/managers/GatewayManager.h"
#include "game/managers/ServerProgress.h"
#include "game/managers/SignIn.h"
#include "game/managers/islandSetupCommands/islandSteps.h"
#include "game/proxy/DataStoreProxy.h"
#include "game/proxy/Deployment.h"
#include "game/proxy/ErrorLogger.h"
#include "game/proxy/ILegacyDataManager.h"
#include "game/proxy/IslandProgress.h"
#include "game/proxy/ServerProxy.h"
#include "game/proxy/UploadPostHelper.h"
#include "gov/ardwyn/expapi/recordModel.h"
#include "platform/base/Clock.h"
#include "platform/data/json.h"
#include "platform/net/amf.h"
#include "support/device.h"
#include "support/online.h"
#include "support/server.h"
#include "support/wait.h"

#include <algorithm>
#include <doctest/doctest.h>
#include <fmt/core.h>

namespace game {

namespace {

// A signed-in player's device, and a server that gives `answer` to every request.
struct Online : Device, ServerStorage {
    // The server's handler reads this at every request, so assigning to it changes the next
    // answer. It is declared before the server and therefore outlives it.
    TestResponse answer;
    TestServer server{[this](const TestRequest&) { return answer; }};
    Ref<Responses> responses = make<Responses>();
    Ref<ServerProxy> proxy;
    Ref<GetIslandDataFromServer> step;

    Online() {
        shellApi->profileManager()->create("ann", true);
        connectTo(server);
    }
    // Runs before the members are destroyed, so requests under way can finish while the server and
    // the proxy still exist.
    ~Online() override { settle(); }
    void connectTo(TestServer& services) {
        if (!shellApi->siteProxy()) proxy = shellApi->addManager<IDataStore>(make<ServerProxy>());
        proxy->host = services.address("").substr(7);
    }
    MoxResponse store(const DataStoreRequest& request) {
        proxy->store(request, responses->callback());
        return responses->next();
    }
    Done beginIslandFetch() {
        const auto change = make<SceneChange>();
        change->shellApi = shellApi;
        change->player = player();
        change->island = "family";
        // The step is kept in a member so that it lives on after this method returns, when its
        // answer may still be to come.
        step = make<GetIslandDataFromServer>(change);
        const Done done;
        // Connected before execute, since a step that completes during that call would otherwise
        // go unnoticed.
        done.finishOn(step->completed);
        step->execute();
        return done;
    }
    void fetchIsland() {
        const Done done = beginIslandFetch();
        CHECK(waitUntil([&] { return done.isOver(); }));
    }
};

// Keeps one document, such as an island's state or a look. It names a version only when it is asked for it.
struct DocumentServer {
    // Empty means that there is no document, which a GET answers with 404. Tests also assign it
    // directly to play another device. That leaves version as it is, so no If-Match reveals the
    // change, and a client has to read the document to notice.
    std::string document;
    int version = 0;
    bool broken = false;
    std::optional<std::string> damaged; // What it answers instead.
    TestServer server{[this](const TestRequest& request) { return respond(request); }};

    // The order decides: broken wins over everything, a missing document over damaged, and damaged
    // affects reads alone, so writes still reach document. Neither a damaged answer nor the 204
    // after a change carries an ETag.
    TestResponse respond(const TestRequest& request) {
        const std::string etag = fmt::format("\"v{}\"", version);
        if (broken) return {.status = 500};
        if (request.method == "GET" && document.empty()) return {.status = 404};
        if (request.method == "GET" && damaged) return {.body = *damaged};
        if (request.method == "GET") return {.body = document, .headers = "ETag: " + etag + "\r\n"};
        // A write conflicts if it names a version other than the current one: at version 3,
        // If-Match "v2" gets 412. A write without If-Match goes through.
        const bool conflicts = request.headers.find("If-Match") != std::string::npos &&
                               request.headers.find("If-Match: " + etag) == std::string::npos;
        if (conflicts) return {.status = 412};
        ++version;
        document = request.method == "DELETE" ? "" : request.body;
        return {.status = 204};
    }
};

bool mentions(const std::string& text, std::string_view part) { return text.find(part) != text.npos; }

} // namespace

TEST_CASE("learning records leave out what is missing, and keep what is false or zero") {
    namespace api = gov::expapi;
    CHECK(readJson(make<api::Statement>()->toJSONString()).map().size() == 1);
    CHECK(api::Results::scoredResults(api::Score::quizScore(0, 8, 5), 12.5, false, true)->toJSONString() ==
          R"({"score":{"raw":5,"min":0,"max":8},"success":false,"completion":true,"duration":"PT12.5S"})");
    CHECK(api::Agent::instanceWithAccount({}, "h")->toJSONString() ==
          R"({"objectType":"Agent","account":{"homePage":"h"}})");
    // The last 900 milliseconds are cut off, not rounded up to the next second.
    CHECK(api::Timestamp::instanceFromDate(1'709'622'489'900)->toString() == "2024-03-05T07:08:09Z");
}

TEST_CASE_FIXTURE(Online, "200 queued requests arrive in order and once each, and the 201st is dropped") {
    answer.headers = "ETag: \"v2\"\r\n";
    // The bound is inclusive, so 201 requests are made, numbered 0 to 200, and the last finds the
    // queue full.
    for (int i = 0; i <= 200; ++i)
        proxy->store(DataStoreRequest::avatarLookStorageRequest(std::to_string(i)), responses->callback());
    CHECK(activeHttpExchanges() == 1);
    settle();
    const std::vector<TestRequest> asked = server.asked();
    REQUIRE(asked.size() == 200);
    for (size_t i = 0; i < asked.size(); ++i) CHECK(asked[i].body == std::to_string(i));
    // There are 201 callbacks but 200 responses: the dropped request's callback isn't called.
    CHECK(responses->all.size() == 200);
}

TEST_CASE_FIXTURE(Online, "whatever a server does, a request gets one response and local progress stays") {
    // The number is the status that the store request must report. It can differ from the
    // server's: silence becomes 503, 412 becomes 409, and a complete answer becomes 7 even if it
    // is an HTML page, while one that breaks off gives 200.
    const std::pair<TestResponse, int> cases[] = {
        {{.silent = true}, 503},
        {{.status = 500}, 500},
        {{.status = 404}, 404},
        {{.status = 412}, 409},
        {{.body = R"({"events":[],"items":[]})", .breaksOff = 13}, 200},
        {{.body = "<html>Hello</html>"}, 7},
        {{.body = R"({"events":7,"items":[{}],"userFields":"x","skinColor":[],"scene_name":1})"}, 7},
        {{.status = 302, .headers = "Location: " + server.address("/elsewhere") + "\r\n"}, 302},
    };
    player()->events["family"] = player()->items["family"] = {"kept"};
    player()->musicVolume = 0.1;
    const std::string before = player()->toString();
    for (const auto& [fault, status] : cases) {
        answer = fault;
        CHECK(store(DataStoreRequest::avatarLookStorageRequest("{}")).status == status);
        fetchIsland();
        const auto account = make<SignIn>(shellApi);
        const Done restored = account->restore();
        CHECK(waitUntil([&] { return restored.isOver(); }));
        proxy->retrieve(DataStoreRequest::credentialsRequest("bob", "secret"), responses->callback());
        CHECK_FALSE(account->activate(responses->next()));
        // onServer is left out of the comparison, since these exchanges may change it without any
        // loss of the player's progress.
        player()->onServer.clear();
        CHECK(player()->toString() == before);
    }
    for (const TestRequest& request : server.asked()) CHECK(request.path != "/elsewhere");
}

TEST_CASE("the progress of device and server is joined, so that nothing achieved on either side is lost") {
    // The three parts are events, items and user fields. In later the book has been given away:
    // gave_book stands in place of hasItem_book, and the items are empty.
    const IslandProgress old{{"met_rita", "gotItem_book", "hasItem_book"}, {"book"}, {{"pet", "fox"}}},
        later{{"met_rita", "gotItem_book", "gave_book"}, {}, {{"pet", "owl"}}},
        other{{"gotItem_book", "hasItem_book", "found_rob"}, {"book", "flower"}, {{"toy", "kite"}}},
        both{{"met_rita", "gotItem_book", "gave_book", "found_rob", "hasItem_flower"},
             {"flower"},
             {{"pet", "owl"}, {"toy", "kite"}}},
        likewise{{"gotItem_book", "found_rob", "met_rita", "gave_book"}, {"flower"}, {{"toy", "kite"}, {"pet", "owl"}}},
        restarted{{"met_rita"}, {}, {{"restarts", 1}}}, renamed{old.events, old.items, {{"pet", "cat"}}};
    // When both sides have played on, events and fields are united. gave_book outweighs the other
    // side's hasItem_book and "book", so the book disappears, while the flower stays and gains
    // hasItem_flower. A side that has restarted wins outright, whichever it is. With equal events
    // the flag settles a differing field: the device's "cat" wins if it is unsent, the server's if
    // nothing is. But old against later gives "owl" even with the flag set, because there the
    // server is further on.
    const struct {
        const char* what;
        const IslandProgress &device, &server;
        bool deviceHasUnsent;
        const IslandProgress& expected;
    } cases[] = {
        {"the server has an older state", later, old, false, later},
        {"another device has played on", old, later, true, later},
        {"both have played on", later, other, true, both},
        {"both have played on, and the book was given away elsewhere", other, later, true, likewise},
        {"restarted here", restarted, later, true, restarted},
        {"restarted elsewhere", later, restarted, true, restarted},
        {"changed here", renamed, old, true, renamed},
        {"changed elsewhere", old, renamed, false, renamed},
    };
    for (const auto& [what, device, server, deviceHasUnsent, expected] : cases) {
        CAPTURE(what);
        CHECK(toJson(joined(device, server, deviceHasUnsent).document()) == toJson(expected.document()));
    }
}

TEST_CASE_FIXTURE(Online, "progress that did not reach the server is sent at the next visit or sign-in") {
    DocumentServer records;
    // The document carries over from the first pass to the second, so the second needs an event of
    // its own, day_three, to prove anything.
    for (const bool signsIn : {false, true}) {
        connectTo(records.server);
        fetchIsland();
        shellApi->completeEvent("day_one");
        settle();
        records.broken = true;
        const std::string event = signsIn ? "day_three" : "day_two";
        shellApi->completeEvent(event);
        settle();
        CHECK_FALSE(mentions(records.document, event));

        // The unsent event must survive in the saved profile, since that is what the restarted
        // device begins with.
        restart();
        records.broken = false;
        connectTo(records.server);
        if (signsIn) ServerProgress::joinUnsentIslands(*shellApi);
        else fetchIsland();
        settle();
        CHECK(shellApi->checkEvent(event));
        CHECK(mentions(records.document, event));
    }
}

TEST_CASE_FIXTURE(Online, "what another device has achieved is not overwritten while the server can't be read") {
    DocumentServer records;
    records.document = R"({"events":["found_rob"]})";
    // The fetch fails with 500, so the device enters without knowing of found_rob. Its next save
    // must read the document before writing; sending just its own events would erase the other.
    records.broken = true;
    connectTo(records.server);
    fetchIsland();
    records.broken = false;
    shellApi->completeEvent("met_rita");
    settle();
    CHECK(mentions(records.document, "met_rita"));
    CHECK(mentions(records.document, "found_rob"));
}

TEST_CASE_FIXTURE(Online, "whatever a server answers instead of its document, nothing that it had is lost") {
    DocumentServer records;
    records.document = R"({"events":["day_one"],"items":[]})";
    connectTo(records.server);
    fetchIsland();
    shellApi->completeEvent("day_two");
    settle();
    records.document = R"({"events":["day_one","day_two","found_rob"],"items":[]})"; // By another device.
    shellApi->completeEvent("day_three");
    settle();
    for (const std::string answer : {R"({"events":["day_one","da)", "<html>Blocked</html>", "", "[]", "{}"}) {
        records.damaged = answer;
        // The first two characters make the name different for each answer, so each pass has
        // something new to save.
        shellApi->completeEvent("after " + answer.substr(0, 2));
        settle();
        // toJson adds quotes and escapes as in the document, which matters for the name that
        // itself contains a quote.
        for (const std::string& event : shellApi->getEvents()) CHECK(mentions(records.document, toJson(event)));
        CHECK(mentions(records.document, "found_rob"));
    }
}

TEST_CASE_FIXTURE(Online,
                  "a save keeps what another device has saved meanwhile, and takes back only what this one has") {
    DocumentServer records;
    connectTo(records.server);
    fetchIsland();
    for (const std::string event : {"met_rita", "begin_photos"}) shellApi->completeEvent(event);
    settle();
    CHECK(records.document == R"({"events":["met_rita","begin_photos"],"items":[]})");

    records.document = R"({"events":["met_rita","begin_photos","found_rob","gotItem_net","gave_net"],"items":["map"]})";
    // The other device has already given the net away. Getting it here must not bring it back,
    // since gave_net outweighs holding it: the items end up as just "map".
    shellApi->getItem("net", "family");
    settle();
    records.broken = true;
    shellApi->completeEvent("met_tim");
    // Two changes fail to get through, a new event and a removed one, and the next successful save
    // has to make up for both.
    shellApi->removeEvent("begin_photos");
    settle();
    records.broken = false;
    shellApi->completeEvent("met_fran");
    settle();
    CHECK(records.document ==
          R"({"events":["met_rita","found_rob","gotItem_net","gave_net","met_tim","met_fran"],"items":["map"],)"
          R"("userFields":{}})");

    fetchIsland();
    CHECK(player()->items["family"] == ProfileData::Names{"map"});
    CHECK(shellApi->checkEvent("gave_net"));
}

TEST_CASE_FIXTURE(Online, "a save sends an item that has come back, and everything to a server that has lost it") {
    DocumentServer records;
    connectTo(records.server);
    fetchIsland();
    shellApi->getItem("water", "family");
    shellApi->removeItem("water", "family");
    settle();
    records.document = R"({"events":["gotItem_water","found_rob"],"items":[]})";
    // The server has gotItem_water without hasItem_water, as for an item that has been used up.
    // Since this device holds the water again, the save must add both hasItem_water and the item.
    shellApi->getItem("water", "family");
    settle();
    CHECK(records.document ==
          R"({"events":["gotItem_water","found_rob","hasItem_water"],"items":["water"],"userFields":{}})");

    // found_rob was achieved elsewhere, but the device has learned of it and sends it as well when
    // the server's document turns out empty.
    records.document = "{}";
    shellApi->completeEvent("met_rita");
    settle();
    CHECK(records.document ==
          R"({"events":["gotItem_water","found_rob","hasItem_water","met_rita"],"items":["water"],"userFields":{}})");

    records.document = R"({"events":["found_rob"],"items":[]})"; // By a device that could not read what is there.
    shellApi->completeEvent("met_tim");
    settle();
    // What the server has keeps its place at the front and what it lacks is appended, so found_rob
    // now precedes gotItem_water.
    CHECK(records.document == R"({"events":["found_rob","gotItem_water","met_rita","met_tim","hasItem_water"],)"
                              R"("items":["water"],"userFields":{}})");
}

TEST_CASE_FIXTURE(Online, "clothes changed twice in a row reach a store that names no version after a change") {
    DocumentServer records;
    connectTo(records.server);
    // The store's 204 names no version, so after a change the version known before is out of date;
    // sending it again would end in 412.
    for (const std::string look : {R"({"shirt":1})", R"({"shirt":2})", R"({"shirt":3})"})
        proxy->store(DataStoreRequest::avatarLookStorageRequest(look), responses->callback());
    settle();
    for (const MoxResponse& response : responses->all) CHECK(response.succeeded());
    CHECK(records.document == R"({"shirt":3})");
}

TEST_CASE_FIXTURE(Online, "after 15 seconds the island is entered without the server, whose late answer is joined") {
    std::atomic<bool> held = true;
    answer = {.body = R"({"events":["late"]})", .held = &held};
    player()->events["family"] = {"kept"};
    // Held before the fetch begins, so that its time limit runs on the stepped clock: 14,000 ms
    // are not enough, another 1,001 make 15,001.
    Clock::hold();
    const Done entered = beginIslandFetch();
    Clock::step(14'000);
    Loop::pass();
    CHECK_FALSE(entered.isOver());
    Clock::step(1'001);
    Loop::pass();
    CHECK(entered.isOver());
    Clock::release();
    // The value must change before the notification; a waiter that wakes and still finds true
    // would go on waiting.
    held = false;
    held.notify_all();
    settle();
    CHECK(player()->events["family"] == ProfileData::Names{"kept", "late"});
}

TEST_CASE_FIXTURE(Online, "without a network an island is entered at once, and requests wait for the next one") {
    shellApi->networkMonitor = make<NetworkMonitor>(); // It finds none.
    // Nothing can be sent now, so this waits in the queue. The next request after the network is
    // back takes it along, and it goes out first.
    proxy->store(DataStoreRequest::avatarLookStorageRequest("first"));
    fetchIsland();
    CHECK(activeHttpExchanges() == 0);
    shellApi->networkMonitor = nullptr;
    store(DataStoreRequest::avatarLookStorageRequest("second"));
    CHECK(server.asked().front().body == "first");
    CHECK(server.asked().size() > 1);
}

TEST_CASE_FIXTURE(Online, "no request with a credential follows a redirect to plain http") {
    TestServer other([](const TestRequest&) { return TestResponse(); });
    for (const int status : {302, 307}) {
        answer = {status, R"({"casTicket":"ST-1"})", "Location: " + other.address() + "\r\n"};
        CHECK_FALSE(store(DataStoreRequest::avatarLookStorageRequest("{}")).succeeded());
        for (const DataStoreRequest& request :
             {DataStoreRequest::settingsRetrievalRequest(), DataStoreRequest::credentialsRequest("ann", "tulip")}) {
            proxy->retrieve(request, responses->callback());
            CHECK_FALSE(responses->next().succeeded());
        }
    }
    // Shows that the ticket was used on the proxy's own server, so the empty list of the other one
    // doesn't come from a sign-in that never got that far.
    CHECK(std::ranges::any_of(server.asked(), [](auto& request) { return request.path.ends_with("?ticket=ST-1"); }));
    CHECK(other.asked().empty());
}

TEST_CASE_FIXTURE(Online, "credentials do not leave over plain http") {
    // The other tests may use plain http because their server is on this machine. With a host
    // elsewhere the request is refused, and error() gives the reason.
    proxy->host = "192.0.2.1";
    CHECK(store(DataStoreRequest::avatarLookStorageRequest("{}")).error() == Value("Secrets leave over https only"));
}

TEST_CASE_FIXTURE(Online, "a look goes with its version, and comes back with its gender") {
    const auto look = make<PlayerLook>();
    look->gender = PlayerLook::MALE;
    look->skinColor = 5;
    answer = {.body = look->toJSONString(), .headers = "ETag: \"v2\"\r\n"};
    // The first store knows no version; its answer brings "v2", which the second sends as
    // If-Match. The statement isn't a versioned document and goes without.
    store(DataStoreRequest::avatarLookStorageRequest(answer.body));
    store(DataStoreRequest::avatarLookStorageRequest(answer.body));
    store(DataStoreRequest::xAPIStatementStorageRequest("a:b", "c:d"));
    const std::vector<TestRequest> asked = server.asked();
    CHECK_FALSE(mentions(asked[0].headers, "If-Match"));
    CHECK(mentions(asked[1].headers, "If-Match: \"v2\""));
    CHECK_FALSE(mentions(asked[2].headers, "If-Match"));
    CHECK(mentions(asked[2].headers, "Authorization: Basic d3JlbjpraWx0"));

    const auto account = make<SignIn>(shellApi);
    const Done restored = account->restore();
    CHECK(waitUntil([&] { return restored.isOver(); }));
    CHECK(player()->look->toJSONString() == look->toJSONString());
}

TEST_CASE_FIXTURE(Online, "an island's state is stored when it changes, and deleted by a reset") {
    DocumentServer records;
    connectTo(records.server);
    shellApi->itemManager()->add("key", "family");
    shellApi->completeEvent("met_rita");
    settle();
    CHECK(records.document == R"({"events":["met_rita"],"items":["key"]})");
    const size_t before = records.server.asked().size();
    shellApi->completeEvent("met_rita");
    settle();
    CHECK(records.server.asked().size() == before);
    shellApi->removeItem("key");
    settle();
    CHECK(records.document == R"({"events":["met_rita"],"items":[]})");
    store(DataStoreRequest::islandResetStorageRequest("family"));
    CHECK(records.document.empty());
    CHECK(mentions(records.server.asked().back().path,
                   "?activityId=https://example.org/family&stateId=islandData&agent=%7B"));
}

TEST_CASE_FIXTURE(Online, "the facade hands on the server's answers") {
    answer = {.status = 204, .headers = "ETag: \"v2\"\r\n"};
    // The field goes to the server because of toServer. Without it, below, the callback still
    // runs, but with a response that isn't valid.
    shellApi->setUserField("pet", "fox", "family", {.toServer = true, .save = false, .stored = responses->callback()});
    CHECK(responses->next().succeeded());
    CHECK(server.asked().back().body == R"({"userFields":{"pet":"fox"}})");
    shellApi->setUserField("pet", "owl", "family", {.save = false, .stored = responses->callback()});
    CHECK_FALSE(responses->next().isValid());

    LookData look;
    look.setValue("shirt", 4);
    shellApi->saveLook(look); // Without a callback it stays on the device.
    shellApi->saveLook(look, responses->callback());
    CHECK(responses->next().succeeded());
    CHECK(server.asked().back().body == player()->look->toJSONString());

    shellApi->resetIsland("", {.remoteOnly = true, .reset = responses->callback()});
    CHECK(responses->next().succeeded());
    CHECK(mentions(server.asked().back().path, "activityId=https://example.org/family&"));
    CHECK(shellApi->getUserField("pet", "family") == Value("owl"));
    shellApi->resetIsland("family", {.reset = responses->callback()});
    CHECK(responses->next().succeeded());
    CHECK(shellApi->getUserField("pet", "family").none());
    CHECK(server.asked().size() == 5);
}

TEST_CASE_FIXTURE(Online, "the server is asked only for user fields that the device lacks") {
    answer = {.body = R"({"userFields":{"toy":"kite"}})"};
    // Since the device has pet, the first fetch is answered from the profile; adding toy, which it
    // lacks, makes the second ask the server.
    player()->setUserField("pet", "fox", "family");
    ServerProgress::fetchUserField(*shellApi, "pet", "family", responses->callback());
    CHECK(responses->next().data()["pet"] == Value("fox"));
    CHECK(server.asked().empty());
    ServerProgress::fetchUserFields(*shellApi, {"pet", "toy"}, "family", responses->callback());
    CHECK(responses->next().data()["userFields"]["toy"] == Value("kite"));

    app::AppConfig::storeToExternal = false;
    ServerProgress::completedIsland(*shellApi, "", responses->callback());
    CHECK(responses->next().error() == Value("External DataStore disallowed"));
}

TEST_CASE_FIXTURE(Online, "a legacy store supplies the user fields that the profile lacks") {
    struct Legacy : ILegacyDataManager {
        void savePlayerLook(const LookData&, Callback<>) override {}
        Value getUserField(const std::string& id) override { return id == "old" ? "yes" : ""; }
        Value getUserFields(const std::vector<std::string>&) override { return {}; }
        void setUserField(const std::string&, const Value&) override {}
    };
    shellApi->addManager<ILegacyDataManager>(make<Legacy>());
    // The legacy value is also copied into the profile, where the next check finds it without the
    // legacy store.
    CHECK(shellApi->getUserField("old") == Value("yes"));
    CHECK(player()->getUserField("old") == Value("yes"));
    CHECK(shellApi->getUserField("other").none());
}

TEST_CASE_FIXTURE(Online, "the error logger posts a notice without secrets") {
    Deployment::current() = {.errorReportAddress = server.address(), .errorReportKey = "key"};
    const auto logger = make<ErrorLogger>();
    // Dropped, because init has not run yet: the server receives one notice, not two.
    logger->log("too early");
    logger->init();
    logger->log("broken", ValueMap{{"password", "tulip"}});
    settle();
    REQUIRE(server.asked().size() == 1);
    CHECK(mentions(server.asked()[0].body, R"("environment":{"name":"production"})"));
    CHECK_FALSE(mentions(server.asked()[0].body, "tulip"));
}

TEST_CASE_FIXTURE(Online, "a hosting page's cookie signs the player in through the page") {
    TestPage page;
    proxy->construct();
    const auto step = make<app::CheckForCookies>();
    step->shellApi = shellApi;
    step->build();
    // One result for each call, in the order of page.calls: the user name, no look, the player's
    // scene, and preferences that come with an error, so their volume 0 must not be applied.
    const ValueMap results[] = {
        {{"username", "bob"}}, {{"error", "none"}}, {{"scene_name", "a.B"}}, {{"error", "none"}, {"musicVolume", 0}}};
    for (const ValueMap& result : results) {
        page.answer({Value(result)});
        // A pass lets the step handle the answer and make its next call before that one is
        // answered.
        Loop::pass();
    }
    CHECK(page.calls == std::vector<std::string>{"getMeData", "retrieveLook", "retrievePlayerInfo", "retrievePrefs"});
    CHECK(step->isBuilt());
    CHECK(player()->login == "bob");
    CHECK(player()->scene == "a.B");
    CHECK(player()->musicVolume == 0.5);
    CHECK(server.asked().empty());
}

TEST_CASE_FIXTURE(Online, "the gateway's store trusts only its own site, and serves the feature status") {
    const auto hosts = make<CommunicationData>(Xml::read("<c><url id='amfphp'>/gateway</url></c>"));
    hosts->gameHost = proxy->host;
    const std::string fallback = Deployment::current().defaultSecureHost = server.address("");
    const auto store = shellApi->addManager(make<DataStoreProxy>());
    // Lets init ask the server for a prefix and returns the host that results. The signal is
    // connected before init, so one raised during that call isn't missed.
    const auto secureHostAfter = [&](const std::string& prefix) {
        answer = {.body = "prefix=" + prefix};
        const Done ready;
        ready.finishOn(store->AMFPHPGateWayReady);
        store->init(hosts);
        CHECK(waitUntil([&] { return ready.isOver(); }));
        return store->secureHost();
    };
    const auto featureStatus = [&] {
        store->retrieve(DataStoreRequest::featureStatusRequest("smartfox"), responses->callback());
        return responses->next();
    };
    // The scheme must be https and the host the store's own, but the port may differ. In the
    // refused prefix with an @, the part before it is user information, so the host is what
    // follows.
    CHECK(secureHostAfter("https://127.0.0.1:9") == "https://127.0.0.1:9");
    for (const char* prefix :
         {"http://127.0.0.1", "https://evil.org", "https://127.0.0.1:1@evil.org", "https://x127.0.0.1", ""})
        CHECK(secureHostAfter(prefix) == fallback);
    // A refused prefix leaves the gateway unusable, although secureHost falls back to the default.
    CHECK(featureStatus().error() == Value("gateway offline"));

    secureHostAfter(fallback);
    answer = {.body = amf::writePacket({{"/0/onResult", "null", ValueMap{{"feature_status", "on"}}}})};
    CHECK(featureStatus().data()["feature_status"] == Value("on"));
    CHECK(server.asked().back().path == "/gateway");
    // The number in the target counts the calls: the first reply was for /0, this one is for /1.
    // onStatus marks a failure where onResult marks a result.
    answer = {.body = amf::writePacket({{"/1/onStatus", "null", ValueMap{{"faultString", "broken"}}}})};
    CHECK(featureStatus().error() == Value("broken"));
    for (const TestResponse& fault : {TestResponse{.body = "<html>"}, {.status = 500}, {.silent = true}}) {
        answer = fault;
        CHECK(featureStatus().status == GatewayConstants::AMFPHP_PROBLEM);
    }
}

TEST_CASE_FIXTURE(Online, "started without a network, the gateway's store asks for its host when the network is back") {
    const auto hosts = make<CommunicationData>();
    hosts->gameHost = "127.0.0.1:1";
    TestPage page; // Inside a page its host answers, not the game host.
    const std::string before = std::exchange(app::AppConfig::applicationUrl, server.address("/play/game"));
    Deployment::current().defaultSecureHost = "https://example.org";
    answer = {.body = "prefix=https://127.0.0.1:9"};
    shellApi->networkMonitor = make<NetworkMonitor>();
    const auto store = shellApi->addManager(make<DataStoreProxy>());
    const Done ready;
    ready.finishOn(store->AMFPHPGateWayReady);
    store->init(hosts);
    CHECK(ready.isOver());
    CHECK(store->secureHost() == "https://example.org");

    shellApi->networkMonitor->init(server.address("/probe"));
    shellApi->networkMonitor->start();
    CHECK(waitUntil([&] { return store->secureHost() == "https://127.0.0.1:9"; }));
    // A second report that the network is there must not ask again, hence the count of one.
    shellApi->networkMonitor->statusUpdate.dispatch(true);
    settle();
    CHECK(std::ranges::count(server.asked(), "/getPrefix.php", &TestRequest::path) == 1);
    app::AppConfig::applicationUrl = before;
}

TEST_CASE("a production build reads other hosts than a development build") {
    const Xml file = Xml::read("<c><host>a</host><staticHost>b</staticHost><sfs>c</sfs><testHost>t</testHost>"
                               "<sfsTest>u</sfsTest><url id='login'>1</url><url id='login'>2</url></c>");
    // The text lists the game, file, ad and sfs hosts and the login URL. In production the ad host
    // is empty, which gives the two spaces; a development build uses testHost for the first three.
    // Of two urls with the same id the later one counts, so the login is 2.
    for (const auto& [production, expected] : {std::pair{true, "a b  c 2"}, {false, "t t t u 2"}}) {
        app::AppConfig::production = production;
        const auto hosts = make<CommunicationData>(file);
        CHECK(fmt::format("{} {} {} {} {}", hosts->gameHost, hosts->fileHost, hosts->adHost, hosts->sfsHost,
                          hosts->loginURL()) == expected);
    }
}

TEST_CASE_FIXTURE(Online, "the gateway manager sends player calls and uploads, and refuses unsafe posts") {
    const auto gateway = make<GatewayManager>(shellApi, server.address());
    // Refused for want of a dbid. The second attempt has one but names a plain http address, which
    // is refused too; neither reaches the server.
    gateway->makeAuthorizedConnection("https://example.org", {}, responses->callback());
    CHECK(responses->next().status == GatewayConstants::AMFPHP_UNVALIDATED_USER);
    player()->dbid = 3;
    gateway->makeAuthorizedConnection(server.address(), {}, responses->callback());
    CHECK(responses->next().status == GatewayConstants::AMFPHP_PROBLEM);
    CHECK(server.asked().empty());

    gateway->requestService("getItem", 42, responses->callback());
    responses->next();
    // getItem becomes a call of PlayerService/save whose body holds the action addItemToInventory,
    // the player's credentials and then the argument, in that order.
    const amf::Message call = amf::readPacket(server.asked().back().body).value().at(0);
    CHECK(call.target == "PlayerService/save");
    CHECK(call.body == Value(Value::List{"addItemToInventory", gateway->credentials(), 42}));
    CHECK_THROWS(gateway->requestService("unknown", {}, {}));

    // The length is given because the image contains a zero byte, at which a plain C string would
    // end after one character.
    const std::string image("\xFF\0\xD8", 3);
    gateway->sendJPG(server.address(), image, {}, responses->callback());
    CHECK(responses->next().succeeded());
    CHECK(mentions(server.asked().back().body,
                   "octet-stream\r\n\r\n" + image + "\r\n\r\n--" + UploadPostHelper::getBoundary()));
}

} // namespace game

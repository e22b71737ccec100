// The real clients against the stand-in server, which runs as a process of its own.

#include "game/data/CommunicationData.h"
#include "game/managers/SignIn.h"
#include "game/proxy/DataStoreProxy.h"
#include "game/proxy/ServerProxy.h"
#include "gov/ardwyn/expapi/recordModel.h"
#include "gov/ardwyn/expapi/statementVerbs.h"
#include "support/device.h"
#include "support/online.h"

#include <csignal>
#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

namespace game {

namespace {

// Each test case gets its own process: the constructor starts it, waits for its deployment and
// points the proxy at it, and the destructor ends it. The player "ann" is created last, when the
// proxy already has its host.
struct StandIn : Device, ServerStorage {
    Ref<Responses> responses = make<Responses>();
    Ref<ServerProxy> proxy = shellApi->addManager<IDataStore>(make<ServerProxy>());
    pid_t process = 0;

    StandIn() {
        // The program is sought beside the test executable, so the tests can be started from any
        // working directory.
        std::string program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "tools/stand-in",
                    settings = disk.content / "deployment.xml";
        // The server gets the settings path as its first argument; the null pointer ends the list,
        // as posix_spawn requires.
        char* const arguments[] = {program.data(), settings.data(), nullptr};
        posix_spawn_file_actions_t quiet;
        posix_spawn_file_actions_init(&quiet);
        posix_spawn_file_actions_addopen(&quiet, STDOUT_FILENO, "/dev/null", O_WRONLY, 0);
        // A failed start throws here, so the constructor never completes and the destructor does
        // not run. With `process` still 0, kill would signal the whole process group of the tests.
        REQUIRE(posix_spawn(&process, program.c_str(), &quiet, nullptr, arguments, environ) == 0);
        posix_spawn_file_actions_destroy(&quiet);
        // Loading is repeated until it returns an empty result; the host below is read only after
        // that.
        CHECK(waitUntil([&] { return Deployment::load(settings).empty(); }));

        proxy->host = Deployment::current().site.child("testHost").text();
        shellApi->profileManager()->create("ann", true);
    }
    ~StandIn() override {
        kill(process, SIGKILL);
        // Waiting after the kill reaps the child, so no zombie is left and the process is gone
        // before the next test case starts its own.
        waitpid(process, nullptr, 0);
    }
    // Sends one request and takes the next response as its answer, so no other request may be
    // pending on `responses`.
    int statusOf(const DataStoreRequest& request) {
        proxy->store(request, responses->callback());
        return responses->next().status;
    }
    void signInAgain() {
        const auto account = make<SignIn>(shellApi);
        const Done restored = account->restore();
        CHECK(waitUntil([&] { return restored.isOver(); }));
    }
};

} // namespace

TEST_CASE_FIXTURE(StandIn, "a look that another device has changed is not overwritten until it has been fetched") {
    const auto look = [](int color) {
        return DataStoreRequest::avatarLookStorageRequest(R"({"skinColor":)" + std::to_string(color) + '}');
    };
    // This version matches no look on the server, yet the store after signing in again has to
    // succeed.
    player()->lookVersionID = "\"of a look that the server has lost\"";
    signInAgain();
    CHECK(statusOf(look(1)) == GatewayConstants::AMFPHP_SUCCESS);
    const std::string versionOnThisDevice = player()->lookVersionID;
    CHECK(statusOf(look(2)) == GatewayConstants::AMFPHP_SUCCESS);

    // Putting back the version from before look 2 makes this device behave like one that missed
    // the change. Look 3 is then refused, and signing in again has to bring colour 2 before the
    // same request passes.
    player()->lookVersionID = versionOnThisDevice;
    CHECK(statusOf(look(3)) == GatewayConstants::HTTP_CONFLICT);
    signInAgain();
    CHECK(player()->look->skinColor == 2);
    CHECK(statusOf(look(3)) == GatewayConstants::AMFPHP_SUCCESS);
}

TEST_CASE_FIXTURE(StandIn, "the record store takes the game's statements, and is strict") {
    namespace api = gov::expapi;
    const auto statement = [](const std::string& activity, double points, double seconds) {
        const auto results = api::Results::scoredResults(api::Score::quizScore(0, 8, points), seconds, true, true);
        return DataStoreRequest::xAPIStatementStorageRequest(activity, api::COMPLETE_VERB, {{"results", results}});
    };
    for (int i = 0; i < 20; ++i) CHECK(statusOf(statement("a:b", 8, 12.5)) == GatewayConstants::AMFPHP_SUCCESS);
    // Each statement breaks one rule: an activity that is no IRI, 9 points on a scale from 0 to 8,
    // and a negative duration.
    for (const DataStoreRequest& bad : {statement("no IRI", 8, 1), statement("a:b", 9, 1), statement("a:b", 8, -1)})
        CHECK(statusOf(bad) == GatewayConstants::HTTP_BAD_REQUEST);
    // The statement below is otherwise one that was accepted twenty times, so only the credential
    // can cause the refusal.
    Deployment::current().recordStoreCredential = "game:guessed";
    CHECK(statusOf(statement("a:b", 8, 1)) == GatewayConstants::HTTP_UNAUTHORIZED);
}

TEST_CASE_FIXTURE(StandIn, "the gateway is found, and reports a feature's status") {
    const auto hosts = make<CommunicationData>(Xml::read("<c><url id='amfphp'>/gateway.php</url></c>"));
    hosts->assignHostConfig(Deployment::current().site);
    const auto store = shellApi->addManager(make<DataStoreProxy>());
    store->init(hosts);
    settle();
    // Both requests share one callback, so an answer to the cancelled one could be taken for the
    // answer to "smartfox".
    store->cancelGatewayRequest(store->retrieve(DataStoreRequest::featureStatusRequest("a"), responses->callback()));
    store->retrieve(DataStoreRequest::featureStatusRequest("smartfox"), responses->callback());
    settle();
    const MoxResponse response = responses->next();
    CHECK(response.succeeded());
    CHECK(response.data()["feature_status"] == Value("on"));
}

} // namespace game

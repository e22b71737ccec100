/*
 * Takes the manager through the life of a connection against a local server: the question whether
 * the feature is on, connecting, logging in, sending the look, handing on responses, failing and
 * disconnecting. ManagedGame prepares the profile and the log; a test then changes settings,
 * creates the manager with install and starts an attempt with connect or logIn. ConnectionLog
 * joins the signals into one string, so a test checks their order as well as their number. Answers
 * are awaited with waitUntil, whereas skip moves the clock, so long timeouts pass at once.
 */
#include "game/multiplayer/SmartFoxManager.h"

#include "devtools/DevTools.h"
#include "engine/device/NetworkMonitor.h"
#include "game/data/character/LookConverter.h"
#include "game/proxy/ITrackingManager.h"
#include "platform/display/TextField.h"
#include "support/rawServer.h"
#include "support/rooms.h"
#include "support/scenes.h"
#include "support/traces.h"

#include <doctest/doctest.h>

using namespace game;

namespace {

// Writes down the manager's signals, and the errors that it tracks.
struct ConnectionLog : ITrackingManager {
    // Each entry ends with a space, which lets a test wait for the end of the string and compare
    // whole sequences.
    void watch(SmartFoxManager& manager) {
        manager.connected.add(this, [this] { events += "connected "; });
        manager.loggedIn.add(this, [this] { events += "loggedIn "; });
        manager.charUpdated.add(this, [this] { events += "charUpdated "; });
        manager.disconnected.add(this, [this] { events += "disconnected "; });
        manager.adminMessage.add(this, [this](const std::string& text) { events += text + ' '; });
        manager.extensionResponse.add(this, [this](const ExtensionResponse& got) { events += got.command + ' '; });
        manager.loginError.add(this, [this](const LoginError& error) { errors.push_back(error.popupMsg); });
    }
    void track(const std::string& event, const Fields& fields) override {
        if (event == "SFSError") tracked += fields.choice + ';';
    }
    void trackPageView(const std::string&, const std::string&) override {}

    std::string events, tracked;
    std::vector<std::string> errors;
};

struct ManagedGame : SceneGame {
    explicit ManagedGame(rooms::ServerOptions options = {}) : rooms(options) {
        // The log takes the place of the tracking manager before install is called, so it gets the
        // errors of the first attempt too.
        shell->addManager<ITrackingManager>(log);
        profile = shell->currentProfile();
        profile->guid = "ann";
        profile->avatarFirstName = "Brave";
        profile->avatarLastName = "Fox";
        profile->look =
            LookConverter::playerLookFromLookData(LookConverter::lookDataFromLookString(TestRooms::defaultLook));
    }
    ~ManagedGame() {
        // These settings are static, and some tests pretend to be a phone or another site. The old
        // values were copied before the constructor's body ran.
        AppConfig::mobileOS = systemBefore;
        AppConfig::applicationUrl = urlBefore;
    }

    // Separate from the constructor, so that a test can first change answers, hosts or the device
    // that the manager will find.
    void install() {
        manager = rooms.install(*shell);
        log->watch(*manager);
    }
    void logIn() {
        if (!manager) install();
        // Clearing the log keeps the wait below from being satisfied by an earlier login.
        log->events.clear();
        manager->connect();
        REQUIRE(waitUntil([&] { return log->events.ends_with("charUpdated "); }));
    }
    static void skip(int64_t milliseconds) {
        // The first pass handles what is already waiting, so that timers start at the old time;
        // the second runs those that the step has made due.
        Loop::pass();
        Clock::step(milliseconds);
        Loop::pass();
    }
    // Returns how many such requests the manager has sent so far.
    size_t sent(const char* command) {
        // The mark travels behind all earlier requests on the same connection. Once the server has
        // recorded it, it has recorded them as well, and the count is complete.
        const size_t marks = rooms.requests("mark").size();
        manager->smartFox->send("mark");
        REQUIRE(waitUntil([&] { return rooms.requests("mark").size() > marks; }));
        return rooms.requests(command).size();
    }
    std::string firstError() {
        REQUIRE(waitUntil([&] { return !log->errors.empty(); }));
        return log->errors[0];
    }

    const Traces traces;
    TestRooms rooms;
    const Ref<ConnectionLog> log = make<ConnectionLog>();
    Ref<ProfileData> profile;
    Ref<SmartFoxManager> manager;
    const std::string systemBefore = AppConfig::mobileOS, urlBefore = AppConfig::applicationUrl;
};

constexpr char timedOut[] = "Your connection timed out, please try again later.";

} // namespace

TEST_CASE_FIXTURE(ManagedGame, "multiplayer manager: logs in once, and sends the look again whenever it is saved") {
    install();
    manager->connect();
    // This connects a second time while the first attempt is under way. The single run of signals
    // and the single question to the store show that the second call starts nothing new.
    logIn();
    CHECK(log->events == "connected loggedIn charUpdated ");
    CHECK(rooms.features->asked == std::vector<std::string>{"smartfox_test", "smartfox"});
    CHECK(rooms.server->userNames() == std::vector<std::string>{"ann"});
    CHECK(shell->smartFox()->mySelf()->variables.getText("char_name") == "Brave Fox");
    CHECK(manager->isInRoom());

    // Without a last name the next request has to contain the look alone, with no char_name.
    profile->avatarLastName.clear();
    const LookData look = LookConverter::lookDataFromLookString("1,255,255,255,100,3,1,2,4,11,bald,7,7,1,1,1,1,none:");
    shell->saveLook(look);
    REQUIRE(sent("UC") == 2);
    CHECK(rooms.requests("UC")[1].params ==
          KeyedObject().putText("char_look", LookConverter::getLookStringFromLookData(look)));

    // A minute without traffic shows that the login's timeout has ended, and that no PI is sent
    // unless idleMe asks for it.
    skip(60'000);
    CHECK(log->errors.empty());
    CHECK(sent("PI") == 0);
}

TEST_CASE_FIXTURE(ManagedGame, "multiplayer manager: hands on the responses that are not its own") {
    logIn();
    log->events.clear();
    for (const char* command : {"GS", "A_R", "S_CHG", "anything"}) rooms.server->respond("ann", command);
    rooms.server->sendAdminMessage("ann", "Bedtime!");
    // Responses arrive in the order they were sent, so when the last is there, the others have
    // been handled. GS and A_R are missing from the log because the manager deals with them
    // itself.
    REQUIRE(waitUntil([&] { return log->events.ends_with("! "); }));
    CHECK(log->events == "S_CHG anything Bedtime! ");
}

TEST_CASE_FIXTURE(ManagedGame, "multiplayer manager: statistics and the bots' numbers go to the console") {
    logIn();
    const Ref<Container> layer = shell->screenManager()->devToolsContainer;
    shell->devTools = make<devtools::DevTools>(layer, shell);
    shell->showConsole();
    const auto output = [&] {
        log->events.clear();
        manager->updateCharData(); // Its answer follows those to the earlier requests.
        REQUIRE(waitUntil([&] { return log->events.ends_with("charUpdated "); }));
        // The position of the text field in the layer belongs to the console's layout; the index
        // has to follow if that changes.
        return layer->childAt<TextField>(3)->text();
    };
    manager->updateLocation();
    // Four ants are asked for, but this client is the only user, so one is activated.
    manager->getAnts(4);
    CHECK(output() == "SFSAntFarm :: 1 ants activated out of 1 users.  Total Ants: 1");
    manager->clearAnts();
    CHECK(output() == "SFSAntFarm :: 1 ants cleared.");
    manager->stats();
    CHECK(output() == "1 total players.\n0 total rooms.\n0 total room migrations\n0 room migrations per second.");
}

TEST_CASE_FIXTURE(ManagedGame, "multiplayer manager: each failure gives one text, and leaves it ready to try again") {
    // Provides a port on which nobody listens.
    const RawServer closed(false);
    // Another client holds this name for the whole test, so a login under it is refused.
    const auto taken = rooms.logIn("taken");
    const MultiplayerHosts hosts = Deployment::current().multiplayer;
    std::string text, tracked;
    SUBCASE("no network") {
        shell->networkMonitor = make<NetworkMonitor>(); // It has not found any yet.
        text = "Network is not available! Please connect to the internet.";
    }
    SUBCASE("switched off") {
        rooms.features->answers["smartfox"] = FeatureStore::status("off");
        text = "Server is down for maintenence, please try again later.";
    }
    SUBCASE("nothing listens") {
        Deployment::current().multiplayer.port = closed.port;
        text = "Could not connect to the server!";
        tracked = "login error: unknown;";
    }
    SUBCASE("refused with a code that has no text of its own") {
        profile->guid = "taken";
        text = "You are already playing somewhere else.";
        tracked = "login error: code-6;";
    }
    install();
    manager->connect();
    CHECK(firstError() == text);
    // The failed attempt must not also time out later and give a second error.
    skip(60'000);
    CHECK(log->errors.size() == 1);
    CHECK(log->tracked == tracked);
    // An attempt that never got in has nothing to disconnect from, so that signal must not come.
    CHECK(log->events.find("disconnected") == std::string::npos);

    // From here every cause is taken away, whichever subcase has run, and the same manager has to
    // log in.
    if (shell->networkMonitor) shell->networkMonitor->statusUpdate.dispatch(true);
    rooms.features->answers["smartfox"] = FeatureStore::status("on");
    Deployment::current().multiplayer = hosts;
    profile->guid = "ann";
    logIn();
}

TEST_CASE("multiplayer manager: a full server") {
    // Built by hand instead of used as a fixture, because the limit has to be passed when the
    // server is created. The other client takes the only place.
    ManagedGame game({.maxUsers = 1});
    const auto other = game.rooms.logIn("other");
    game.install();
    game.manager->connect();
    CHECK(game.firstError() == "The server is full! Please try again later.");
}

TEST_CASE_FIXTURE(ManagedGame, "multiplayer manager: silence ends after six seconds") {
    // This one accepts connections but never answers.
    const RawServer silent;
    std::string tracked, events;
    SUBCASE("the data store never answers") { rooms.features->answers.clear(); }
    SUBCASE("its answer has no status") { rooms.features->answers["smartfox"].setData(ValueMap{}); }
    SUBCASE("its answer has no data") {
        rooms.features->answers["smartfox"] = MoxResponse();
        tracked = "feature status NA;";
    }
    SUBCASE("a phone without a host configuration") {
        AppConfig::mobileOS = AppConfig::ANDROID;
        rooms.features->hosts = nullptr;
    }
    SUBCASE("the server accepts the connection and says nothing") {
        Deployment::current().multiplayer.port = silent.port;
        events = "connected ";
    }
    install();
    manager->connect();
    // In the last subcase the connection has to be made before the clock moves; in the others no
    // signal is expected and the wait ends at once.
    REQUIRE(waitUntil([&] { return log->events == events; }));
    // The two steps enclose the limit: nothing at 5999 ms, the error at exactly 6000.
    skip(5999);
    CHECK(log->errors.empty());
    skip(1);
    CHECK(log->errors == std::vector<std::string>{timedOut});
    CHECK(log->tracked == tracked + "login error: timed out;");
    // Giving up also closes the connection that was left open.
    CHECK_FALSE(RoomClient::anyOpen());
}

TEST_CASE_FIXTURE(ManagedGame, "multiplayer manager: the host depends on the device and the site") {
    MultiplayerHosts& hosts = Deployment::current().multiplayer;
    // The assignment resets every host and keeps only the port. Just the chosen one is then
    // pointed at the local server, so a connection opens only if the manager picks that one.
    hosts = {.liveSites = {"one.example", "two.example"}, .port = hosts.port};
    rooms.features->hosts->sfsHost.clear();
    AppConfig::mobileOS = "";
    AppConfig::applicationUrl = "https://two.example/play";
    std::string* chosen = &hosts.developmentHost;
    SUBCASE("a live site") { chosen = &hosts.liveHost; }
    SUBCASE("another site") { AppConfig::applicationUrl = "https://three.example"; }
    SUBCASE("a phone") {
        AppConfig::mobileOS = AppConfig::ANDROID;
        chosen = &rooms.features->hosts->sfsHost;
    }
    *chosen = TestRooms::loopback;
    install();
    manager->connect();
    Loop::pass();
    CHECK(RoomClient::anyOpen());
}

TEST_CASE_FIXTURE(ManagedGame,
                  "multiplayer manager: test mode connects by itself, and the timers end with the connection") {
    // Set before install, as the manager asks about test mode by itself when it is created.
    rooms.features->answers["smartfox_test"] = FeatureStore::status("on");
    install();
    REQUIRE(waitUntil([&] { return manager->isLoggedIn(); }));
    CHECK(SmartFoxManager::TEST_MODE_ON);
    manager->idleMe();
    manager->stats(true);
    manager->stats(true);
    // Steps of one second let a repeating timer come due again and again, as it would in play.
    for (int second = 0; second < 20; ++second) skip(1000);
    CHECK(sent("PI") == 2);
    // Ten in twenty seconds is one every two seconds, although stats(true) was called twice.
    CHECK(sent("GS") == 10);
    manager->stats(false);
    skip(4000);
    // The one new request belongs to stats(false) itself. A timer still running would have added
    // two more in these four seconds.
    CHECK(sent("GS") == 11);

    // The timer runs again when the connection is lost, so the checks after the new login show
    // whether it was stopped.
    manager->stats(true);
    log->events.clear();
    rooms.server->kick("ann");
    REQUIRE(waitUntil([&] { return !manager->smartFox->isConnected(); }));
    CHECK_FALSE(manager->isInRoom());
    CHECK(log->events == "disconnected disconnected ");

    logIn();
    skip(9000);
    // Nine seconds would have been enough for four more requests from the old timer.
    CHECK(sent("GS") == 11);
    CHECK(sent("PI") == 2);
    CHECK(rooms.features->asked.size() == 3);
}

TEST_CASE_FIXTURE(ManagedGame, "multiplayer manager: only a phone disconnects when the app is left") {
    AppConfig::mobileOS = "";
    logIn();
    // The same signal is sent twice, first as a desktop and then as a phone, so only the device
    // makes the difference.
    stage->deactivated.dispatch();
    CHECK(manager->isLoggedIn());
    AppConfig::mobileOS = AppConfig::ANDROID;
    stage->deactivated.dispatch();
    // The signal comes at once, while the server needs a moment to notice that the user is gone.
    CHECK(log->events.ends_with("disconnected "));
    CHECK(waitUntil([&] { return rooms.server->userNames().empty(); }));
}

TEST_CASE_FIXTURE(ManagedGame, "multiplayer manager: an attempt that is given up stays quiet") {
    install();
    manager->connect();
    // Both ways out are taken before the loop has run again, so the attempt is still at its very
    // start.
    SUBCASE("disconnect") { manager->disconnect(); }
    SUBCASE("destroy") { shell->removeManager<SmartFoxManager>(); }
    // Far beyond the six seconds after which an abandoned attempt could still have reported a
    // timeout.
    skip(60'000);
    CHECK(log->errors.empty());
    CHECK_FALSE(RoomClient::anyOpen());
}

/*
 * Checks the room server with clients that connect to it over the loopback address. The clock is
 * held, so the server's time moves where a test steps it, while waitUntil measures real time as
 * messages travel. A test therefore sends, makes a round trip so that the server has dealt with
 * what came before, steps the clock if needed, and then looks at the responses that a client
 * collects by command. A message that must not come is checked after a round trip too, since by
 * then it would have arrived.
 */
#include "platform/base/Clock.h"
#include "platform/net/envelope.h"
#include "support/rooms.h"

#include <doctest/doctest.h>

using namespace platform;

namespace {

struct Rooms : TestRooms {
    explicit Rooms(rooms::ServerOptions options = {}) : TestRooms(options) { Clock::hold(); }
    ~Rooms() { Clock::release(); }

    static void sendToRoom(RoomClient& client, const char* command, const KeyedObject& params = {}) {
        client.send(command, params, client.lastJoinedRoom());
        roundTrip(client);
    }
    // Lets one period pass, and returns the state that the client gets.
    static KeyedObject nextState(TestClient& client) {
        // Takes in what is still under way before the list is cleared, so that the state returned
        // belongs to the period stepped here.
        roundTrip(client);
        client.responses["U"].clear();
        Clock::step(100);
        REQUIRE(waitUntil([&] { return !client.responses["U"].empty(); }));
        return client.responses["U"].back();
    }
    static KeyedObject movement(double x, double speed) {
        const KeyedObject point = KeyedObject().putFloat("x", x).putFloat("y", 5);
        return KeyedObject()
            .putObject("s", point)
            .putObject("m", KeyedObject().putFloat("x", speed).putFloat("y", 0).putFloat("a", 0).putFloat("b", 0))
            .putObject("g", KeyedObject(point).putBool("m", true).putFloat("t", 0.1));
    }
};

struct Refusal : Object {
    void note(int32_t given) { code = given; }
    int32_t code = 0;
};

} // namespace

TEST_CASE_FIXTURE(Rooms, "room server: the players of one scene know each other, and nobody else") {
    const auto ann = join("ann", "family", "Street"), bob = join("bob", "family", "Street", "bob's look");
    const auto far = join("far", "family", "Park"), spy = join("spy", "family", "Street", defaultLook, "S_OBV");
    roundTrip(*ann);
    CHECK(ann->lastJoinedRoom()->variables.has("type"));
    // ann's list leaves out spy, who came in with S_OBV, while spy's own list has all three.
    CHECK(ann->lastJoinedRoom()->users.size() == 2);
    CHECK(spy->lastJoinedRoom()->users.size() == 3);
    CHECK(far->lastJoinedRoom()->users.size() == 1);
    CHECK(ann->userById(bob->mySelf()->id)->variables.getText("char_look") == "bob's look");
    CHECK(bob->userByName("bob")->isMe);
    CHECK(ann->responses["T"].at(0).getInt("F") == 100);

    bob->send("UC", KeyedObject().putText("char_look", "new"));
    CHECK(waitUntil([&] { return ann->userByName("bob")->variables.getText("char_look") == "new"; }));
    CHECK(ann->userByName("bob")->variables.getText("char_name") == "bob");

    // Each subcase runs the test again from the start with new clients. Whichever way bob goes,
    // the last check expects ann to lose him.
    SUBCASE("leaving") {
        bob->leaveRoom();
        CHECK(waitUntil([&] { return !bob->lastJoinedRoom(); }));
    }
    SUBCASE("closing") { bob->disconnect(); }
    SUBCASE("moving on") {
        bob->send("joinScene",
                  KeyedObject().putText("type", "S_PUB").putText("island", "family").putText("scene", "Park"));
        CHECK(waitUntil([&] { return bob->userByName("far") != nullptr; }));
        CHECK_FALSE(bob->userByName("ann"));
        Clock::step(1000);
        roundTrip(*ann);
        CHECK(ann->responses["GS"].back().toString() == "{T_P: 4, T_R: 2, T_M: 1, MPS: 1}");
    }
    CHECK(waitUntil([&] { return !ann->userByName("bob"); }));
}

TEST_CASE_FIXTURE(Rooms, "room server: an action goes to the whole room, under the true sender's id") {
    const auto ann = join("ann", "family", "Street"), bob = join("bob", "family", "Street");
    const auto far = join("far", "family", "Park");
    Clock::step(42);
    // far isn't in this room, so its action must reach nobody. It is sent first: the lists
    // compared below would show it.
    far->send("A", KeyedObject().putText("AT", "S"), ann->lastJoinedRoom());
    roundTrip(*far);
    // ann claims bob's id, and the server puts her own in its place. T is 42, because the clock
    // has moved by that step alone.
    sendToRoom(*ann, "A", KeyedObject().putText("AT", "E").putInt("U_ID", bob->mySelf()->id));
    const KeyedObject relayed = KeyedObject().putText("AT", "E").putInt("U_ID", ann->mySelf()->id).putLong("T", 42);
    roundTrip(*bob);
    roundTrip(*far);
    CHECK(ann->responses["A"] == std::vector{relayed});
    CHECK(bob->responses["A"] == std::vector{relayed});
    CHECK(far->responses["A"].empty());
}

TEST_CASE_FIXTURE(Rooms, "room server: a state carries each update once, and loses no movement") {
    const auto ann = join("ann", "family", "Street");
    sendToRoom(*ann, "U", movement(10, 300).putLong("t", 1).putText("junk", "x"));
    Clock::step(30);
    sendToRoom(*ann, "U", KeyedObject().putLong("t", 2));
    // The two updates merge: the movement is from the first, t from the second, and junk is
    // dropped. R is 30, the time of the second update, and T is 30 + 100 = 130.
    CHECK(nextState(*ann) ==
          KeyedObject().putLong("T", 130).putObject("U_ann", movement(10, 300).putLong("t", 2).putLong("R", 30)));
    // Nothing came in this period, so ann's entry is there but empty.
    CHECK(nextState(*ann).toString() == "{T: 230L, U_ann: {}}");

    sendToRoom(*ann, "U", movement(20, 0).putLong("t", 3));
    CHECK(nextState(*ann).getBool("F") == true); // She has stopped.
    sendToRoom(*ann, "U", movement(NAN, 0).putLong("t", 4));
    // The movement with NAN is dropped, yet its t counts. It was sent after the states of 130, 230
    // and 330, hence R 330.
    CHECK(nextState(*ann).toString() == "{T: 430L, U_ann: {t: 4L, R: 330L}}");

    const auto late = join("late", "family", "Street");
    sendToRoom(*late, "F");
    const KeyedObject& full = late->responses["U"].at(0);
    CHECK(full.getBool("F") == true);
    // The last valid movement had x 20; the one with NAN has not replaced it.
    CHECK(full.getObject("U_ann")->getObject("s")->getFloat("x") == 20);
}

TEST_CASE_FIXTURE(Rooms, "room server: the state of a full room can be sent and read") {
    std::vector<Ref<TestClient>> crowd(rooms::ServerOptions().maxUsers);
    // Connecting, logging in and moving have a loop each, so the clients wait side by side and not
    // one after another.
    for (auto& client : crowd) {
        client = make<TestClient>();
        client->connect(loopback, server->port());
    }
    int number = 1000;
    for (const auto& client : crowd) {
        REQUIRE(waitUntil([&] { return client->isConnected(); }));
        // Four digits and the filling make a name of the greatest length, and so a state as large
        // as names can make it.
        const std::string name = std::to_string(++number) + std::string(envelope::maxNameLength - 4, 'x');
        client->logIn(name, "", app::AppConfig::multiplayerZone);
        client->send("joinScene", KeyedObject().putText("type", "S_PUB"));
    }
    for (const auto& client : crowd) {
        REQUIRE(waitUntil([&] { return client->lastJoinedRoom() != nullptr; }));
        client->send("U", movement(1, 1).putLong("t", 1), client->lastJoinedRoom());
    }
    REQUIRE(waitUntil([&] { return requests("U").size() == crowd.size(); }));
    CHECK(nextState(*crowd[0]).size() == crowd.size() + 1);
}

TEST_CASE("room server: logins are refused with a code, and nothing is served without one") {
    Rooms rooms({.maxUsers = 2});
    const auto ann = rooms.logIn("ann"), client = make<TestClient>();
    const auto refusal = make<Refusal>();
    client->loginError.add(refusal.get(), &Refusal::note);
    client->connect(Rooms::loopback, rooms.server->port());
    REQUIRE(waitUntil([&] { return client->isConnected(); }));
    // Sets the code back to 0, so that the next call waits for its own answer.
    const auto codeFor = [&](const std::string& name, const std::string& zone = app::AppConfig::multiplayerZone) {
        client->logIn(name, "", zone);
        REQUIRE(waitUntil([&] { return refusal->code; }));
        return std::exchange(refusal->code, 0);
    };
    // Goes out before any login of this client. Messages on one connection keep their order, so
    // once a refusal has come, this one has been dealt with too.
    client->send("GS");
    CHECK(codeFor("bob", "elsewhere") == 2);
    CHECK(codeFor(std::string(200, 'x')) == 3);
    CHECK(codeFor("ann") == 6);
    // Takes the second and last place, so that the next login is refused for want of room. An
    // empty name gets one made up.
    const auto guest = rooms.logIn("");
    CHECK(guest->mySelf()->name.starts_with("Guest"));
    CHECK(codeFor("bob") == 7);
    CHECK(rooms.requests("GS").empty());

    // client has not logged in and is dropped when its time is up; ann, who has, stays connected.
    Clock::step(31'000);
    CHECK(waitUntil([&] { return !client->isConnected(); }));
    CHECK(ann->isConnected());
}

TEST_CASE_FIXTURE(Rooms, "room server: bots are chosen among the test clients, the asker last") {
    const auto asker = logIn("asker"), player = logIn("player"), tester = logIn("tester");
    // UL marks a test client. player doesn't send it, so it must not be chosen.
    for (const auto& client : {asker, tester}) {
        client->send("UL");
        roundTrip(*client);
    }
    // Asking for 1 picks tester: the A_VP sent next reaches it and not the asker. Asking for 5
    // finds both test clients, and A_UT goes from 1 to 2.
    asker->send("A_GA", KeyedObject().putInt("A_N", 1));
    asker->send("A_VP", KeyedObject().putBool("A_VPO", true));
    asker->send("A_GA", KeyedObject().putInt("A_N", 5));
    asker->send("A_CA");
    for (const auto& client : {asker, player, tester}) roundTrip(*client);
    const auto& answers = asker->responses["A_R"];
    REQUIRE(answers.size() == 3);
    CHECK(answers[0].toString() == R"({A_RT: "activate", A_N: 1, A_UN: 3, A_UT: 1})");
    CHECK(answers[1].toString() == R"({A_RT: "activate", A_N: 1, A_UN: 3, A_UT: 2})");
    CHECK(answers[2].toString() == R"({A_RT: "deactivate", A_UN: 2})");
    CHECK(tester->responses["A_VP"].size() == 1);
    CHECK(tester->responses["A_DA"].size() == 1);
    CHECK(asker->responses["A_VP"].empty());
    CHECK(player->responses.size() == 1); // Only the round trip.
}

// The client against a server that misbehaves. tests/tools/room-server has it talk to one that doesn't.

#include "platform/net/RoomClient.h"

#include "platform/base/Error.h"
#include "platform/net/MessageStream.h"
#include "platform/net/cbor.h"
#include "platform/net/envelope.h"
#include "support/rawServer.h"
#include "support/traces.h"

#include <doctest/doctest.h>
#include <random>

using namespace platform;

namespace {

// Four bytes, most significant first: a body of 9 bytes is preceded by 0, 0, 0, 9.
std::string lengthPrefix(size_t length) {
    const uint32_t bigEndian = htonl(static_cast<uint32_t>(length));
    return {reinterpret_cast<const char*>(&bigEndian), sizeof bigEndian};
}
std::string framed(const std::string& body) { return lengthPrefix(body.size()) + body; }
std::string framed(const KeyedObject& message) { return framed(cbor::encode(message)); }

KeyedObject naming(const char* kind, int32_t id, const std::string& name) {
    return envelope::message(kind).putInt("id", id).putText("name", name);
}
KeyedObject responseTo(const std::string& command) { return envelope::message("response").putText("command", command); }

// Writes down its events.
struct WatchedClient : RoomClient {
    // Each event leaves a word and a space, so comparing the string checks the order too.
    // Responses go to a list of their own, from which deliver() can take its marker.
    WatchedClient() {
        connection.add(this, [this](bool succeeded) { events += succeeded ? "connected " : "failed "; });
        connectionLost.add(this, [this] { events += "lost "; });
        userEnterRoom.add(this, [this](RoomUser& user) { events += '+' + user.name + ' '; });
        userExitRoom.add(this, [this](RoomUser& user) { events += '-' + user.name + ' '; });
        roomVariablesUpdated.add(this, [this](Room& room) { events += room.variables.toString() + ' '; });
        extensionResponse.add(this,
                              [this](const ExtensionResponse& response) { commands.push_back(response.command); });
    }
    std::string events;
    std::vector<std::string> commands;
};

// A client that is logged in as "me", in a room with "ann".
struct ClientInRoom {
    // Sends the whole login in one write and waits until it is read, so a test starts with user 1,
    // "me", and user 2, "ann", in room 7 and with no events noted.
    ClientInRoom() {
        client->connect("127.0.0.1", server.port);
        REQUIRE(server.accept());
        deliver(framed(naming("loggedIn", 1, "me").putText("zone", "z")) + framed(naming("joining", 7, "room")) +
                framed(naming("userEntered", 2, "ann")) + framed(envelope::message("joined")));
        REQUIRE(client->lastJoinedRoom());
        client->events.clear();
    }
    // Returns once the client has read the bytes.
    void deliver(const std::string& bytes) {
        // Messages are handled in order, so once the trailing "end" is noted, everything ahead of
        // it has been handled. std::erase returns how many it removed, so the wait also takes the
        // marker out again.
        REQUIRE(server.write(bytes + framed(responseTo("end"))));
        REQUIRE(waitUntil([&] { return std::erase(client->commands, "end"); }));
    }
    bool losesConnection() const {
        return waitUntil([&] { return !client->isConnected(); });
    }

    const Traces traces;
    RawServer server;
    const Ref<WatchedClient> client = make<WatchedClient>();
};

} // namespace

TEST_CASE("room client: connecting answers later, by name too, and an abandoned attempt never does") {
    const Traces traces;
    const RawServer up, down(false);
    const auto client = make<WatchedClient>();
    client->connect("127.0.0.1", down.port);
    // The outcome must not be told from inside connect().
    CHECK(client->events == "");
    REQUIRE(waitUntil([&] { return !client->events.empty(); }));
    CHECK_FALSE(RoomClient::anyOpen());

    client->connect("localhost", down.port);
    // Replaces the attempt just begun, which would otherwise add a second "failed".
    client->connect("localhost", up.port);
    REQUIRE(waitUntil([&] { return client->isConnected(); }));
    client->disconnect();
    // A second call has nothing to end and adds no second "lost".
    client->disconnect();
    CHECK(client->events == "failed connected lost ");
}

TEST_CASE_FIXTURE(ClientInRoom, "room client: a message may arrive byte by byte, and be of the greatest length") {
    for (const char byte : framed(responseTo("slow"))) {
        CHECK(client->commands.empty());
        REQUIRE(server.write({&byte, 1}));
        Loop::pass();
    }
    KeyedObject longest = responseTo("long").putText("padding", std::string(1000, 'x'));
    // Measures the message with 1000 characters of padding, then adds what is left to the limit:
    // had it taken 1040 bytes, the padding would become the limit less 40. This is exact while
    // both padding lengths lie between 256 and 65535, where CBOR writes the length in equally many
    // bytes.
    longest.putText("padding", std::string(1000 + MessageStream::maxMessageSize - cbor::encode(longest).size(), 'x'));
    deliver(framed(longest));
    CHECK(client->commands == std::vector<std::string>{"slow", "long"});
}

TEST_CASE_FIXTURE(ClientInRoom, "room client: bad messages are dropped, and only the first few are logged") {
    // Besides unknown kinds and wrong types, these contradict the state the client is in: a second
    // login, a "joined" without a "joining", an id or a name already in the room.
    const KeyedObject bad[] = {
        {},
        envelope::message("dance"),
        naming("loggedIn", 5, "other").putText("zone", "elsewhere"),
        envelope::message("loginError").putInt("code", 7),
        envelope::message("joined"),
        naming("userEntered", 2, "same id"),
        naming("userEntered", 3, "ann"),
        naming("userEntered", 3, "me"),
        naming("userEntered", 3, ""),
        naming("userEntered", 3, std::string(10'000, 'x')),
        naming("userEntered", 3, "bob").putText("id", "3"),
        naming("userLeft", 9, "nobody"),
        naming("userVariables", 2, "ann").putInt("variables", 1),
        envelope::message("response").putInt("command", 1),
    };
    const size_t logged = traces.count();
    // An empty body and two bytes that are no message follow each entry, so 14 entries make 42 bad
    // frames, of which just ten leave a trace.
    for (const KeyedObject& message : bad) deliver(framed(message) + framed("") + framed("\xFF\xFF"));
    CHECK(traces.count() - logged == 10);
    CHECK(client->commands.empty());
    CHECK(client->currentZone() == "z");
    CHECK(client->lastJoinedRoom()->users.size() == 2);

    // A good message still gets through, and its event is the only one since the login.
    deliver(framed(envelope::message("roomVariables").putObject("variables", KeyedObject().putInt("n", 1))));
    CHECK(client->events == "{n: 1} ");
}

TEST_CASE_FIXTURE(ClientInRoom, "room client: the connection ends once, after the messages that came before") {
    // Whatever ends the connection, this earlier message must be told first, hence "-ann lost ".
    REQUIRE(server.write(framed(naming("userLeft", 2, "ann"))));
    SUBCASE("the server dies in the middle of a message") {
        // Nine bytes are the length prefix and five of the body.
        REQUIRE(server.write(framed(responseTo("cut")).substr(0, 9)));
        server.hangUp();
    }
    // The prefix alone must be enough; no body follows.
    SUBCASE("a message is too long") { REQUIRE(server.write(lengthPrefix(MessageStream::maxMessageSize + 1))); }
    SUBCASE("the server does not read") {
        // Makes sure that "-ann" is in before the client is given some 60 MB to send, which a
        // server that reads nothing leaves waiting.
        REQUIRE(waitUntil([&] { return !client->events.empty(); }));
        const KeyedObject load = KeyedObject().putText("M", std::string(60'000, 'x'));
        for (int i = 0; i < 1000; ++i) client->send("A", load);
    }
    REQUIRE(losesConnection());
    // Gives a second "lost" the chance to show up.
    Loop::pass();
    CHECK(client->events == "-ann lost ");
    CHECK(client->commands.empty());
    CHECK_FALSE(client->mySelf());
    CHECK_FALSE(client->lastJoinedRoom());
}

TEST_CASE_FIXTURE(ClientInRoom, "room client: a listener may disconnect while more messages wait") {
    client->userExitRoom.add(client.get(), &RoomClient::disconnect);
    // Both messages go out in one write, so "late" may already be read when the listener
    // disconnects; it must be dropped then.
    REQUIRE(server.write(framed(naming("userLeft", 2, "ann")) + framed(responseTo("late"))));
    REQUIRE(losesConnection());
    CHECK(client->commands.empty());
}

TEST_CASE_FIXTURE(ClientInRoom,
                  "room client: a flood is taken a little in each frame, and a room does not grow forever") {
    constexpr size_t count = 3000;
    std::string flood;
    for (size_t i = 0; i < count; ++i) flood += framed(responseTo("U"));
    std::string_view rest = flood;
    size_t before = 0, most = 0;
    REQUIRE(waitUntil([&] {
        rest.remove_prefix(server.offer(rest));
        // The largest growth between two rounds; at no more than 64 a round, 3000 messages need at
        // least 47.
        most = std::max(most, client->commands.size() - before);
        before = client->commands.size();
        return before == count;
    }));
    CHECK(most <= 64);

    flood.clear();
    // These are 990 newcomers with distinct ids and names, so nothing but the limit can keep them
    // out.
    for (int id = 10; id < 1000; ++id) flood += framed(naming("userEntered", id, std::to_string(id)));
    deliver(flood);
    CHECK(client->lastJoinedRoom()->users.size() == envelope::maxRoomUsers);
}

TEST_CASE_FIXTURE(ClientInRoom, "room client: random messages in random order break nothing") {
    const char* kinds[] = {"loggedIn", "loginError", "joining",       "joined",        "userEntered",
                           "userLeft", "response",   "roomVariables", "userVariables", "adminMessage"};
    // Doubled keys get two chances to be set: "id" is missing from about one message in 16, "zone"
    // from one in 4.
    const char* keys[] = {"id", "id", "name", "name", "zone", "variables", "command", "params", "code", "text"};
    const KeyedValue values[] = {1, 2, 3, int64_t(1), "me", "ann", "bob", KeyedObject().putInt("k", 1), 0.5f};
    std::mt19937 random(24);
    const int failedBefore = failedTurns();
    std::string bytes;
    for (int i = 0; i < 20'000; ++i) {
        KeyedObject message = envelope::message(kinds[random() % std::size(kinds)]);
        for (const char* key : keys)
            if (random() % 4) message.put(key, values[random() % std::size(values)]);
        std::string body = cbor::encode(message);
        // In text this bit switches between capital and small letters; in a CBOR head byte it
        // changes the type.
        if (random() % 8 == 0) body[random() % body.size()] ^= 0x20;
        bytes += framed(body);
    }
    deliver(bytes);
    // Shows that some of the messages were accepted, without which the checks below would prove
    // little.
    CHECK(client->events.find('+') != std::string::npos);
    CHECK(failedTurns() == failedBefore);
    CHECK(client->mySelf()->name == "me");
}

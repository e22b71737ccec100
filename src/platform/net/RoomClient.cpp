/*
 * Keeps a client's picture of one room server: its own user, the room and the users in it. Every
 * frame poll() advances the stream, decodes the messages and passes them to handle(), whose
 * handlers change that picture and then dispatch a signal. Requests go the other way through
 * write() and change nothing locally; only the server's messages do. The expected order is
 * connect, log in, then join, and a handler refuses a message that comes out of turn.
 */
#include "platform/net/RoomClient.h"

#include "platform/base/Loop.h"
#include "platform/base/trace.h"
#include "platform/net/MessageStream.h"
#include "platform/net/cbor.h"
#include "platform/net/envelope.h"

#include <algorithm>

namespace platform {

namespace {

// Messages beyond this stay in the stream for the next frame, so a busy server can't hold up the
// current one.
constexpr int maxMessagesPerFrame = 64;
constexpr int maxComplaints = 10; // Per connection, so that a server can't fill the log.

// Counts the clients that have a stream, including those still connecting. connect() raises it,
// and close() or the destructor lowers it.
int openRoomClients = 0;

struct Identity {
    int32_t id;
    std::string name;
};

// Used for users and rooms alike. A missing, empty or overlong name makes the whole identity
// invalid.
std::optional<Identity> identityIn(const KeyedObject& message) {
    const auto id = message.getInt(envelope::ID);
    const auto name = message.getText(envelope::NAME);
    if (!id || !name || name->empty() || name->size() > envelope::maxNameLength) return std::nullopt;
    return Identity{*id, *name};
}

// Moves an object out of a message. A missing one is empty.
KeyedObject takeObject(KeyedObject& message, std::string_view key) {
    // The key stays in the message with a moved-from object, so each object should be taken only
    // once.
    KeyedObject* object = message.getObject(key);
    return object ? std::move(*object) : KeyedObject();
}

// Takes the member to compare, so that one search serves both ids and names. Gives null if nobody
// matches.
template <class Field, class Key> Ref<RoomUser> findUser(const Room& room, Field field, const Key& key) {
    const auto found = std::ranges::find_if(room.users, [&](const Ref<RoomUser>& user) { return *user.*field == key; });
    return found == room.users.end() ? nullptr : *found;
}

} // namespace

RoomClient::RoomClient() = default;

RoomClient::~RoomClient() {
    if (stream_) --openRoomClients;
}

bool RoomClient::anyOpen() { return openRoomClients > 0; }

void RoomClient::connect(const std::string& host, uint16_t port) {
    disconnect();
    close(); // A listener may have connected again.
    stream_ = std::make_unique<MessageStream>(host, port);
    ++openRoomClients;
    complaints_ = 0;
    Loop::frame().add(this, &RoomClient::poll);
}

// The flag is saved because close() clears it, and the signal comes last so that a listener may
// connect again. Giving up an attempt that has not yet connected sends no signal.
void RoomClient::disconnect() {
    const bool wasConnected = connected_;
    close();
    if (wasConnected) connectionLost.dispatchInTurns();
}

void RoomClient::close() {
    // Makes repeated calls harmless to the count, which must fall once for each stream.
    if (!stream_) return;
    Loop::frame().remove(this, &RoomClient::poll);
    --openRoomClients;
    stream_ = nullptr;
    connected_ = false;
    zone_.clear();
    me_ = nullptr;
    room_ = nextRoom_ = nullptr;
}

// The reply arrives later in onLogin() or onLoginError(). The name in that reply, not the one
// requested here, becomes the client's own.
void RoomClient::logIn(const std::string& userName, const std::string& password, const std::string& zone,
                       const KeyedObject& parameters) {
    using namespace envelope;
    KeyedObject request = message(LOGIN);
    write(
        request.putText(NAME, userName).putText(PASSWORD, password).putText(ZONE, zone).putObject(PARAMS, parameters));
}

// The room stays set until the server reports that the client's own user has left.
void RoomClient::leaveRoom() {
    if (room_) write(envelope::message(envelope::LEAVE_ROOM).putInt(envelope::ROOM, room_->id));
}

void RoomClient::send(std::string_view command, const KeyedObject& params, const Room* room) {
    using namespace envelope;
    KeyedObject request = message(REQUEST);
    request.putText(COMMAND, command);
    if (!params.empty()) request.putObject(PARAMS, params);
    if (room) request.putInt(ROOM, room->id);
    write(request);
}

void RoomClient::write(const KeyedObject& message) {
    // Without a connection the request is dropped silently, and the test also protects stream_,
    // which may be null then.
    if (connected_ && !stream_->send(cbor::encode(message))) complain("a request could not be sent");
}

Ref<RoomUser> RoomClient::userById(int32_t id) const {
    // The client's own user is found even outside a room. Users of a room that is still being
    // joined are not found.
    if (me_ && me_->id == id) return me_;
    return room_ ? findUser(*room_, &RoomUser::id, id) : nullptr;
}

Ref<RoomUser> RoomClient::userByName(std::string_view name) const {
    if (me_ && me_->name == name) return me_;
    return room_ ? findUser(*room_, &RoomUser::name, name) : nullptr;
}

void RoomClient::poll() {
    stream_->poll();
    if (!connected_ && stream_->state() == MessageStream::Open) {
        connected_ = true;
        // Returning here lets listeners learn of the connection before the first message is
        // handled, in a later frame.
        return connection.dispatchInTurns(true);
    }
    // The condition is read again for each message, since after a disconnect stream_ is null and
    // after a reconnect it is a new stream that is not open yet.
    for (int count = 0; connected_ && count < maxMessagesPerFrame; ++count) { // A listener may disconnect.
        const std::optional<std::string_view> bytes = stream_->receive();
        if (!bytes) break;
        if (std::optional<KeyedObject> message = cbor::decode(*bytes)) handle(*message);
        else complain("dropped an unreadable message");
    }
    // The stream reports Closed only when its complete messages have been taken, so a loss can
    // surface some frames after it happened.
    if (!stream_ || stream_->state() != MessageStream::Closed) return;
    // Logged before closing, because the error text goes away with the stream.
    trace("RoomClient :: {}: {}", connected_ ? "connection lost" : "cannot connect", stream_->error());
    if (connected_) return disconnect();
    // Closing before the signal lets a listener start another attempt at once.
    close();
    connection.dispatchInTurns(false);
}

void RoomClient::handle(KeyedObject& message) {
    using namespace envelope;
    static constexpr std::pair<std::string_view, bool (RoomClient::*)(KeyedObject&)> handlers[] = {
        {RESPONSE, &RoomClient::onResponse},
        {LOGGED_IN, &RoomClient::onLogin},
        {LOGIN_ERROR, &RoomClient::onLoginError},
        {JOINING, &RoomClient::onJoining},
        {JOINED, &RoomClient::onJoined},
        {USER_ENTERED, &RoomClient::onUserEntered},
        {USER_LEFT, &RoomClient::onUserLeft},
        {ROOM_VARIABLES, &RoomClient::onRoomVariables},
        {USER_VARIABLES, &RoomClient::onUserVariables},
        {ADMIN_MESSAGE, &RoomClient::onAdminMessage},
    };
    const std::string kind = message.getText(KIND).value_or("");
    // A handler checks everything before it changes anything, and returns false for a message that
    // is malformed or out of turn. Such a message then gets the same complaint as one of an
    // unknown kind.
    for (const auto& [name, handler] : handlers)
        if (name == kind && (this->*handler)(message)) return;
    complain("dropped a bad message of the kind \"" + printable(kind) + '"');
}

void RoomClient::complain(std::string_view fault) {
    if (complaints_ == maxComplaints) return;
    // The tenth complaint announces the silence that follows it; connect() starts the count again.
    trace("RoomClient :: {}{}", fault, ++complaints_ == maxComplaints ? "; further faults are not logged" : "");
}

bool RoomClient::onLogin(KeyedObject& message) {
    const auto identity = identityIn(message);
    const auto zone = message.getText(envelope::ZONE);
    // me_ also serves as the mark of being logged in, so a second login on the same connection is
    // refused.
    if (me_ || !identity || !zone) return false;
    me_ = make<RoomUser>(identity->id, identity->name, true);
    zone_ = *zone;
    login.dispatchInTurns();
    return true;
}

bool RoomClient::onLoginError(KeyedObject& message) {
    const auto code = message.getInt(envelope::CODE);
    if (me_ || !code) return false;
    loginError.dispatchInTurns(*code, message.getText(envelope::TEXT).value_or(""));
    return true;
}

// Joining takes several messages: this one prepares nextRoom_, onUserEntered() fills it and
// onJoined() makes it current. A repeated one starts over with a new room.
bool RoomClient::onJoining(KeyedObject& message) {
    const auto identity = identityIn(message);
    if (!me_ || !identity) return false;
    nextRoom_ = make<Room>(identity->id, identity->name);
    nextRoom_->variables = takeObject(message, envelope::VARIABLES);
    nextRoom_->users = {me_};
    // The old room is cleared before its exit is announced, so room_ and nextRoom_ are never both
    // set.
    if (std::exchange(room_, nullptr)) userExitRoom.dispatchInTurns(*me_);
    return true;
}

bool RoomClient::onJoined(KeyedObject&) {
    if (!nextRoom_) return false;
    room_ = std::exchange(nextRoom_, nullptr);
    roomJoined.dispatchInTurns(*room_);
    return true;
}

bool RoomClient::onUserEntered(KeyedObject& message) {
    const auto identity = identityIn(message);
    // While joining, arrivals belong to the coming room.
    const Ref<Room> room = nextRoom_ ? nextRoom_ : room_;
    if (!identity || !room || room->users.size() >= envelope::maxRoomUsers) return false;
    // Refusing a duplicate id or name keeps both lookups unambiguous. The client's own user is in
    // the list and so is compared too.
    if (findUser(*room, &RoomUser::id, identity->id) || findUser(*room, &RoomUser::name, identity->name)) return false;
    const auto user = make<RoomUser>(identity->id, identity->name);
    user->variables = takeObject(message, envelope::VARIABLES);
    room->users.push_back(user);
    // Users who were there first are not announced one by one, since roomJoined presents the room
    // with all of them.
    if (!nextRoom_) userEnterRoom.dispatchInTurns(*user);
    return true;
}

bool RoomClient::onUserLeft(KeyedObject& message) {
    const auto id = message.getInt(envelope::ID);
    // Requiring a room matters because userById() finds the client's own user even without one.
    const Ref<RoomUser> user = id && room_ ? userById(*id) : nullptr;
    if (!user) return false;
    // When the client itself leaves, the whole room is dropped. The local reference keeps the user
    // alive for the signal in both cases.
    if (user->isMe) room_ = nullptr;
    else std::erase(room_->users, user);
    userExitRoom.dispatchInTurns(*user);
    return true;
}

bool RoomClient::onResponse(KeyedObject& message) {
    const auto command = message.getText(envelope::COMMAND);
    if (!me_ || !command) return false;
    // A response without parameters is valid and delivers an empty object.
    extensionResponse.dispatchInTurns({*command, takeObject(message, envelope::PARAMS)});
    return true;
}

bool RoomClient::onRoomVariables(KeyedObject& message) {
    if (!room_ || !message.getObject(envelope::VARIABLES)) return false;
    // Replaces the whole set, so variables absent from the message are gone. A message without the
    // set is refused rather than taken as empty.
    room_->variables = takeObject(message, envelope::VARIABLES);
    roomVariablesUpdated.dispatchInTurns(*room_);
    return true;
}

bool RoomClient::onUserVariables(KeyedObject& message) {
    const auto id = message.getInt(envelope::ID);
    // The client's own variables can be updated outside a room, other users' only in the current
    // one.
    const Ref<RoomUser> user = id ? userById(*id) : nullptr;
    if (!user || !message.getObject(envelope::VARIABLES)) return false;
    user->variables = takeObject(message, envelope::VARIABLES);
    userVariablesUpdated.dispatchInTurns(*user);
    return true;
}

bool RoomClient::onAdminMessage(KeyedObject& message) {
    const auto text = message.getText(envelope::TEXT);
    if (!me_ || !text) return false;
    adminMessage.dispatchInTurns(*text);
    return true;
}

} // namespace platform

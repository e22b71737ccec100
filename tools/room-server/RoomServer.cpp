/*
 * Serves logins, scene rooms and load-test commands from the frames of the event loop. Each update
 * takes new connections, reads a limited number of messages from every session, drops the sessions
 * that are over and then lets the rooms send their states. A session becomes a user when its login
 * gives it a nonzero id; until then only a login is heard. Requests that name a room go to that
 * room if the session is in it, and the others are served for the whole zone. Rooms come into
 * being with the first to join and vanish with the last to leave.
 */
#include "room-server/RoomServer.h"

#include "platform/base/Clock.h"
#include "platform/base/Loop.h"
#include "platform/net/envelope.h"

#include <algorithm>
#include <fmt/core.h>

namespace rooms {

using namespace envelope;
using namespace game::protocol;

namespace {
constexpr int maxRequestsPerUpdate = 16; // Of each client, so that none holds up the others.
constexpr int64_t loginTimeout = 30'000; // In milliseconds.
constexpr size_t maxVariableLength = 2048;
} // namespace

// The listener reads from options_ because the parameter has been moved from by then. This relies
// on options_ being declared before listener_.
RoomServer::RoomServer(ServerOptions options)
    : options_(std::move(options)), listener_(options_.address, options_.port) {
    Loop::frame().add(this, &RoomServer::update);
}

void RoomServer::update() {
    // Runs once when the Clock enters another second. If the total was 12 at the previous change
    // and is 17 now, the last second had 5 migrations.
    if (const int64_t second = Clock::milliseconds() / 1000; std::exchange(second_, second) != second)
        migrationsInLastSecond_ = migrations_ - std::exchange(migrationsBeforeThisSecond_, migrations_);
    accept();
    for (Session& session : sessions_) read(session);
    // Sessions are erased only here, after all have been read. Each leaves its room first, so that
    // the room doesn't keep a session that is about to be destroyed.
    sessions_.remove_if([this](Session& session) {
        if (!isOver(session)) return false;
        leaveRoom(session);
        if (session.id) logged.dispatch(printable(session.name) + " has gone");
        return true;
    });
    if (!sendsStates) return;
    for (SceneRoom& room : rooms_) room.sendStateIfDue();
}

// There is room for more connections than users, so that those who are too many can be told.
void RoomServer::accept() {
    while (sessions_.size() < 2 * options_.maxUsers) {
        std::unique_ptr<MessageStream> stream = listener_.accept();
        if (!stream) return;
        sessions_.push_back({std::move(stream), Clock::milliseconds()});
    }
}

bool RoomServer::isOver(const Session& session) const {
    return session.kicked || session.stream->state() == MessageStream::Closed ||
           (!session.id && Clock::milliseconds() - session.connectedAt > loginTimeout);
}

// What can't be read, or is not allowed in the session's state, is ignored.
void RoomServer::read(Session& session) {
    session.stream->poll();
    // What exceeds the limit waits for the next update: 40 waiting messages take three, with 16,
    // 16 and 8. Unreadable ones count as well.
    for (int count = 0; count < maxRequestsPerUpdate; ++count) {
        const std::optional<std::string_view> bytes = session.stream->receive();
        if (!bytes) return;
        // Undecodable bytes become an empty object, which has no kind and so matches no branch
        // below.
        const KeyedObject received = cbor::decode(*bytes).value_or(KeyedObject());
        const std::optional<std::string> kind = received.getText(KIND);
        // A message that names another room, such as one the client has already left, is dropped.
        const bool toOwnRoom = session.room && received.getInt(ROOM) == session.room->id;
        if (!session.id) {
            if (kind == LOGIN) logIn(session, received);
        } else if (kind == LEAVE_ROOM && toOwnRoom) {
            leaveRoom(session);
            session.send(message(USER_LEFT).putInt(ID, session.id));
        } else if (kind == REQUEST) {
            const KeyedObject* params = received.getObject(PARAMS);
            const Request request{session.name, received.getText(COMMAND).value_or(""),
                                  params ? *params : KeyedObject(), received.has(ROOM)};
            requested.dispatch(request);
            if (!request.toRoom) serveZone(session, request);
            else if (toOwnRoom) serveRoom(session, request);
        }
    }
}

// There are no accounts: a name belongs to whoever has it first.
void RoomServer::logIn(Session& session, const KeyedObject& login) {
    const auto refuse = [&](LoginFault code, std::string_view text) {
        session.send(message(LOGIN_ERROR).putInt(CODE, code).putText(TEXT, text));
    };
    // Users and rooms draw their ids from the same counter. A refused login uses one up too, so
    // the numbers can have gaps.
    const int32_t id = ++lastId_;
    std::string name = login.getText(NAME).value_or("");
    // This must come before the check for a taken name, because users() takes an empty name to
    // mean everybody.
    if (name.empty()) name = fmt::format("Guest#{}", id);
    if (login.getText(ZONE) != options_.zone) return refuse(UnknownZone, "There is no such zone.");
    if (name.size() > maxNameLength) return refuse(BadName, "The name is too long.");
    if (!users(name).empty()) return refuse(NameTaken, "You are already playing somewhere else.");
    if (users().size() >= options_.maxUsers) return refuse(Full, "The zone is full.");
    // From here on the session counts as a user. A refused one keeps id 0 and may try again until
    // the login timeout, which runs from the connection.
    session.id = id;
    session.name = name;
    session.send(session.description(LOGGED_IN).putText(ZONE, options_.zone));
    logged.dispatch(printable(name) + " has logged in");
}

void RoomServer::serveZone(Session& session, const Request& request) {
    const std::string& command = request.command;
    if (command == CMD_UPDATE_CHAR) updateCharacter(session, request.params);
    else if (command == CMD_UPDATE_LOC) session.hasLocation = true;
    else if (command == CMD_JOIN_SCENE) joinScene(session, request.params);
    else if (command == CMD_GET_STATS) session.respond(CMD_GET_STATS, statistics());
    else if (command == CMD_GET_ANTS)
        session.respond(CMD_ANT_RESPONSE, activateAnts(request.params.getInt(KEY_ANT_NUM).value_or(1), &session));
    else if (command == CMD_CLR_ANTS) session.respond(CMD_ANT_RESPONSE, clearAnts());
    else if (command == CMD_VIEW_PORT) setAntViewport(request.params.getBool(KEY_VIEW_PORT_ON).value_or(true));
}

// Needs a session that is in a room; read() has checked that.
void RoomServer::serveRoom(Session& session, const Request& request) {
    if (request.command == CMD_PLAYERUPDATE) session.room->takeUpdate(session, request.params);
    else if (request.command == CMD_PLAYERACTION) session.room->relay(session, request.params);
    else if (request.command == CMD_STATE_REQUEST) session.room->sendFullState(session);
}

void RoomServer::updateCharacter(Session& session, const KeyedObject& params) {
    // A text that is missing or too long leaves the old value in place.
    for (const Code key : {USER_CHAR_LOOK, USER_CHAR_NAME})
        if (const auto text = params.getText(key); text && text->size() <= maxVariableLength)
            session.variables.putText(key, *text);
    if (session.room) session.room->announceVariables(session);
    else session.send(session.description(USER_VARIABLES));
    session.respond(CMD_UPDATE_CHAR);
}

void RoomServer::joinScene(Session& session, const KeyedObject& params) {
    const auto type = params.getText(KEY_JOIN_TYPE);
    const std::string name =
        params.getText(KEY_JOIN_ISLAND).value_or("") + '/' + params.getText(KEY_JOIN_SCENE).value_or("");
    // A refused join gets no answer and leaves the session in its present room. A missing type is
    // refused here too, so the type can be dereferenced below.
    if ((type != SCENE_PUBLIC && type != SCENE_OBSERVED && type != SCENE_ANT) || name.size() > maxNameLength) return;
    // Counted before leaving, while the old room is still known. A first join or a return to the
    // same room is no migration.
    if (session.room && session.room->name != name) ++migrations_;
    leaveRoom(session);
    // Searched only after leaving, which may have erased the room. Someone who rejoins a room
    // alone therefore gets a new one with a new id.
    auto room = std::ranges::find(rooms_, name, &SceneRoom::name);
    if (room == rooms_.end()) room = rooms_.emplace(rooms_.end(), ++lastId_, name, options_.period);
    room->add(session, type == SCENE_OBSERVED);
    if (type == SCENE_ANT) session.isAnt = true;
    logged.dispatch(fmt::format("{} has joined {} as {}", printable(session.name), printable(name), *type));
}

// Erasing a room from the list doesn't move the others, so pointers to those stay valid.
void RoomServer::leaveRoom(Session& session) {
    if (session.room) session.room->remove(session);
    rooms_.remove_if([](const SceneRoom& room) { return room.empty(); });
}

KeyedObject RoomServer::statistics() {
    return KeyedObject()
        .putInt(KEY_TOTAL_PLAYERS, static_cast<int32_t>(users().size()))
        .putInt(KEY_TOTAL_ROOMS, static_cast<int32_t>(rooms_.size()))
        .putInt(KEY_MIGRATIONS, migrations_)
        .putInt(KEY_MIGRATIONS_PER_SECOND, migrationsInLastSecond_);
}

KeyedObject RoomServer::activateAnts(int32_t count, const Session* asker) {
    std::vector<Session*> all = users();
    // Puts the asker behind everyone else and keeps the rest in order of connection. Without an
    // asker nothing moves.
    std::ranges::stable_partition(all, [&](const Session* user) { return user != asker; });
    int32_t activated = 0;
    for (Session* user : all) {
        if (activated >= count || user->isAnt || !user->hasLocation) continue;
        user->isAnt = true;
        user->respond(CMD_ACTIVATE_ANT);
        ++activated;
    }
    // With five located users, one of them an ant already, a request for 3 reports 3 activated, 5
    // users and 4 ants in total.
    return KeyedObject()
        .putText(KEY_ANT_RESPONSE_TYPE, ANTS_ACTIVATED)
        .putInt(KEY_ANT_NUM, activated)
        .putInt(KEY_USER_NUM, static_cast<int32_t>(all.size()))
        .putInt(KEY_ANT_TOTAL, static_cast<int32_t>(std::ranges::count_if(all, &Session::isAnt)));
}

KeyedObject RoomServer::clearAnts() {
    int32_t cleared = 0;
    for (Session* user : users()) {
        // Reads and resets the flag in one step, so that only those who were ants are told and
        // counted.
        if (!std::exchange(user->isAnt, false)) continue;
        user->respond(CMD_DEACTIVATE_ANT);
        ++cleared;
    }
    return KeyedObject().putText(KEY_ANT_RESPONSE_TYPE, ANTS_DEACTIVATED).putInt(KEY_USER_NUM, cleared);
}

void RoomServer::setAntViewport(bool on) {
    for (const Session* user : users())
        if (user->isAnt) user->respond(CMD_VIEW_PORT, KeyedObject().putBool(KEY_VIEW_PORT_ON, on));
}

void RoomServer::respond(std::string_view user, std::string_view command, const KeyedObject& params) {
    for (const Session* session : users(user)) session->respond(command, params);
}

void RoomServer::sendAdminMessage(std::string_view user, std::string_view text) {
    for (const Session* session : users(user)) session->send(message(ADMIN_MESSAGE).putText(TEXT, text));
}

void RoomServer::kick(std::string_view user) {
    // Only marks the session, since a listener may call this while update() is still going through
    // the list. The next sweep in update() removes it.
    for (Session* session : users(user)) session->kicked = true;
}

std::vector<std::string> RoomServer::userNames() {
    std::vector<std::string> names;
    for (const Session* session : users()) names.push_back(session->name);
    return names;
}

// Connections that haven't logged in are left out. The pointers hold until update() erases the
// session, because a list doesn't move its elements. logIn() keeps names unique, so a name that
// isn't empty finds one user at most.
std::vector<Session*> RoomServer::users(std::string_view name) {
    std::vector<Session*> found;
    for (Session& session : sessions_)
        if (session.id && (name.empty() || session.name == name)) found.push_back(&session);
    return found;
}

} // namespace rooms

/*
 * Keeps the members of one scene's room in step with each other. Sessions enter through add(), and
 * their updates overwrite one stored movement per member. sendStateIfDue() gathers what has come
 * in since the last state into one message, at most once per period, while actions go out to
 * everybody at once. The methods for updates, variables and leaving look the session up in the
 * member list and rely on finding it there.
 */
#include "room-server/SceneRoom.h"

#include "game/multiplayer/protocol.h"
#include "platform/base/Clock.h"
#include "platform/net/envelope.h"

#include <algorithm>

namespace rooms {

using namespace envelope;
using namespace game::protocol;

namespace {

// Copies the given floats of an update's part into the movement. Returns false unless all of them are there.
bool copyFloats(const KeyedObject& update, Code part, std::initializer_list<Code> keys, KeyedObject& movement) {
    const KeyedObject* given = update.getObject(part);
    KeyedObject copy;
    for (const Code key : keys)
        if (const auto number = given ? given->getFloat(key) : std::nullopt) copy.putFloat(key, *number);
    // A missing part and a missing float end alike: the copy has fewer entries than there are
    // keys, and the movement stays untouched. This only works if the keys differ from each other.
    if (copy.size() < keys.size()) return false;
    movement.putObject(part, std::move(copy));
    return true;
}

// Only the known keys are passed on, so that no player can make the room's state too long to send.
std::optional<KeyedObject> movementIn(const KeyedObject& update) {
    KeyedObject movement;
    if (!copyFloats(update, KEY_SPATIAL, {KEY_X, KEY_Y}, movement) ||
        !copyFloats(update, KEY_MOTION, {KEY_VELOCITY_X, KEY_VELOCITY_Y, KEY_ACCEL_X, KEY_ACCEL_Y}, movement))
        return std::nullopt;
    // An avatar that has never walked has no target.
    const KeyedObject* target = update.getObject(KEY_TARGET);
    const bool hasTarget = copyFloats(update, KEY_TARGET, {KEY_X, KEY_Y, KEY_MOVE_TIME}, movement);
    // The player's own position with a move time of 0 stands in for the target, so a movement has
    // all three parts in any case.
    if (!hasTarget)
        movement.putObject(KEY_TARGET, KeyedObject(*movement.getObject(KEY_SPATIAL)).putFloat(KEY_MOVE_TIME, 0));
    // If hasTarget is set, `target` can't be null, since copyFloats() has just found its floats
    // there. A missing flag counts as false.
    movement.getObject(KEY_TARGET)
        ->putBool(KEY_MOVE_TO_TARGET, hasTarget && target->getBool(KEY_MOVE_TO_TARGET) == true);
    return movement;
}

// Expects a movement built by movementIn(), since the motion part is used without a check.
// Acceleration does not count.
bool isAtRest(const KeyedObject& movement) {
    const KeyedObject& motion = *movement.getObject(KEY_MOTION);
    return motion.getFloat(KEY_VELOCITY_X) == 0 && motion.getFloat(KEY_VELOCITY_Y) == 0;
}

} // namespace

// The first state is due one period after the opening. The period must not be 0, since
// sendStateIfDue() divides by it.
SceneRoom::SceneRoom(int32_t id, std::string name, int32_t period)
    : id(id), name(std::move(name)), period_(period), openedAt_(Clock::milliseconds()), nextState_(period) {}

int64_t SceneRoom::clock() const { return Clock::milliseconds() - openedAt_; }

// The newcomer hears of the players already present between the two join messages, and of the
// room's clock after them.
void SceneRoom::add(Session& session, bool observer) {
    const KeyedObject variables = KeyedObject().putText(ROOM_TYPE, SCENE_PUBLIC);
    session.send(message(JOINING).putInt(ID, id).putText(NAME, name).putObject(VARIABLES, variables));
    for (const Member& member : members_)
        if (!member.observer) session.send(member.session->description(USER_ENTERED));
    session.send(message(JOINED));
    session.respond(TIMESTAMP_SCENE_CLOCK, clockMessage());

    // The broadcast comes before the newcomer is listed, so it does not get its own entry.
    if (!observer) broadcast(session.description(USER_ENTERED));
    members_.push_back({&session, observer});
    session.room = this;
}

KeyedObject SceneRoom::clockMessage() const {
    return KeyedObject().putLong(TIMESTAMP_SCENE_CLOCK, clock()).putInt(UPDATE_FREQUENCY, period_);
}

void SceneRoom::remove(Session& session) {
    const auto member = std::ranges::find(members_, &session, &Member::session);
    // Read before the erase, which invalidates the iterator. The broadcast follows the erase, so
    // the leaving session is not told of its own departure.
    const bool observer = member->observer;
    members_.erase(member);
    session.room = nullptr;
    if (!observer) broadcast(message(USER_LEFT).putInt(ID, session.id));
}

void SceneRoom::announceVariables(const Session& session) const {
    const KeyedObject update = session.description(USER_VARIABLES);
    // An observer's variables go back to itself alone, because the others do not know that it
    // exists.
    if (std::ranges::find(members_, &session, &Member::session)->observer) session.send(update);
    else broadcast(update);
}

// An update with only a stamp leaves a movement that no state has carried yet in place.
void SceneRoom::takeUpdate(const Session& sender, const KeyedObject& update) {
    Member& member = *std::ranges::find(members_, &sender, &Member::session);
    const std::optional<int64_t> stamp = update.getLong(TIMESTAMP_PLAYERUPDATE_SENT);
    if (!stamp) return;
    if (std::optional<KeyedObject> movement = movementIn(update)) {
        member.moved = true;
        // Only the latest movement counts: a player who stops and walks on before the next state
        // is not marked as stopped.
        member.stopped = isAtRest(*movement);
        member.latest = std::move(*movement);
    }
    member.updated = true;
    // The stamps go in last, because a new movement has replaced the whole object.
    member.latest.putLong(TIMESTAMP_PLAYERUPDATE_SENT, *stamp).putLong(TIMESTAMP_PLAYERUPDATE_RECIEVED, clock());
}

// The action is taken by value, since the sender's id and the time are added to it. The sender
// receives its own action too.
void SceneRoom::relay(const Session& sender, KeyedObject action) const {
    broadcast(
        response(CMD_PLAYERACTION, action.putInt(KEY_USER_ID, sender.id).putLong(TIMESTAMP_SCENE_CLOCK, clock())));
}

// A state in which a player comes to rest must not be dropped, since no later one repeats where.
void SceneRoom::sendStateIfDue() {
    if (clock() < nextState_) return;
    // Skips the states that were missed instead of sending them in a burst. With a period of 100,
    // a due time of 100 and a clock at 350, it adds (250 / 100 + 1) * 100 = 300, so the next state
    // is due at 400.
    nextState_ += ((clock() - nextState_) / period_ + 1) * period_;
    KeyedObject state = KeyedObject().putLong(TIMESTAMP_SCENE_CLOCK, clock());
    for (Member& member : members_) {
        if (member.observer) continue;
        // A player without news still gets an empty entry. One who sent only a stamp gets an entry
        // with the stamps but without the movement, which an earlier state has already carried.
        KeyedObject entry = member.updated ? member.latest : KeyedObject();
        if (!member.moved)
            for (const Code part : {KEY_SPATIAL, KEY_MOTION, KEY_TARGET}) entry.erase(part);
        state.putObject(PREFIX_USER + member.session->name, std::move(entry));
        if (member.stopped) state.putBool(KEY_FULL_STATE, true);
        member.updated = member.moved = member.stopped = false;
    }
    broadcast(response(CMD_PLAYERUPDATE, state));
}

// The clock comes first, for a view that has started after the join.
void SceneRoom::sendFullState(const Session& session) const {
    session.respond(TIMESTAMP_SCENE_CLOCK, clockMessage());
    // The members' flags stay as they are, so the next regular state still carries to everybody
    // what is new.
    KeyedObject state = KeyedObject().putLong(TIMESTAMP_SCENE_CLOCK, clock()).putBool(KEY_FULL_STATE, true);
    for (const Member& member : members_)
        if (!member.observer) state.putObject(PREFIX_USER + member.session->name, member.latest);
    session.respond(CMD_PLAYERUPDATE, state);
}

// Encodes the message once and sends the same bytes to all members, observers included.
void SceneRoom::broadcast(const KeyedObject& message) const {
    const std::string bytes = cbor::encode(message);
    for (const Member& member : members_) member.session->stream->send(bytes);
}

} // namespace rooms

/*
 * Takes a scene from the login into its shared room and carries packets both ways. The steps are
 * logging in, making the look known to the server, joining, and entering once the room has
 * answered; the first two are skipped if they are done already. Incoming actions and updates are
 * queued in the SFSceneState for the systems, while the clock and scene changes take effect at
 * once. Outgoing packets pass through sendToRoom(), and actions and updates are stamped with the
 * scene clock before that. Losing the connection or destroying the group removes the characters.
 */
#include "game/multiplayer/SFSceneGroup.h"

#include "engine/ShellApi.h"
#include "game/multiplayer/Chat.h"
#include "game/multiplayer/Emotes.h"
#include "game/multiplayer/SFSceneObjectSystem.h"
#include "game/multiplayer/SFScenePlayerSystem.h"
#include "game/multiplayer/SFSceneStateSystem.h"
#include "game/multiplayer/SignalMeter.h"
#include "game/multiplayer/SmartFoxManager.h"
#include "game/multiplayer/protocol.h"
#include "game/multiplayer/untrusted.h"
#include "game/scene/template/GameScene.h"
#include "game/ui/popup/ConfirmationDialogBox.h"
#include "platform/base/trace.h"

#include <cassert>

namespace game {

SFSceneGroup::SFSceneGroup(bool debug, int64_t startTime, int64_t joinTime, int32_t updateFrequency)
    : clock_{.startTime = startTime, .joinTime = joinTime, .updateFrequency = updateFrequency} {
    id = GROUP_ID;
    DEBUG = debug;
}

SFSceneGroup::~SFSceneGroup() = default;

Ref<GameScene> SFSceneGroup::scene() const { return scene_.get(); }
Ref<Emotes> SFSceneGroup::emotes() const { return emotes_.get(); }
Ref<Chat> SFSceneGroup::chat() const { return chat_.get(); }

void SFSceneGroup::added() {
    scene_ = dynamic_cast<GameScene*>(parent().get());
    assert(scene_);
    manager_ = shellApi->smartFoxManager();
    client_ = manager_->smartFox;

    addSystem(make<SFSceneStateSystem>(*this));
    addSystem<SFSceneObjectSystem>();
    addSystem(make<SFScenePlayerSystem>(*this));
    state_ = getGroupEntityComponent<SFSceneState>();
    signalMeter_ = addChildGroup(make<SignalMeter>(scene_->overlayContainer));

    manager_->loginError.add(this, &SFSceneGroup::showLoginError);
    if (manager_->isLoggedIn()) return checkCharData();
    // Connected before connect() is called, as is the error handler, so that neither outcome of
    // the login is missed.
    manager_->loggedIn.addOnce(this, &SFSceneGroup::checkCharData);
    if (!client_->isConnected()) manager_->connect();
}

void SFSceneGroup::destroy() {
    // The characters go before the base class takes the group down, because their removal still
    // works through the group and may have to stop an emote of the avatar.
    removeAllPlayers(DONT_WAIT);
    state_ = nullptr;
    objectRecieved.removeAll();
    Group::destroy();
}

// --- Joining

void SFSceneGroup::checkCharData() {
    if (serverKnowsLook()) return join();
    // The order matters: an answer that came before the listener was connected would leave the
    // group waiting.
    manager_->charUpdated.addOnce(this, &SFSceneGroup::join);
    manager_->updateCharData();
}

bool SFSceneGroup::serverKnowsLook() const {
    const Ref<RoomUser> me = client_->mySelf();
    return me && me->variables.has(protocol::USER_CHAR_LOOK);
}

void SFSceneGroup::join() {
    using namespace protocol;
    // The look may have been sent and still be absent from the user's variables. It is then sent
    // once more, but joining does not wait for it.
    if (!serverKnowsLook()) manager_->updateCharData();
    client_->roomJoined.addOnce(this, &SFSceneGroup::enterRoom);
    // The handlers are in place before the join, so a clock message that comes early is kept,
    // while inRoom_ holds back the packets about players until enterRoom().
    client_->extensionResponse.add(this, &SFSceneGroup::received);
    client_->userVariablesUpdated.add(this, &SFSceneGroup::dress);
    manager_->disconnected.addOnce(this, &SFSceneGroup::disconnected);
    manager_->joinScene(SCENE_PUBLIC);
}

void SFSceneGroup::enterRoom() {
    inRoom_ = true;
    createPlayer(client_->mySelf());
    emotes_ = addChildGroup(make<Emotes>(*this));
    chat_ = addChildGroup(make<Chat>(*this));
    // inRoom_ has to be set before this request, or received() would drop the answer.
    sendToRoom(protocol::CMD_STATE_REQUEST, {});
    client_->userEnterRoom.add(this, &SFSceneGroup::userEntered);
    client_->userExitRoom.add(this, &SFSceneGroup::userExited);
    manager_->adminMessage.add(this, &SFSceneGroup::showMessage);
}

void SFSceneGroup::disconnected() {
    trace("SFSceneGroup :: the connection to the room server is lost");
    inRoom_ = false;
    removeAllPlayers(WAIT); // A system that is walking over them may have noticed the loss.
    // The connection can be lost between join() and enterRoom(), when there are no emotes yet.
    if (emotes_) removeGroup(emotes_.get());
    emotes_ = nullptr;
}

bool SFSceneGroup::inSFScene() {
    const Ref<Room> room = client_->lastJoinedRoom();
    const bool sceneRoom = room && room->variables.has(protocol::ROOM_TYPE);
    // isInRoom() is asked first, whatever the other two conditions say. As it may dispatch
    // `disconnected`, the characters can disappear during this call, so a caller must not rely on
    // them still being in the room afterwards.
    return manager_->isInRoom() && sceneRoom && !leaving_;
}

// --- Receiving

void SFSceneGroup::received(const ExtensionResponse& response) {
    using namespace protocol;
    const auto& [command, params] = response;
    if (command == TIMESTAMP_SCENE_CLOCK) return clock_.set(params);
    if (command == CMD_CHANGE_SCENE) return changeScene(params.getText(KEY_SCENE_CLASS).value_or(""));
    if (!inRoom_) return; // Until then, packets come from the room of the previous scene.
    if (command == CMD_PLAYERACTION) return state_->addAction(params);
    if (command != CMD_PLAYERUPDATE) return;
    // Measured on arrival and not when the state is played, so that the time in the queue does not
    // count as lag.
    measureLag(params);
    state_->addState(params);
}

// The lag is the age of the own update in the state, less the time for which the server has held it.
void SFSceneGroup::measureLag(const KeyedObject& state) {
    using namespace protocol;
    const Ref<RoomUser> me = client_->mySelf();
    const KeyedObject* entry = me ? state.getObject(SFSceneState::entryKey(me->name)) : nullptr;
    if (!entry) return;
    const auto sent = entry->getLong(TIMESTAMP_PLAYERUPDATE_SENT);
    const auto arrived = entry->getLong(TIMESTAMP_PLAYERUPDATE_RECIEVED);
    const auto returned = state.getLong(TIMESTAMP_SCENE_CLOCK);
    // An incomplete packet leaves the last estimate as it was.
    if (!sent || !arrived || !returned) return;
    const auto cut = [](int64_t time) { return static_cast<uint32_t>(time); }; // Unsigned, so that nothing overflows.
    // Each difference is taken between two times of the same clock, so the clocks need not agree.
    // An update sent at 1000 and seen again at 1090 is 90 old; if the server got it at 5000 and
    // returned it at 5030, the lag is 60. Cutting to 32 bits drops the same multiple from both
    // times, so the result holds as long as it fits.
    lag_ = static_cast<int32_t>(cut(clock_.now()) - cut(*sent) - (cut(*returned) - cut(*arrived)));
}

void SFSceneGroup::changeScene(const std::string& className) {
    if (const SceneTarget target(className); target) shellApi->loadScene(target);
    else trace("SFSceneGroup :: the server has named no scene: {}", printable(className));
}

void SFSceneGroup::updateSignalHUD(double value) { signalMeter_->setValue(value); }

void SFSceneGroup::showLoginError(const LoginError& error) { showMessage(error.popupMsg); }

void SFSceneGroup::showMessage(const std::string& text) {
    constexpr size_t maxOpenMessages = 3;
    // Boxes that are gone or about to go are dropped first, so that only open ones count. With
    // three open, a fourth message is traced and not shown.
    std::erase_if(messages_, [](const Weak<Group>& box) { return !box || box->removalPending; });
    if (messages_.size() >= maxOpenMessages)
        return trace("SFSceneGroup :: too many messages to show: {}", printable(text));
    const std::string markup = untrusted::plainText(text);
    messages_.push_back(scene_->open<ConfirmationDialogBox>(Confirmation{.buttons = 1, .text = markup, .modal = true}));
}

// --- Sending

void SFSceneGroup::sendToRoom(std::string_view command, const KeyedObject& params) {
    // Without a room the packet is dropped silently. The kind of room is not checked here; callers
    // to whom it matters ask inSFScene() first.
    if (const Ref<Room> room = client_->lastJoinedRoom()) client_->send(command, params, room);
}

// Taken by value, because stampObj() writes into the packet.
void SFSceneGroup::sendAction(KeyedObject action) { sendToRoom(protocol::CMD_PLAYERACTION, stampObj(action)); }

void SFSceneGroup::sendUpdate(KeyedObject update) {
    if (inSFScene()) sendToRoom(protocol::CMD_PLAYERUPDATE, stampObj(update));
}

void SFSceneGroup::shareObject(const ValueMap& object, const Entity* target) {
    using namespace protocol;
    if (!inSFScene()) return;
    KeyedObject action;
    action.putText(KEY_ACTION_TYPE, TYPE_PLAYER_SHARED_OBJ).putObject(KEY_GEN_OBJECT, KeyedObject::fromMap(object));
    // The target must have an SFScenePlayer. Without a target the key is left out altogether.
    if (target) action.putInt(KEY_TARGET_USER_ID, target->get<SFScenePlayer>()->user->id);
    sendAction(std::move(action));
}

void SFSceneGroup::inviteToGame(KeyedObject invitation) {
    if (inSFScene()) sendAction(std::move(invitation));
}

// Goes directly to sendToRoom(), so unlike an action it carries no stamp.
void SFSceneGroup::handshakePlayer(const Entity& player) {
    using namespace protocol;
    if (inSFScene())
        sendToRoom(CMD_PLAYER_HSHAKE, KeyedObject().putInt(KEY_TARGET_USER_ID, player.get<SFScenePlayer>()->user->id));
}

} // namespace game

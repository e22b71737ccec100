/*
 * Runs the client as a load-test bot: it joins the room for ants once the server knows the
 * avatar's look, and then marks the avatar with SFAnt, which makes SFAntSystem report it. Commands
 * from the server set the static flags, so a group in a later scene starts in the mode that was
 * set last. Observing takes the mark and the system away again and adds a group that shows the
 * room's players.
 */
#include "game/multiplayer/SFAntGroup.h"

#include "engine/ShellApi.h"
#include "game/multiplayer/SFAntSystem.h"
#include "game/multiplayer/SFViewportGroup.h"
#include "game/multiplayer/SmartFoxManager.h"
#include "game/multiplayer/protocol.h"
#include "game/scene/template/GameScene.h"

namespace game {

namespace {

bool isArcade(const ShellApi& shellApi) { return shellApi.sceneName == "Arcade"; }

void startAntFarm(GameScene& scene) {
    // Both paths of addTo() end here, so two calls that waited for the same login still add one
    // group.
    if (!SmartFoxManager::TEST_MODE_ON || isArcade(*scene.shellApi) || scene.getGroupById(SFAntGroup::GROUP_ID)) return;
    scene.shellApi->smartFoxManager()->updateLocation();
    scene.addChildGroup(make<SFAntGroup>());
}

} // namespace

void SFAntGroup::addTo(GameScene& scene) {
    const Ref<SmartFoxManager> manager = scene.shellApi->smartFoxManager();
    if (manager->isLoggedIn()) return startAntFarm(scene);
    manager->loggedIn.addOnce(
        &scene, [](const Weak<GameScene>& waiting) { startAntFarm(*waiting); }, Weak(&scene));
}

void SFAntGroup::added() {
    manager_ = shellApi->smartFoxManager();
    client_ = manager_->smartFox;
    client_->extensionResponse.add(this, &SFAntGroup::received);
    // The flag may stem from an earlier scene. The group then gets neither the room handlers nor
    // the system, but it still listens for commands, which were connected above.
    if (viewportOn) return observe();
    if (active) activate();
    client_->roomJoined.add(this, &SFAntGroup::roomJoined);
    client_->userExitRoom.add(this, &SFAntGroup::userExited);
    addSystem(make<SFAntSystem>(client_, this));
}

void SFAntGroup::received(const ExtensionResponse& response) {
    using namespace protocol;
    const auto& [command, params] = response;
    if (command == TIMESTAMP_SCENE_CLOCK) {
        clock_.set(params);
    } else if (command == CMD_ACTIVATE_ANT) {
        active = true;
        activate();
    } else if (command == CMD_DEACTIVATE_ANT) {
        active = false;
        deactivate();
    } else if (command == CMD_VIEW_PORT) {
        viewportOn = params.getBool(KEY_VIEW_PORT_ON).value_or(false);
        if (viewportOn) observe();
    }
}

void SFAntGroup::activate() {
    manager_->disconnected.addOnce(this, &SFAntGroup::deactivate);
    const Ref<RoomUser> me = client_->mySelf();
    if (me && me->variables.has(protocol::USER_CHAR_LOOK)) return joinAsAnt();
    // Connected before the request, so that even an immediate answer leads to the join.
    manager_->charUpdated.addOnce(this, &SFAntGroup::joinAsAnt);
    manager_->updateCharData();
}

// Only the mark goes. The client stays in its room and the system stays in the group, but without
// SFAnt it has no avatar to report. A later activation joins again, and roomJoined() puts the mark
// back.
void SFAntGroup::deactivate() {
    if (shellApi->player) shellApi->player->remove<SFAnt>();
}

void SFAntGroup::joinAsAnt() { manager_->joinScene(protocol::SCENE_ANT); }

// The bot may have been stopped while it was joining.
void SFAntGroup::roomJoined() {
    if (isArcade(*shellApi)) return;
    if (viewportOn) observe();
    else if (active && shellApi->player) shellApi->player->add(make<SFAnt>());
}

void SFAntGroup::userExited(RoomUser& user) {
    if (user.isMe && !active && !viewportOn) deactivate();
}

void SFAntGroup::observe() {
    client_->roomJoined.remove(this, &SFAntGroup::roomJoined);
    client_->userExitRoom.remove(this, &SFAntGroup::userExited);
    // An avatar with the mark has already joined as an ant, so the players can be shown at once
    // with this group's clock. Otherwise a room is joined first, and the view starts with an empty
    // clock. Once the scene shows the room, a further call changes nothing.
    if (shellApi->player && shellApi->player->remove<SFAnt>()) {
        removeSystem<SFAntSystem>();
        addViewport(clock_);
    } else if (!showsRoom()) {
        client_->roomJoined.addOnce(this, &SFAntGroup::observerJoined);
        manager_->joinScene(protocol::SCENE_OBSERVED);
    }
}

void SFAntGroup::observerJoined() { addViewport({}); }

void SFAntGroup::addViewport(const SceneClock& clock) {
    if (showsRoom()) return;
    // The new group has missed the clock message that this one received, so the times are handed
    // over.
    parent()->addChildGroup(make<SFViewportGroup>(false, clock.startTime, clock.joinTime, clock.updateFrequency));
}

bool SFAntGroup::showsRoom() const { return parent()->getGroupById(SFSceneGroup::GROUP_ID); }

} // namespace game

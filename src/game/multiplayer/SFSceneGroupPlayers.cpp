// The operations of SFSceneGroup that look after the characters of the room's users.

#include "engine/ShellApi.h"
#include "engine/components/Spatial.h"
#include "engine/components/Viewport.h"
#include "game/components/animation/RigAnimation.h"
#include "game/components/hit/colliders.h"
#include "game/components/motion/CharacterMotionControl.h"
#include "game/components/motion/CharacterMovement.h"
#include "game/components/scene/SceneInteraction.h"
#include "game/dialog/Dialog.h"
#include "game/fsm/states/stateSets.h"
#include "game/multiplayer/Chat.h"
#include "game/multiplayer/SFSceneEntityCreator.h"
#include "game/multiplayer/SFSceneGroup.h"
#include "game/multiplayer/SFScenePlayerSystem.h"
#include "game/multiplayer/SFSceneState.h"
#include "game/multiplayer/untrusted.h"
#include "game/scene/template/GameScene.h"
#include "game/util/CharUtils.h"
#include "game/util/EntityUtils.h"
#include "game/util/SkinUtils.h"

namespace game {

namespace {

// Up to chatDistance the avatar can chat from where it stands. The own double is parked at
// parkingX, left of the scene's origin.
constexpr double chatDistance = 200, parkingX = -300;

// Steering ignores a target within its dead zone, which is made for a finger. A remote character must come closer.
void narrowDeadZone(Entity& character) {
    CharacterMotionControl& tuning = *character.get<CharacterMotionControl>();
    Viewport& viewport = *character.get<Viewport>();
    // The value is a fraction of the viewport's width: a threshold of 20 in a viewport 1000 wide
    // would give 0.01. It is set before viewportChanged() is called, so that the call works with
    // the new value.
    tuning.inputXPercent = SFScenePlayerSystem::SPATIAL_MINOR_THRESH / 2 / viewport.width();
    tuning.viewportChanged(viewport);
}

} // namespace

Ref<Entity> SFSceneGroup::getSFPlayerByUsername(std::string_view name) const {
    const auto found = players_.find(name);
    return found != players_.end() ? found->second : nullptr;
}

// The client turns the id into a name, under which the characters are kept. A user whom the client
// does not know, or who has no character, gives null.
Ref<Entity> SFSceneGroup::getSFPlayerById(int32_t userId) const {
    const Ref<RoomUser> user = client_->userById(userId);
    return user ? getSFPlayerByUsername(user->name) : nullptr;
}

// Returns a list of its own, so that a caller can walk over it while characters are created or
// removed.
std::vector<Ref<Entity>> SFSceneGroup::allSFPlayers() const {
    std::vector<Ref<Entity>> characters;
    for (const auto& [name, character] : players_) characters.push_back(character);
    return characters;
}

// --- Coming

Ref<Entity> SFSceneGroup::createPlayer(const Ref<RoomUser>& user, const KeyedObject* state) {
    if (!user) return nullptr;
    // The old character goes first, because its id would make the creator refuse the new one. It
    // also frees a place: among 100 players one can still be replaced, while a 101st user gets
    // null.
    removeCharacter(user->name, DONT_WAIT);
    if (players_.size() >= MAX_PLAYERS) return nullptr;
    const Ref<Entity> character = SFSceneEntityCreator::createSFPlayerEntity(
        *scene_.get(), user, state, {this, user->isMe ? &SFSceneGroup::setupPlayer : &SFSceneGroup::setupCharacter});
    if (!character) return nullptr;
    if (user->isMe) mySFPlayer_ = character;
    // The character is listed at once, though it may still be loading and its setup may not have
    // run.
    return players_[user->name] = character;
}

void SFSceneGroup::setupCharacter(Entity& character) {
    // The states for touch devices would wait to tell a tap from a hold, which the owner's have done already.
    CharacterGroup::of(*this)->addFSM(character, {.states = charStateSet()});
    character.remove<ZoneCollider>(); // The scene's zones belong to this player's story.
    narrowDeadZone(character);
    dress(*character.get<SFScenePlayer>()->user); // The look may have changed while the character loaded.

    SceneInteraction& interaction = *character.get<SceneInteraction>();
    interaction.minTargetDelta = {chatDistance, chatDistance};
    interaction.offsetX = interaction.offsetY = 0;
    interaction.keepsOffOthers = false;
    // A tap leads to characterTapped(), which decides whether the avatar has to walk.
    // characterReached() then opens the chat or declines.
    interaction.triggered.add(this, &SFSceneGroup::characterTapped);
    interaction.reached.add(this, &SFSceneGroup::characterReached);
}

void SFSceneGroup::setupPlayer(Entity& character) {
    // The own double gets the full setup too. With DEBUG on it is then made visible and left free
    // to move; otherwise its movement is switched off and it is frozen and parked.
    setupCharacter(character);
    if (DEBUG) return EntityUtils::visible(&character);
    character.get<CharacterMovement>()->setActive(false);
    CharUtils::freeze(&character);
    character.get<Spatial>()->x = parkingX;
}

void SFSceneGroup::dress(RoomUser& user) {
    // Users without a character are passed over, since their variables can change before they have
    // one or after it is gone.
    if (const Ref<Entity> character = getSFPlayerByUsername(user.name))
        SkinUtils::applyLook(character, untrusted::lookOf(user));
}

// --- Chatting

void SFSceneGroup::characterTapped(Entity* avatar, Entity& character) {
    if (!avatar) return;
    SceneInteraction& interaction = *character.get<SceneInteraction>();
    // From 250 away the avatar walks up first, and `reached` follows when it arrives. At 150, or
    // at exactly 200, there is no walk to end, so the signal is dispatched here.
    interaction.approach = EntityUtils::distanceBetween(avatar, &character) > chatDistance;
    if (!interaction.approach) interaction.reached.dispatchInTurns(*avatar, character);
}

void SFSceneGroup::characterReached(Entity&, Entity& character) {
    // The refusal is a line spoken by the character in this scene; nothing is sent to its user
    // from here.
    if (!character.get<SFScenePlayer>()->do_not_disturb) return chat_->openChat(&character);
    Dialog& dialog = *character.get<Dialog>();
    dialog.allowOverwrite = true;
    dialog.say("I'm busy right now.");
}

void SFSceneGroup::openChat() {
    if (chat_ && mySFPlayer_) chat_->openChat(mySFPlayer_);
}

// --- Going

void SFSceneGroup::removePlayer(RoomUser& user) {
    // removeCharacter() alone leaves the room state's record of the user in place, which suits
    // createPlayer(), where the user stays and only the character is replaced.
    state_->forgetUser(user.name);
    removeCharacter(user.name, DONT_WAIT);
}

// Starts from the first entry each time, because every removal invalidates the iterator to it.
void SFSceneGroup::removeAllPlayers(Wait wait) {
    while (!players_.empty()) removeCharacter(players_.begin()->first, wait);
}

void SFSceneGroup::removeCharacter(std::string_view userName, Wait wait) {
    const auto found = players_.find(userName);
    if (found == players_.end()) return;
    // In a call from removeAllPlayers(), userName points into the key of this entry, which ends
    // with this statement, so it must not be read below. The reference keeps the character alive
    // until the end of the method.
    const Ref<Entity> character = players_.extract(found).mapped();
    const Ref<SFScenePlayer> player = character->get<SFScenePlayer>();
    if (character == mySFPlayer_) {
        mySFPlayer_ = nullptr;
        endEmote(*player);
    }
    // The marker and the icon are entities of their own and would outlast the character. Either
    // may be null.
    for (const Ref<Entity>& entity : {player->spatial_debug, player->icon, character})
        if (entity) removeEntity(entity, wait);
}

// An animation may loop until the room cancels it, and the room can no longer do that.
void SFSceneGroup::endEmote(const SFScenePlayer& own) {
    const Ref<Entity> avatar = shellApi->player;
    const Ref<RigAnimation> animation = avatar ? avatar->get<RigAnimation>() : nullptr;
    // Only an emote that is still playing is stopped. If the avatar has moved on to another
    // animation since, that one is left alone.
    if (animation && own.lastEmote != Anim::None && animation->currentId() == own.lastEmote)
        CharUtils::stateDrivenOn(avatar);
}

} // namespace game

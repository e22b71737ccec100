// The operations of SFScenePlayerSystem that play what a player says and does.

#include "game/components/animation/RigAnimation.h"
#include "game/creators/ui/ButtonCreator.h"
#include "game/data/animation/animationTable.h"
#include "game/dialog/Dialog.h"
#include "game/fsm/states/CharacterState.h"
#include "game/multiplayer/Chat.h"
#include "game/multiplayer/Emotes.h"
#include "game/multiplayer/SFSceneGroup.h"
#include "game/multiplayer/SFScenePlayerSystem.h"
#include "game/multiplayer/protocol.h"
#include "game/multiplayer/untrusted.h"
#include "game/scene/template/GameScene.h"
#include "game/util/CharUtils.h"
#include "game/util/EntityUtils.h"
#include "platform/base/trace.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Clip.h"

namespace game {

namespace {

// The text is never taken for the id of one of the avatar's lines, which could give items or store events.
void sayPlainText(Entity& character, std::string_view text) {
    // Empty text leaves the character's dialog untouched, which lets callers pass a missing
    // message as "".
    if (text.empty()) return;
    const auto line = make<DialogData>(untrusted::plainText(text), DialogData::STATEMENT);
    line->showDialog = true;
    Dialog& dialog = *character.getOrAdd<Dialog>();
    dialog.allowOverwrite = true;
    dialog.say(line);
}

// Nothing brakes a character while its state machine is off.
void stopWalking(Entity& character) {
    // Only the horizontal motion is cleared, so a character in the air keeps its vertical motion.
    character.get<Motion>()->zeroAcceleration(Motion::X);
    character.get<Motion>()->zeroMotion(Motion::X);
}

// Plays an animation under the state machine, so that it lasts until the character moves.
void strikePose(const Ref<Entity>& character, Anim animation) {
    CharUtils::stateDrivenOn(character);
    character->get<FSMControl>()->run(*character, 0); // A state that starts later would set its own animation.
    CharUtils::getRigAnim(character)->setNext(animation);
}

} // namespace

void SFScenePlayerSystem::applyAction(SFScenePlayerNode& node, const KeyedObject& action) {
    using namespace protocol;
    using Self = SFScenePlayerSystem;
    static constexpr std::pair<std::string_view, void (Self::*)(SFScenePlayerNode&, const KeyedObject&)> handlers[] = {
        {TYPE_PLAYER_STATEMENT, &Self::state},    {TYPE_PLAYER_EMOTE, &Self::emote},
        {TYPE_PLAYER_MSG_STRING, &Self::address}, {TYPE_PLAYER_CHAT, &Self::chat},
        {TYPE_PLAYER_THINK, &Self::think},        {TYPE_PLAYER_CANCEL, &Self::cancel},
        {TYPE_PLAYER_SHARED_OBJ, &Self::share}};
    // The handlers dereference the actor without a test of their own, so they may only be reached
    // past this line. An action whose type is missing or not in the table does nothing.
    if (!actorOf(node.entity)) return;
    const std::optional<std::string> actionType = action.getText(KEY_ACTION_TYPE);
    for (const auto& [type, handler] : handlers)
        if (actionType == type) return (this->*handler)(node, action);
}

Ref<Entity> SFScenePlayerSystem::actorOf(Entity* player) const {
    if (!player) return nullptr;
    // The component sits on the double, while the avatar is what the user sees, so speech and
    // animation must go through this function. Without FSMControl an actor counts as not there, as
    // its state machine could not be driven.
    const Ref<Entity> actor = player->get<SFScenePlayer>()->user->isMe ? shellApi->player : Ref<Entity>(player);
    return actor && actor->has<FSMControl>() ? actor : nullptr;
}

Ref<Entity> SFScenePlayerSystem::targetOf(const KeyedObject& action) const {
    const std::optional<int32_t> userId = action.getInt(protocol::KEY_TARGET_USER_ID);
    // A missing id and an id without a character both give null, which callers take as an action
    // aimed at nobody.
    return userId ? actorOf(sceneGroup_->getSFPlayerById(*userId)) : nullptr;
}

void SFScenePlayerSystem::state(SFScenePlayerNode& node, const KeyedObject& action) {
    sayPlainText(*actorOf(node.entity), action.getText(protocol::KEY_MSG).value_or(""));
}

void SFScenePlayerSystem::address(SFScenePlayerNode& node, const KeyedObject& action) {
    // A missing target only skips the turn; the text is still said.
    if (const Ref<Entity> target = targetOf(action)) CharUtils::faceTargetEntity(actorOf(node.entity), target);
    state(node, action);
}

void SFScenePlayerSystem::emote(SFScenePlayerNode& node, const KeyedObject& action) {
    const Ref<Entity> actor = actorOf(node.entity);
    // An emote that cannot be played now is dropped, not kept for later.
    if (!Emotes::canEmote(actor)) return;
    // The message holds only the last part of the name, so "Wave" is looked up as
    // "game.data.animation.entity.character.Wave". A missing message leaves the bare prefix.
    const Anim animation =
        animationNamed("game.data.animation.entity.character." + action.getText(protocol::KEY_MSG).value_or(""));
    if (animation == Anim::None) return trace("###### SFS Emote Error: no class defined in received animation string.");

    // The emote is noted on the node's component, which for the own user is the double's, though
    // the avatar plays it.
    node.sfScenePlayer->lastEmote = animation;
    stopWalking(*actor);
    // This animation is held as a pose under the state machine and so ends when the character
    // moves; the others go through setAnim.
    if (animation == Anim::SitSleepLoop) strikePose(actor, animation);
    else CharUtils::setAnim(actor, animation, {.stopSequencer = true});
}

void SFScenePlayerSystem::chat(SFScenePlayerNode& node, const KeyedObject& action) {
    using namespace protocol;
    const auto subject = action.getInt(KEY_SUBJECT_INDEX), option = action.getInt(KEY_OPTION_INDEX);
    const auto type = action.getInt(KEY_OPTION_TYPE);
    // All three numbers are needed to find the record, so a message that lacks one is dropped
    // before anything has changed.
    if (!subject || !option || !type) return trace("SFScenePlayerSystem :: malformed chat {}", action.toString());

    const Ref<Entity> actor = actorOf(node.entity);
    if (const Ref<Entity> target = targetOf(action)) {
        CharUtils::faceTargetEntity(target, actor);
        CharUtils::faceTargetEntity(actor, target);
        if (const auto answered = target->get<SFScenePlayer>(); answered && type == ChatData::CHAT_OPTION_TYPE_REPLY) {
            answered->last_msg_ids.reset();
            answered->last_msg_object.reset();
        }
    }
    SFScenePlayer& sender = *node.sfScenePlayer;
    sender.last_msg_ids = {*subject, *option, *type};
    sender.last_msg_object = sceneGroup_->chat()->chatData()->getObject(*subject, *option, *type);
    // Speaking ends thinking: this clears do_not_disturb and turns the actor's state machine on
    // again before the text is shown.
    cancel(node, action);
    sayPlainText(*actor, sender.last_msg_object->msg);
}

void SFScenePlayerSystem::think(SFScenePlayerNode& node, const KeyedObject&) {
    SFScenePlayer& sender = *node.sfScenePlayer;
    sender.do_not_disturb = true;
    // Once the character stands at its reported position, correctPosition has no distance left to
    // make it walk. The own double is left out, as in updateNode.
    if (sender.last_server_spatial && (!sender.user->isMe || SFSceneGroup::DEBUG))
        node.spatial->setPosition(*sender.last_server_spatial);
    node.motion->zeroAcceleration();
    node.motion->zeroMotion();

    const Ref<Entity> actor = actorOf(node.entity);
    // For the own user, the node is the double and the actor is the avatar, so both have to be
    // stopped. For others they are the same entity.
    stopWalking(*actor);
    CharUtils::setAnim(actor, Anim::Think);
}

void SFScenePlayerSystem::cancel(SFScenePlayerNode& node, const KeyedObject&) {
    node.sfScenePlayer->do_not_disturb = false;
    // For the own user, the avatar only gets its state machine back, while the STAND state is set
    // on the double. A relayed cancel therefore does not force a walking avatar to stand.
    CharUtils::stateDrivenOn(actorOf(node.entity));
    CharUtils::setState(node.entity, CharacterState::STAND);
}

void SFScenePlayerSystem::share(SFScenePlayerNode& node, const KeyedObject& action) {
    // An action without an object is ignored, so listeners are called only with a map and an actor
    // that exist.
    if (const KeyedObject* object = action.getObject(protocol::KEY_GEN_OBJECT))
        sceneGroup_->objectRecieved.dispatchInTurns(object->toMap(), *actorOf(node.entity));
}

// --- Icons

void SFScenePlayerSystem::showIcon(Entity& player, const Surface& picture, Callback<Entity&> onClick) {
    const Ref<Entity> actor = actorOf(&player);
    if (!actor) return;
    SFScenePlayer& owner = *player.get<SFScenePlayer>();
    // A character that already has an icon keeps its present pose when the picture is replaced.
    if (!owner.icon) strikePose(actor, Anim::Think);
    CharUtils::stateDrivenOn(actor);
    // The earlier icon must go before the field is overwritten, or nothing would refer to its
    // entity any more and it would stay on screen.
    removeIcon(owner);

    const auto art = make<Clip>();
    // The caller keeps its surface, so the icon is given a copy.
    art->add(make<Bitmap>(picture.clone()));
    // For a picture 40 high and an actor at (300, 500), the icon is placed at (276, 400): 24 to
    // the left, and 20 + 80 up.
    art->setPosition(actor->get<Spatial>()->position() - Point{24, art->height() / 2 + 80});
    GameScene& scene = *sceneGroup_->scene();
    scene.hitContainer()->add(art);
    owner.icon = onClick ? ButtonCreator::createButtonEntity(art, &scene, std::move(onClick))
                         : EntityUtils::createSpatialEntity(&scene, art);
}

void SFScenePlayerSystem::removeIcon(SFScenePlayer& player) {
    // The field is cleared before the entity is removed, so it never refers to a removed icon.
    // Without an icon the call does nothing.
    if (const Ref<Entity> icon = std::exchange(player.icon, nullptr)) sceneGroup_->removeEntity(icon);
}

} // namespace game

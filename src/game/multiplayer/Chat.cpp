// Building, opening and closing the chat view.
#include "game/multiplayer/Chat.h"

#include "engine/ShellApi.h"
#include "engine/components/Spatial.h"
#include "game/data/profile/ProfileData.h"
#include "game/dialog/Talk.h"
#include "game/dialog/WordBalloonCreator.h"
#include "game/group/CharacterGroup.h"
#include "game/multiplayer/SFSceneGroup.h"
#include "game/multiplayer/SFScenePlayer.h"
#include "game/multiplayer/chatComponents.h"
#include "game/multiplayer/protocol.h"
#include "game/multiplayer/viewParts.h"
#include "game/scene/template/GameScene.h"
#include "game/ui/costumizer/dressingRoom.h"
#include "game/ui/hud/Hud.h"
#include "game/util/AudioUtils.h"
#include "game/util/EntityUtils.h"
#include "game/util/SkinUtils.h"
#include "platform/base/trace.h"
#include "platform/display/TextField.h"
#include "platform/net/Room.h"

#include <utility>

namespace game {

namespace {
constexpr char chatOptionAsset[] = "chat_option";
}

Chat::Chat(SFSceneGroup& sceneGroup)
    : UIView(sceneGroup.scene()->overlayContainer), sceneGroup_(&sceneGroup), chatData_(make<ChatData>()) {
    id = GROUP_ID;
    groupPrefix = "scenes/home/arcade/chat/";
    screenAsset = "chat";
}

Chat::~Chat() = default;

// --- Building

void Chat::added() {
    GameScene& scene = *sceneGroup_->scene();
    // The data and the art load independently, and either may arrive first. Data that arrives
    // while the view is closed only fills chatData_, because refreshMenu() does nothing until
    // openChat() has set isOpen_.
    chatData_->loaded.add(this, &Chat::refreshMenu);
    chatData_->loadData(scene, ChatData::getFullUrl(scene, "chat.xml", scene.groupPrefix));
    loadFiles({screenAsset, chatOptionAsset}).then(this, &Chat::loaded);
}

void Chat::loaded() {
    optionArt_ = getAsset(chatOptionAsset);
    if (optionArt_.clip()) setupScreen();
    // Returning here skips groupReady(), so an opening that waits for `ready` keeps waiting. The
    // screen is set up only if the option art has arrived too, so one missing asset is enough to
    // end here.
    if (!screen) return warning("no chat art in {}", groupPrefix);

    // Each balloon carries a component that holds its content. New content comes back through the
    // `updated` signal, to drawMessage() for the message and to buildMenu() for the menu.
    msgBalloon_ = createBalloon("msg_recieved");
    msgBalloon_->add<MsgBalloon>()->updated.add(this, &Chat::drawMessage);
    msgText_ = createText(*EntityUtils::getDisplayObject(msgBalloon_));
    // The layout subtracts this height even when there is no message, so it gets a starting value
    // from the empty text field.
    msgHeight_ = msgText_->height() + CHAT_TEXT_Y_BUFFER;
    menuBalloon_ = createBalloon("msg_menu");
    menuBalloon_->add<MenuBalloon>()->updated.add(this, &Chat::buildMenu);
    dividers_ = EntityUtils::getDisplayObject(menuBalloon_)->add(make<Container>());

    const auto characters = make<CharacterGroup>();
    characters->id = "charCharGroup";
    characters->setupGroup(*this);

    tint_ = viewParts::createTint(*this, {this, &Chat::closeChat});
    createButtons();
    groupReady();
}

void Chat::createButtons() {
    closeButton_ = button("closeButton", {this, [this] {
                                              playCancel();
                                              closeChat();
                                          }});
    backButton_ = button("backButton", &Chat::goToLevel, SUBJECT_LEVEL);

    const Point close = EntityUtils::getDisplayObject(closeButton_)->size();
    const Point back = EntityUtils::getDisplayObject(backButton_)->size();
    // With positions taken as centres, a tenth of a button's size stays free at the edges and
    // between the two. In a view 960 wide, a close button of 50 is put at x = 930 and a back
    // button of 60 at 930 - 36 - 25 = 869.
    const double closeX = shellApi->viewportWidth - 0.6 * close.x;
    closeButton_->get<Spatial>()->setPosition({closeX, 0.6 * close.y});
    backButton_->get<Spatial>()->setPosition({closeX - 0.6 * back.x - 0.5 * close.x, 0.6 * back.y});
    viewParts::showButton(closeButton_, false);
    viewParts::showButton(backButton_, false);
}

void Chat::destroy() {
    // Closing by destruction only brings the HUD back: chatOpen is not dispatched and no status is
    // sent.
    if (isOpen_) showHud(true);
    chatOpen.removeAll();
    chatData_->destroy();
    UIView::destroy();
}

// --- Opening and closing

void Chat::openChat(const Ref<Entity>& target) {
    const Ref<SFScenePlayer> player = target && target->group ? target->get<SFScenePlayer>() : nullptr;
    if (!player) return;
    target_ = target;
    // The waiting call reads target_ again when it runs, so the latest target wins. If the target
    // has gone, or closeChat() has cleared it meanwhile, the call gets null and returns without
    // opening.
    if (!isReady()) return ready.addOnce(this, [this] { openChat(target_.get()); });

    // The order of the steps matters. refreshMenu() works only once isOpen_ is set,
    // showLastMessage() needs the target's portrait to make it talk and decides whether the menu
    // has a reply option, and bringInBalloons() needs the heights that both balloons have by then.
    isOpen_ = true;
    targetId_ = player->user->id;
    msgBalloon_->get<MsgBalloon>()->sfPlayer = player;
    EntityUtils::visible(tint_, true, true);
    createPortraits();
    showLastMessage();
    level_ = SUBJECT_LEVEL;
    refreshMenu();
    bringInBalloons();

    chatOpen.dispatchInTurns(true);
    showHud(false);
    viewParts::showButton(closeButton_, true);
    updateDefaultCursor();
    shellApi->track(TRACK_CHAT_OPENED, {.choice = shellApi->sceneName});
    sendStatus(protocol::TYPE_PLAYER_THINK);
    AudioUtils::play(this, "effects/GUI_onClick.mp3");
}

void Chat::closeChat() {
    // This comes before the check so that it also cancels an opening that is still waiting for the
    // art.
    target_ = nullptr;
    // The flag is cleared first, so a second call does nothing, and listeners of chatOpen already
    // see the view as closed.
    if (!std::exchange(isOpen_, false)) return;
    for (const Ref<Entity>& part : {tint_, msgBalloon_, menuBalloon_}) EntityUtils::visible(part, false, true);
    for (const Ref<Entity>& button : {closeButton_, backButton_}) viewParts::showButton(button, false);
    clearMenu();
    removePortraits();

    chatOpen.dispatchInTurns(false);
    showHud(true);
    updateDefaultCursor(true);
    sendStatus(protocol::TYPE_PLAYER_CANCEL);
}

void Chat::showHud(bool show) {
    if (const Ref<Hud> hud = getGroup<Hud>(Hud::GROUP_ID); hud && !hud->removalPending) hud->show(show);
}

// The numbers of the last message came from the other player, and may name nothing.
void Chat::showLastMessage() {
    MsgBalloon& balloon = *msgBalloon_->get<MsgBalloon>();
    answerable_.reset();
    std::string text;
    if (const auto& ids = balloon.sfPlayer->last_msg_ids) {
        const auto [subjectIndex, recordId, type] = *ids;
        text = chatData_->getObject(subjectIndex, recordId, type).msg;
        // Only a message can be answered. A reply is shown, but leaves answerable_ empty. A text
        // that was found also proves that the subject index is in range, on which buildMenu()
        // relies.
        if (!text.empty() && type == ChatData::CHAT_OPTION_TYPE_MSG) answerable_ = {subjectIndex, recordId};
    }
    balloon.setMsg(text);
    if (!text.empty())
        talk(targetPortrait_, WordBalloonCreator::getDialogTime(text, shellApi->currentProfile()->dialogSpeed));
}

// --- Portraits. They exist only while the view is open, so they always wear the current looks.

void Chat::createPortraits() {
    removePortraits();
    // The player's own look also stands in for a target whose look can't be read.
    const LookData own = SkinUtils::getPlayerLook(*shellApi.get()).value_or(LookData());
    playerPortrait_ = createPortrait("player", menuBalloon_, own, "left");
    targetPortrait_ = createPortrait("target", msgBalloon_, SkinUtils::getLook(target_.get()).value_or(own), "right");
}

Ref<Entity> Chat::createPortrait(const std::string& name, const Ref<Entity>& balloon, const LookData& look,
                                 std::string_view direction) {
    Container* art = EntityUtils::getDisplayObject(balloon);
    const Ref<Container> holder = art->child<Container>("portrait.avatarHolder");
    return dressingRoom::createFigure(
        *this, name, look, {.direction = direction, .dynamicParts = true, .container = holder ? holder.get() : art});
}

void Chat::removePortraits() {
    // Each member is emptied before its entity is removed, so this may be called when there are no
    // portraits, as on the first opening.
    for (Ref<Entity>* portrait : {&playerPortrait_, &targetPortrait_})
        if (*portrait) removeEntity(std::exchange(*portrait, nullptr));
}

// The portrait is passed by value, because the view may close and remove it during the wait. The
// references held here keep it and its Talk valid until stop().
Story Chat::talk(Ref<Entity> portrait, double seconds) {
    const Ref<Talk> mouth = portrait->getOrAdd<Talk>();
    mouth->start();
    await(wait(seconds));
    mouth->stop();
}

// --- Sending

void Chat::sendStatus(std::string_view actionType) {
    // A status is addressed to the player's own user id and carries no further values. Without an
    // own character in the room nothing is sent.
    const Ref<Entity> self = sceneGroup_ ? sceneGroup_->mySFPlayer() : nullptr;
    const Ref<SFScenePlayer> player = self ? self->get<SFScenePlayer>() : nullptr;
    if (player) send(actionType, player->user->id, {});
}

void Chat::send(std::string_view actionType, int targetId, KeyedObject action) {
    // The type and the target are added to what the caller has put in: the option's numbers from
    // sendChoice(), or nothing from sendStatus().
    action.putText(protocol::KEY_ACTION_TYPE, actionType).putInt(protocol::KEY_TARGET_USER_ID, targetId);
    if (sceneGroup_) sceneGroup_->sendAction(std::move(action));
}

} // namespace game

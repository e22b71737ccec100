// The chat view's menu: its options at each level, and what choosing one does.
#include "engine/ShellApi.h"
#include "engine/components/Id.h"
#include "game/multiplayer/Chat.h"
#include "game/multiplayer/SFSceneGroup.h"
#include "game/multiplayer/chatComponents.h"
#include "game/multiplayer/protocol.h"
#include "game/multiplayer/viewParts.h"
#include "game/scene/template/GameScene.h"
#include "game/util/EntityUtils.h"
#include "platform/base/Loop.h"
#include "platform/base/trace.h"
#include "platform/data/classes.h"
#include "platform/display/TextField.h"
#include "platform/net/KeyedObject.h"
#include "platform/text/utf8.h"

#include <algorithm>

namespace game {

namespace {

constexpr size_t messagesOffered = 3, trackedLetters = 64;

// An option's art may have a picture for a subject, on the frame that is labelled with it.
void showSubjectIcon(Clip& art, const MenuOption& option) {
    const Ref<Clip> icon = art.child<Clip>("icon");
    if (!icon) return;
    // Frame 0 stands for no picture, and hides the icon. Messages and replies get it without a
    // search.
    const int frame = option.option_type == ChatData::CHAT_OPTION_TYPE_SUBJECT ? icon->frameOf(option.string) : 0;
    icon->gotoAndStop(frame);
    icon->setVisible(frame > 0);
}

// Stretches an option's art around its centre, but not the text and the pictures on it.
void stretchOption(Clip& art, double naturalHeight, double height, TextField& text) {
    // What lies on the art is scaled by the inverse, to cancel the stretch. Art 50 high for an
    // option of 100 gives 2, so the text gets a scale of 0.5, and its offset is halved as well
    // because it is measured in stretched units. Art without a height is left unstretched.
    const double stretch = naturalHeight > 0 ? height / naturalHeight : 1;
    art.setScaleY(stretch);
    text.setY(-text.height() / 2 / stretch);
    text.setScaleY(1 / stretch);
    for (const char* name : {"icon", "button"})
        if (const Ref<DisplayObject> picture = art.getChildByName(name)) picture->setScaleY(1 / stretch);
}

} // namespace

// --- Building

// Reading the data shuffles it, so each opening offers other messages.
void Chat::refreshMenu() {
    // While the view is open, this runs again when a file arrives, and rebuilds the menu at the
    // level that is showing.
    if (isOpen_) menuBalloon_->get<MenuBalloon>()->setChatData(chatData_->data());
}

void Chat::goToLevel(int level) {
    level_ = level;
    // The data is not read again here, so going back to a subject offers the same messages as
    // before.
    buildMenu();
}

void Chat::buildMenu() {
    // The old options must go first: menuHeight_ is a running sum, and options_.size() limits the
    // messages below.
    clearMenu();
    const std::vector<ChatSubject>& subjects = menuBalloon_->get<MenuBalloon>()->chatData();
    if (level_ == SUBJECT_LEVEL) addSubjectOptions(subjects);
    else if (level_ == REPLY_LEVEL) {
        // This level is reached only through the reply option, which exists only if answerable_ is
        // set, so it can be read without a check.
        for (const ChatRecord& reply : subjects.at(static_cast<size_t>(answerable_->subjectIndex)).replies)
            if (reply.replyId == answerable_->id)
                addRecordOption(reply, answerable_->subjectIndex, ChatData::CHAT_OPTION_TYPE_REPLY);
    } else {
        for (const ChatRecord& message : subjects.at(static_cast<size_t>(level_ - 1)).msgs)
            if (options_.size() < messagesOffered) addRecordOption(message, level_ - 1, ChatData::CHAT_OPTION_TYPE_MSG);
    }
    // The last option gets the same space below it as above, and the balloon's shadow is added.
    // Two options that end at 138 make a menu 149.5 high.
    menuHeight_ += CHAT_OPTION_SPACING + CHAT_BUBBLE_SHADOW_HEIGHT;
    setBalloonHeight(menuBalloon_, menuHeight_);

    viewParts::showButton(backButton_, level_ != SUBJECT_LEVEL);
    EntityUtils::visible(menuBalloon_, !options_.empty(), true);
    // Before any subjects have loaded there is nothing to place. Both balloons then stay hidden
    // until a later build has options.
    if (options_.empty()) return;
    EntityUtils::visible(msgBalloon_, hasMessage(), true);
    centreBalloons();
}

void Chat::addSubjectOptions(const std::vector<ChatSubject>& subjects) {
    // REPLY_INDEX tells this option apart from the subjects, whose option index is their position
    // in the list.
    if (answerable_) addOption(make<MenuOption>("Reply", answerable_->subjectIndex, MenuOption::REPLY_INDEX));
    int position = 0;
    for (const ChatSubject& subject : subjects) addOption(make<MenuOption>(subject.subject, 0, position++));
}

void Chat::addRecordOption(const ChatRecord& record, int subjectIndex, int optionType) {
    // The option keeps the message itself even if a button's label is shown in its place, so
    // sendChoice() tracks the message and not the label.
    const auto option = make<MenuOption>(record.msg, subjectIndex, record.id, optionType);
    if (record.button) {
        option->buttonHandler = record.button->handler;
        option->buttonParam = record.button->param;
    }
    addOption(option, record.button);
}

void Chat::addOption(const Ref<MenuOption>& option, const std::optional<ChatButton>& button) {
    const Ref<Clip> art = optionArt_.clip();
    // The size is read before the art is scaled and the text is added, because the stretch is
    // worked out from the bare art.
    const Point naturalSize = art->size();
    if (naturalSize.x > 0) art->setScaleX(CHAT_OPTION_WIDTH / naturalSize.x);
    showSubjectIcon(*art, *option);
    if (const Ref<DisplayObject> mark = art->getChildByName("button")) mark->setVisible(button.has_value());
    const Ref<TextField> text = createText(*art);
    text->setText(button ? button->label : option->string);

    // With a text 30 high, the first option starts at 5, is 64 high and ends at 69, with its
    // centre at 37. The second starts at 74, and the divider between them lies at 71.5.
    const double top = menuHeight_ + CHAT_OPTION_SPACING, height = text->textHeight() + CHAT_TEXT_Y_BUFFER;
    stretchOption(*art, naturalSize.y, height, *text);
    menuHeight_ = top + height;
    if (!options_.empty()) {
        const double y = top - CHAT_OPTION_SPACING / 2;
        dividers_->drawing().lineStyle(1, 0x000000).moveTo(-CHAT_TEXT_WIDTH / 2, y).lineTo(CHAT_TEXT_WIDTH / 2, y);
    }

    const Ref<Entity> entity = ButtonCreator::createButtonEntity(
        art, this, {this, &Chat::onOptionTapped},
        {.container = EntityUtils::getDisplayObject(menuBalloon_), .position = Point{0, top + height / 2}});
    entity->add(option);
    entity->add(make<Id>("option" + std::to_string(options_.size() + 1))); // For scripts, since the texts are shuffled.
    options_.push_back(entity);
}

void Chat::clearMenu() {
    for (const Ref<Entity>& option : options_) removeEntity(option);
    options_.clear();
    dividers_->drawing().clear();
    menuHeight_ = 0;
}

// --- Choosing

void Chat::onOptionTapped(Entity& entity) {
    // The reference keeps the option valid even if the scene's operation closes the chat, which
    // removes the tapped entity.
    const Ref<MenuOption> option = entity.get<MenuOption>();
    if (level_ == SUBJECT_LEVEL) {
        lastSubject_ = option->string;
        shellApi->track(TRACK_CHAT_SUBJECT, {.choice = lastSubject_});
        // Levels above 0 are one more than the subject's position: the subject at position 2 opens
        // level 3, and buildMenu() subtracts the 1 again.
        return goToLevel(option->option_index == MenuOption::REPLY_INDEX ? REPLY_LEVEL : option->option_index + 1);
    }
    // The choice is sent first, so it reaches the room whatever the scene does with it.
    // closeChat() must come last, because it clears target_, which callScene() needs.
    sendChoice(*option);
    runTurn([&] { callScene(*option); }); // The view closes even if the scene's operation throws.
    closeChat();
}

void Chat::sendChoice(const MenuOption& option) {
    send(protocol::TYPE_PLAYER_CHAT, targetId_,
         KeyedObject()
             .putInt(protocol::KEY_SUBJECT_INDEX, option.subject_index)
             .putInt(protocol::KEY_OPTION_INDEX, option.option_index)
             .putInt(protocol::KEY_OPTION_TYPE, option.option_type));
    // The text is cut by letters and not by bytes, so a letter of several bytes is never split.
    const std::string text = encodeUtf8(decodeUtf8(option.string).substr(0, trackedLetters));
    shellApi->track(TRACK_CHAT_TEXT, {.choice = text, .subChoice = lastSubject_});
}

// The chat file can reach only the operations that the scene's class lists.
void Chat::callScene(const MenuOption& option) {
    const Ref<Entity> target = target_.get();
    // The target may have left since the view opened. The choice has been sent by then, and only
    // the scene's part is skipped.
    if (option.buttonHandler.empty() || !sceneGroup_ || !target || !target->group) return;
    const Ref<GameScene> scene = sceneGroup_->scene();
    const Operation* operation = operationNamed(scene->exactClass(), option.buttonHandler);
    // The operation must accept exactly two arguments. One that takes 1 to 3 fits, but one that
    // takes only 1 is traced and not called.
    if (operation && operation->minArguments <= 2 && operation->maxArguments >= 2)
        (*operation)(scene, {target, option.buttonParam});
    else trace("Chat: the scene has no operation {}(player, text)", option.buttonHandler);
}

} // namespace game

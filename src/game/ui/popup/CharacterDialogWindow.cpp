/*
 * Plays a character's lines one after another in a text field, as a coroutine that waits while
 * each is read. Loading prepares the characters and the source of the lines; adjustChar and
 * assignTextField must then supply a speaker and a field before playMessage can show a line. A
 * message takes its number from messageNumber_ and compares it again after waiting, so one that
 * was replaced stops by itself. speak wakes the speaker, and messageClose puts it back to sleep.
 */
#include "game/ui/popup/CharacterDialogWindow.h"

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Interaction.h"
#include "engine/components/Sleep.h"
#include "engine/components/Spatial.h"
#include "game/components/scene/SceneInteraction.h"
#include "game/components/ui/ToolTip.h"
#include "game/data/profile/ProfileData.h"
#include "game/dialog/CharacterDialogGroup.h"
#include "game/dialog/Dialog.h"
#include "game/dialog/Talk.h"
#include "game/dialog/WordBalloonCreator.h"
#include "game/group/CharacterGroup.h"
#include "game/scene/Scene.h"
#include "platform/display/TextField.h"

#include <set>

namespace game {

CharacterDialogWindow::CharacterDialogWindow(std::string art) : Popup({.art = std::move(art)}) { defaultCursor = ""; }
CharacterDialogWindow::~CharacterDialogWindow() = default;

// --- Loading

void CharacterDialogWindow::load() {
    if (useLocalNpcs) files.push_back("npcs.xml");
    if (useLocalDialog) files.push_back("dialog.xml");
    Popup::load();
}

void CharacterDialogWindow::loaded() {
    preparePopup();
    groupContainer->setSolid(false);
    groupContainer->setPointerEnabled(false);
    Container* holder = screen ? screen.get() : groupContainer.get();
    holder->setPointerEnabled(false);
    holder->setPointerChildren(false);

    const auto characters = make<CharacterGroup>();
    characters->addToolTips = false;
    // Without characters of its own the window has nothing to wait for, and a Done that has
    // already finished still leads to groupReady.
    const Done charactersLoaded =
        useLocalNpcs ? characters->setupGroup(*this, holder, {.npcXml = getData("npcs.xml")}) : Done::already();
    setupDialog(holder);
    build();
    charactersLoaded.then(this, &CharacterDialogWindow::groupReady);
}

void CharacterDialogWindow::setupDialog(Container* holder) {
    // A dialog group that already serves this window is reused only when the lines are not local.
    // Otherwise the window makes its own, from its own dialog.xml, or from the scene's if
    // useLocalDialog is off and there is a scene.
    dialogGroup_ = useLocalDialog ? nullptr : CharacterDialogGroup::serving(*this);
    if (dialogGroup_) return;
    const Ref<Scene> scene = shellApi->currentScene();
    const DisplayGroup& source = useLocalDialog || !scene ? static_cast<DisplayGroup&>(*this) : *scene;
    dialogGroup_ = make<CharacterDialogGroup>();
    dialogGroup_->setupGroup(this, source.getData("dialog.xml"), holder);
}

void CharacterDialogWindow::destroy() {
    // Whoever awaits playMessage must be released, as the line may never run to its end. message_
    // also keeps a message that has ended, so finish may be called on it twice.
    if (message_) message_->finish();
    messageComplete.removeAll();
    charEntity = nullptr;
    textField = nullptr;
    dialogGroup_ = nullptr;
    Popup::destroy();
}

// --- The speaker and the text field

void CharacterDialogWindow::adjustChar(std::string_view id, const SpeakerPlacement& placement) {
    // This overwrites the former speaker even if the id is not found; playMessage then shows no
    // line and at most opens the window.
    charEntity = getEntityById(id);
    if (!charEntity) return;
    if (Container* into = placement.container ? placement.container.get() : screen.get())
        charEntity->get<Display>()->setContainer(into);
    if (placement.position) charEntity->get<Spatial>()->setPosition(*placement.position);
    if (!std::isnan(placement.scale)) charEntity->get<Spatial>()->setScale(placement.scale);
    Sleep* sleep = charEntity->getOrAdd<Sleep>();
    sleep->ignoreOffscreenSleep = true;
    sleep->sleeping = placement.sleep;
    dialogGroup_->assignDialog(*charEntity);
    charEntity->remove<Interaction>();
    charEntity->remove<ToolTip>();
    charEntity->remove<SceneInteraction>();
}

void CharacterDialogWindow::assignTextField(TextField* field, Container* into, std::optional<Point> position) {
    if (field) textField = field;
    if (!textField) return;
    if (into) into->add(textField);
    if (position) textField->setPosition(*position);
}

void CharacterDialogWindow::setTalking(bool talking) {
    const Ref<Talk> talk = charEntity ? charEntity->get<Talk>() : nullptr;
    if (talk && talking) talk->start();
    else if (talk) talk->stop();
}

// --- Messages

Ref<DialogData> CharacterDialogWindow::findLine(const std::string& id) const {
    const Ref<Dialog> dialog = charEntity ? charEntity->get<Dialog>() : nullptr;
    // A missing line and an entry that is no DialogData both give null, which speak takes as the
    // end of the message.
    return dialog ? dynamic_cast<DialogData*>(dialog->getDialog(id).get()) : nullptr;
}

Done CharacterDialogWindow::playMessage(const std::string& dialogId, const MessageOptions& options) {
    if (!textField || isClosing()) return Done::already();
    if (!charEntity) return options.open && !isOpened() ? open() : Done::already();
    // The old caller is released at once, but the old coroutine notices only when its wait ends
    // and it compares numbers.
    if (const auto replaced = std::exchange(message_, Done())) replaced->finish();
    const Done done = *message_;
    speak(dialogId, options, done);
    return done;
}

Story CharacterDialogWindow::speak(std::string dialogId, MessageOptions options, Done done) {
    // If message 1 is waiting when message 2 starts, messageNumber_ becomes 2. Message 1 then
    // leaves its loop and returns, without clearing the text or stopping the talk that now belong
    // to message 2.
    const int number = ++messageNumber_;
    charEntity->getOrAdd<Sleep>()->sleeping = false;
    textField->setText("");
    Ref<DialogData> line = findLine(dialogId);
    if (line && options.open && !isOpened()) await(open());

    std::set<std::string> shown; // Links that run in a circle end where it closes.
    // If "a" links to "b" and "b" back to "a", the second insert of "a" fails, so each line shows
    // once.
    while (line && number == messageNumber_ && shown.insert(dialogId).second) {
        currentDialogEvent = dialogId;
        setTalking(true);
        showDialog(*line);
        const double readingTime =
            WordBalloonCreator::getDialogTime(line->dialog, shellApi->currentProfile()->dialogSpeed);
        await(wait(std::isnan(line->timeOverride) ? readingTime : line->timeOverride));
        dialogId = line->link;
        // A link replaces the options as a whole, so a chain started with removeOnComplete closes
        // the window but does not remove it.
        if (!dialogId.empty()) options = {.closeOnComplete = true};
        line = dialogId.empty() ? nullptr : findLine(dialogId);
    }
    if (number != messageNumber_) co_return;

    setTalking(false);
    textField->setText("");
    if (isOpened() && (options.closeOnComplete || options.removeOnComplete)) await(close(options.removeOnComplete));
    if (number != messageNumber_) co_return;
    messageClose();
    done.finish();
    // This serves a window that was not open, which the close above passes over.
    if (options.removeOnComplete) remove();
}

void CharacterDialogWindow::showDialog(const DialogData& line) { textField->setHtmlText(line.dialog); }

void CharacterDialogWindow::messageClose() {
    if (charEntity) charEntity->getOrAdd<Sleep>()->sleeping = true;
    messageComplete.dispatchInTurns();
}

} // namespace game

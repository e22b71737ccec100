/*
 * Equips entities to speak, passes requests on to their Dialog, and decides whether a line under
 * way may be cut short. No state is kept here: the lines are found as WordBalloon components on
 * the speaker's children. Interrupting and asking whether a line must finish rest on one test, so
 * a line found but left open by interrupt makes mustFinish return true.
 */
#include "game/dialog/characterDialog.h"

#include "engine/components/Children.h"
#include "engine/components/Display.h"
#include "engine/components/Edge.h"
#include "game/dialog/CharacterDialogGroup.h"
#include "game/dialog/Dialog.h"
#include "game/dialog/Talk.h"
#include "game/dialog/WordBalloon.h"
#include "game/dialog/WordBalloonSystem.h"
#include "platform/base/trace.h"

#include <algorithm>

namespace game {

void CharUtils::assignDialog(const Ref<Entity>& entity, const DialogOptions& options) {
    const Ref<Display> display = entity->get<Display>();
    if (!display) return trace("Error :: CharUtils : assignDialog :: entity must have a Display for method to work.");
    // Measured in the display object's own coordinates, and just once: an Edge that the entity
    // already has is kept.
    if (!entity->has<Edge>()) entity->add<Edge>(display->displayObject->bounds(display->displayObject));
    Dialog* dialog = entity->getOrAdd<Dialog>();
    dialog->faceSpeaker = options.faceSpeaker;
    dialog->dialogPositionPercents = options.balloonPosition;
    entity->getOrAdd<Talk>();
    if (!options.fromDialogGroup) return;

    if (const Ref<CharacterDialogGroup> dialogs = CharacterDialogGroup::serving(*entity))
        dialogs->assignDialog(*entity, options.dialogId);
    else
        trace("Error :: CharUtils : assignDialog :: CharacterDialogGroup must be added to group in order to assign "
              "dialog.");
}

Ref<DialogEntry> CharUtils::getDialog(const Ref<Entity>& character, std::string_view dialogId) {
    const Ref<Dialog> dialog = character->get<Dialog>();
    if (!dialog) return nullptr;
    return dialogId.empty() ? dialog->current : dialog->getDialog(dialogId);
}

void CharUtils::sayDialog(const Ref<Entity>& character, std::string_view dialogId) {
    if (const Ref<Dialog> dialog = character->get<Dialog>()) dialog->sayById(dialogId);
}

// Without a Dialog the handler is dropped and never called, so nothing should wait for it alone.
void CharUtils::dialogComplete(const Ref<Entity>& character, Callback<DialogData&> handler) {
    if (const Ref<Dialog> dialog = character->get<Dialog>()) dialog->complete.addOnce(std::move(handler));
}

// An action with triggerFirst does not count, because it runs before the line: such a line, with
// no link and no answer, can be cut short.
static bool setsOffMore(const WordBalloon& balloon) {
    const DialogData& line = *balloon.dialogData;
    return balloon.answer || !line.link.empty() || (line.triggerEvent && !line.triggerEvent->triggerFirst);
}

// Returns a list of its own, so closing a balloon cannot disturb the walk over the speaker's
// children.
static std::vector<Ref<WordBalloon>> linesOf(const Entity& speaker) {
    std::vector<Ref<WordBalloon>> lines;
    const Ref<Children> children = speaker.get<Children>();
    if (!children) return lines;
    for (const Ref<Entity>& child : children->children)
        if (const Ref<WordBalloon> balloon = child->get<WordBalloon>(); balloon && balloon->speak && !balloon->standing)
            lines.push_back(balloon);
    return lines;
}

void CharUtils::interrupt(const Entity& speaker) {
    for (const Ref<WordBalloon>& line : linesOf(speaker))
        if (!setsOffMore(*line)) line->close();
}

bool CharUtils::mustFinish(const Entity& speaker) {
    return std::ranges::any_of(linesOf(speaker), [](const auto& line) { return setsOffMore(*line); });
}

void EntityUtils::removeAllWordBalloons(const Group* group, const Entity* owner) {
    if (const Ref<WordBalloonSystem> balloons = group->getSystem<WordBalloonSystem>()) balloons->removeBalloons(owner);
}

// The pointer leads into the system itself, so it must not be used once the system is gone.
Signal<DialogData&>* SceneUtil::getDialogComplete(const Group* group) {
    if (const Ref<WordBalloonSystem> balloons = group->getSystem<WordBalloonSystem>()) return &balloons->dialogComplete;
    trace(" Error :: SceneUtil :: getDialogComplete :: WordBalloonSystem has not been added to scene ");
    return nullptr;
}

} // namespace game

#include "game/ui/popup/DragAndDropPopup.h"

#include "game/dialog/Dialog.h"

namespace game {

void DragAndDropPopup::preparePopup() {
    RoredorPopup::preparePopup();
    dragDropGroup = addChildGroup(make<DragDropGroup>(content.get()));
    dragDropGroup->configDragAndDrops(settings);
    dragDropGroup->setUpDragAndDrops({this, &DragAndDropPopup::placedEntity});
    dragDropGroup->failed.add(this, &DragAndDropPopup::giveUp);
}

void DragAndDropPopup::placedEntity(Entity&, Entity&, bool correct) {
    hush();
    // The balloons go only after the next update, so the comment must be allowed to replace the previous one. A speaker
    // that lacks the comment stays silent.
    if (mainSpeaker() && (commentPerAnswer || !correct)) {
        Dialog& dialog = *mainSpeaker()->get<Dialog>();
        dialog.say(dialog.getDialog(correct ? CORRECT : WRONG), make<Speech>());
    }
    (correct ? taken_ : refused_).finish();
    if (!correct || !dragDropGroup->allDropsSatisfied()) return;
    filled_ = wait(0.5);
    filled_.then(this, &DragAndDropPopup::allDropsSatisfied);
}

// Whoever closes the popup right after the last piece must not lose the puzzle.
void DragAndDropPopup::closing() { filled_.finish(); }

Story DragAndDropPopup::giveUp() {
    givenUp_ = true;
    await(commentEnds());
    close();
}

// --- pieces that are asked for

Story DragAndDropPopup::askInOrder(PiecesInOrder order) {
    std::map<std::string, Ref<Entity>> targets; // By the piece that belongs there.
    for (const Ref<Entity>& target : dragDropGroup->dropList)
        for (const auto& [piece, valid] : std::exchange(target->get<ValidIds>()->ids, {}))
            if (valid) targets[piece] = target;
    if (order.pieces.empty()) {
        for (const auto& [piece, target] : targets) order.pieces.push_back(piece);
        std::ranges::stable_sort(order.pieces, {}, &std::string::size); // "drag2" comes before "drag10".
    }

    const std::string comment = WRONG;
    for (const std::string& piece : order.pieces) {
        if (!targets.contains(piece)) continue;
        targets[piece]->get<ValidIds>()->setIdValidState(piece);
        const std::string name = piece.substr(piece.starts_with(settings.dragName) ? settings.dragName.size() : 0);
        question_ = order.lines + name;
        WRONG = order.wrong.starts_with('*') ? name + order.wrong.substr(1) : comment;
        if (order.forgiving) dragDropGroup->forgetMistakes();
        asked(piece);

        taken_ = Done();
        while (!taken_.isOver()) {
            refused_ = Done();
            await(any(taken_, commentEnds()));
            if (givenUp_) co_return;
            if (!taken_.isOver()) ask(question_); // A quick player has placed the piece already.
            await(any(taken_, refused_));
        }
    }
}

// A comment also ends when the next placement removes its balloon, which completes no line.
Story DragAndDropPopup::commentEnds() {
    while (mainSpeaker().isSpeaking()) await(Done::nextFrame());
}

void DragAndDropPopup::askAgain() {
    if (!mainSpeaker().isSpeaking()) ask(question_);
}

void DragAndDropPopup::allDropsSatisfied() {
    complete = true;
    close();
}

void DragAndDropPopup::destroy() {
    dragDropGroup = nullptr;
    RoredorPopup::destroy();
}

} // namespace game

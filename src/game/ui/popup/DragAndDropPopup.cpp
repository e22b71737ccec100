#include "game/ui/popup/DragAndDropPopup.h"

#include "game/dialog/Dialog.h"
#include "game/util/EntityUtils.h"

namespace game {

void DragAndDropPopup::preparePopup() {
    RoredorPopup::preparePopup();
    dragDropGroup = addChildGroup(make<DragDropGroup>(content.get()));
    dragDropGroup->configDragAndDrops(settings);
    dragDropGroup->setUpDragAndDrops({this, &DragAndDropPopup::placedEntity});
}

void DragAndDropPopup::placedEntity(Entity&, Entity&, bool correct) {
    EntityUtils::removeAllWordBalloons(this);
    // The balloons go only after the next update, so the comment must be allowed to replace the previous one. A speaker
    // that lacks the comment stays silent.
    if (mainSpeaker() && (commentPerAnswer || !correct)) {
        Dialog& dialog = *mainSpeaker()->get<Dialog>();
        dialog.say(dialog.getDialog(correct ? CORRECT : WRONG), make<Speech>());
    }
    if (correct && dragDropGroup->allDropsSatisfied()) wait(0.5).then(this, &DragAndDropPopup::allDropsSatisfied);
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

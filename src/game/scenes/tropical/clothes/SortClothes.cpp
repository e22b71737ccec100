#include "game/scenes/tropical/clothes/SortClothes.h"

#include "engine/ShellApi.h"
#include "platform/display/TextField.h"

namespace game::tropical {

SortClothes::SortClothes()
    : DragAndDropPopup("scenes/tropical/clothes/sort_clothes", {.dragName = "cl", .dropName = "box", .drops = 2}) {
    addSpeaker({"adrian", {100, 100}});
}

void SortClothes::build() {
    for (const Ref<Entity>& box : dragDropGroup->dropList) box->get<Drop>()->hideContents = true;
    if (shellApi->preferredLanguage() != "en") return; // The boxes bear British words.
    field("box41$42.txtFld")->setText("sweaters");
    field("box71$72.txtFld")->setText("pajamas");
}

} // namespace game::tropical

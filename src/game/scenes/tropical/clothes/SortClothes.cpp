/*
 * Keeps the sorting game's progress between visits. `placedEntity` stores a flag for a piece that
 * lands in the right box, and `build` takes the flagged pieces away when the popup opens again.
 */
#include "game/scenes/tropical/clothes/SortClothes.h"

#include "engine/ShellApi.h"
#include "game/util/EntityUtils.h"
#include "platform/display/TextField.h"

namespace game::tropical {

// Is stored when that piece lies in its box. The last one completes the game instead.
static std::string sorted(const std::string& piece) { return "sorted_" + piece; }

SortClothes::SortClothes()
    : DragAndDropPopup("scenes/tropical/clothes/sort_clothes", {.dragName = "cl", .dropName = "box", .drops = 2}) {
    addSpeaker({"adrian", {100, 100}});
}

void SortClothes::build() {
    for (const Ref<Entity>& box : dragDropGroup->dropList) {
        box->get<Drop>()->hideContents = true;
        for (const auto& [piece, isValid] : box->get<ValidIds>()->ids) {
            if (!stored(sorted(piece))) continue;
            remove(thing(piece));
            // The stored piece is gone from the screen but still counts as lying in its box.
            box->get<Capacity>()->add(1);
        }
    }
    if (shellApi->preferredLanguage() != "en") return; // The boxes bear British words.
    field("box41$42.txtFld")->setText("sweaters");
    field("box71$72.txtFld")->setText("pajamas");
}

void SortClothes::placedEntity(Entity& piece, Entity& box, bool correct) {
    // A wrong drop stores nothing. The base class gets each drop, right or wrong.
    if (correct && !dragDropGroup->allDropsSatisfied()) store(sorted(EntityUtils::getIdName(&piece)));
    DragAndDropPopup::placedEntity(piece, box, correct);
}

} // namespace game::tropical

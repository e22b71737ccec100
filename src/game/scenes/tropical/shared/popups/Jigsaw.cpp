/*
 * Links the clips of the picture to stored events by name. Behind "drag_" and "drop_" stands the
 * card: its own event says that the player has the piece, and the same name with "_in_place" that
 * the piece lies in its slot. The popup first restores every piece from these events, then fades
 * in the new one, if there is one, and closes. Pieces dropped rightly add their event.
 */
#include "game/scenes/tropical/shared/popups/Jigsaw.h"

#include "engine/ShellApi.h"
#include "game/components/motion/Draggable.h"
#include "game/util/EntityUtils.h"
#include "game/util/ToolTipCreator.h"

namespace game::tropical {

namespace {
constexpr std::string_view piecePrefix = "drag_", slotPrefix = "drop_";
constexpr char IN_PLACE[] = "_in_place";

std::string cardOf(Entity& piece) { return EntityUtils::getIdName(&piece).substr(piecePrefix.size()); }

// The word of "ice_cream_jigsaw_piece_2" is "icecream".
std::string wordOf(std::string card) {
    // The order counts: were "_" erased first, neither "jigsaw_piece_2" nor "_card" would be found
    // any more.
    for (const std::string_view rest : {"jigsaw_piece_1", "jigsaw_piece_2", "_card", "_"})
        for (size_t at; (at = card.find(rest)) != card.npos;) card.erase(at, rest.size());
    return card;
}
} // namespace

Jigsaw::Jigsaw(std::string newCard)
    : DragAndDropPopup("scenes/tropical/shared/popups/jigsaw/jigsaw",
                       {.dragName = std::string(piecePrefix), .dropName = std::string(slotPrefix)}),
      newCard_(std::move(newCard)) {
    resolution = {640, 480};
    commentPerAnswer = false;
}

void Jigsaw::build() {
    for (const Ref<Entity>& slot : dragDropGroup->dropList)
        Thing(slot).art()->children().front()->setVisible(false); // A guide for whoever draws it.
    for (const Ref<Entity>& piece : dragDropGroup->dragList) restorePiece(piece, cardOf(*piece));
    // A card named in the popup's data takes precedence over the one given to the constructor.
    if (data && data->has("currentCard")) newCard_ = (*data)["currentCard"].text();
    if (!newCard_.empty()) showNewCard(newCard_);
}

// A piece that the player has but not placed keeps its Draggable. One he lacks turns invisible,
// and a placed one goes into its slot; neither can be dragged.
void Jigsaw::restorePiece(const Thing& piece, const std::string& card) {
    piece->get<Drag>()->origin.reset(); // It stays wherever the player leaves it.
    const bool placed = stored(card + IN_PLACE);
    if (stored(card) && !placed) return;
    piece.setAlpha(stored(card) ? 1 : 0);
    piece->remove<Draggable>();
    ToolTipCreator::removeFromEntity(piece);
    if (placed) dragDropGroup->setDragToDrop(piece, thing(std::string(slotPrefix) + card));
}

Story Jigsaw::showNewCard(std::string card) {
    const auto locked = blockInput();
    const Thing piece = thing(std::string(piecePrefix) + card);
    piece.toFront();
    piece.setAlpha(0);
    // Waits for the longer of the two, so that closing cuts off neither the word nor the picture.
    await(all(piece.move(2, {.alpha = 1}), speak("dictionary/L2PD" + wordOf(card) + ".mp3")));
    await(close());
}

void Jigsaw::allDropsSatisfied() {
    announce("finished_jigsaw");
    DragAndDropPopup::allDropsSatisfied();
}

void Jigsaw::placedEntity(Entity& piece, Entity& slot, bool correct) {
    const std::string event = cardOf(piece) + IN_PLACE;
    // Leaves before the base class is told, so a restored piece does not count as a new answer.
    if (stored(event)) return; // It was placed on an earlier visit.
    DragAndDropPopup::placedEntity(piece, slot, correct);
    if (correct) shellApi->completeEvent(event);
}

} // namespace game::tropical

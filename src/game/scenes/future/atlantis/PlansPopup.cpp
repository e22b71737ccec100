/*
 * Shared course of the two plan puzzles: pieces rest small, grow to full size under the pointer or
 * finger, and shrink again when left. A right drop ends this for the piece and keeps it large,
 * while a wrong one shrinks it and counts. The subclasses give the art, the resting scale and
 * their own reactions.
 */
#include "game/scenes/future/atlantis/PlansPopup.h"

#include "engine/components/Display.h"
#include "engine/components/Id.h"
#include "engine/components/Interaction.h"
#include "engine/util/PlatformUtils.h"
#include "game/components/motion/Draggable.h"
#include "game/util/InteractionCreator.h"

namespace game::future {

namespace {

constexpr int fatalMistake = 3;
// Makes up in part for the small piece: at a resting scale of 0.5 the print shows at 0.5 * 1.4 =
// 0.7.
constexpr double restPrint = 1.4; // As it is drawn.

} // namespace

PlansPopup::PlansPopup(std::string art, std::string pieceName, double restScale)
    : DragAndDropPopup(std::move(art), {.dragName = std::move(pieceName), .dropName = "h", .mistakes = fatalMistake}),
      restScale_(restScale) {
    addSpeaker({"trevor"});
}

void PlansPopup::build() {
    const bool touch = PlatformUtils::onTouchDevice();
    for (const Ref<Entity>& piece : dragDropGroup->dragList) {
        // A finger does not hover, so a drag has to enlarge the piece, and a drop beside all
        // targets has to shrink it.
        if (touch) {
            piece->get<Draggable>()->drag.add(this, &PlansPopup::grow);
            continue;
        }
        InteractionCreator::hearing(piece, InputKind::Over)->over.add(this, &PlansPopup::grow);
        InteractionCreator::hearing(piece, InputKind::Out)->out.add(this, &PlansPopup::shrink);
    }
    if (touch) dragDropGroup->invalidDrop.add(this, &PlansPopup::shrink);
    askInOrder({.lines = questions, .forgiving = false});
}

void PlansPopup::grow(Entity& piece) {
    Thing(&piece).toFront();
    Thing(&piece).move(0.5, {.scale = 1});
    scalePrint(piece, 1);
}

void PlansPopup::shrink(Entity& piece) {
    // Just above the background, and so behind the other pieces, which it might otherwise cover.
    piece.get<Display>()->setIndex(content->indexOf(content->child<DisplayObject>("bg")) + 1);
    Thing(&piece).move(0.5, {.scale = restScale_});
    scalePrint(piece, restPrint);
}

void PlansPopup::scalePrint(Entity& piece, double scale) {
    const std::string print = piece.get<Id>()->id + ".print";
    // A piece without a print of its own is left as it is.
    if (content->child<DisplayObject>(print)) clip(print).move(0.5, {.scale = scale});
}

void PlansPopup::placedEntity(Entity& piece, Entity& target, bool correct) {
    if (correct) {
        const Ref<Interaction> pointer = piece.get<Interaction>();
        // Otherwise the placed piece would shrink as soon as the pointer left it.
        pointer->over.remove(this, &PlansPopup::grow);
        pointer->out.remove(this, &PlansPopup::shrink);
        grow(piece);
        sound("effects/stone_set.mp3");
    } else {
        shrink(piece);
        // Replaces whatever a subclass has just chosen, as OrderPlans sets WRONG before it calls
        // this.
        if (++mistakes_ == fatalMistake) WRONG = "try again2";
    }
    DragAndDropPopup::placedEntity(piece, target, correct);
}

} // namespace game::future

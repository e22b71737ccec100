/*
 * Lets the pointer carry entities. The signal handlers only tell the Draggable of a press or
 * release; updateNode does the rest at the motion step. A set invalidate flag makes that step the
 * first of a drag or the drop, and without it an active drag simply goes on.
 */
#include "game/systems/motion/DraggableSystem.h"

#include "engine/util/DisplayUtils.h"
#include "platform/display/Stage.h"

namespace game {

namespace {

// Also false for art that is missing or off the stage, so a drag that depends on the press ends
// there too.
bool isPointerDown(const DisplayObject* object) {
    const Ref<Stage> stage = object ? object->stage() : nullptr;
    return stage && stage->pressed();
}

void measureOffsets(Draggable& draggable, const DisplayObject* object) {
    const Point offset = DisplayUtils::mouseXY(object);
    // NaN marks an offset that is not given. Each axis is tested by itself, so a value set
    // beforehand survives.
    if (std::isnan(draggable.offsetX)) draggable.offsetX = offset.x;
    if (std::isnan(draggable.offsetY)) draggable.offsetY = offset.y;
}

// While the pointer is outside the window, the entity stays where it is.
void moveToPointer(DraggableNode& node) {
    const DisplayObject* object = node.display->displayObject;
    const Ref<Stage> stage = object ? object->stage() : nullptr;
    if (!stage || !stage->pointerPosition()) return;
    const Draggable& draggable = *node.draggable;
    const Point position = object->parent()->pointer() + Point{draggable.offsetX, draggable.offsetY};
    // An axis of X leaves y alone, and one of Y leaves x alone. A coordinate that is not finite is
    // not written either.
    if (draggable.axis != Draggable::Y && std::isfinite(position.x)) node.spatial->x = position.x;
    if (draggable.axis != Draggable::X && std::isfinite(position.y)) node.spatial->y = position.y;
}

} // namespace

void DraggableSystem::nodeAdded(DraggableNode& node) {
    node.interaction->down.add(this, &DraggableSystem::onPress);
    node.interaction->up.add(this, &DraggableSystem::onRelease);
    node.interaction->releaseOutside.add(this, &DraggableSystem::onRelease);
}

void DraggableSystem::nodeRemoved(DraggableNode& node) {
    // Removes this system's own handlers one by one, so that other listeners of the Interaction
    // stay.
    node.interaction->down.remove(this, &DraggableSystem::onPress);
    node.interaction->up.remove(this, &DraggableSystem::onRelease);
    node.interaction->releaseOutside.remove(this, &DraggableSystem::onRelease);
}

void DraggableSystem::onPress(Entity& entity) {
    const Ref<Draggable> draggable = entity.get<Draggable>();
    draggable->onDrag();
    // Remembers whether the pointer was really down. If it was not, the drag must wait for a
    // release signal, or the next update would end it at once.
    draggable->endsWithPress = isPointerDown(entity.get<Display>()->displayObject);
}

void DraggableSystem::onRelease(Entity& entity) { entity.get<Draggable>()->onDrop(); }

void DraggableSystem::updateNode(DraggableNode& node, double) {
    Draggable& draggable = *node.draggable;
    // The invalidate flag is left as it is, so a change made while disabled is handled once the
    // entity is enabled again.
    if (draggable.disable) return;
    DisplayObject* object = node.display->displayObject;
    // Catches a release for which no signal came.
    if (draggable.active && draggable.endsWithPress && !isPointerDown(object)) draggable.onDrop();
    if (draggable.active && isPointerDown(object)) object->stage()->press().drag();

    // The flag is cleared before any signal goes out, so a change that a listener makes is kept
    // for the next step.
    if (!std::exchange(draggable.invalidate, false)) {
        if (!draggable.active) return;
        moveToPointer(node);
        draggable.dragging.dispatchInTurns(*node.entity);
    } else if (draggable.active) {
        // Must precede moveToPointer, where an offset of NaN would keep the entity from moving.
        if (!draggable.forceOffset) measureOffsets(draggable, object);
        if (draggable.forward) DisplayUtils::moveToTop(object);
        moveToPointer(node);
        draggable.drag.dispatchInTurns(*node.entity);
    } else {
        // Forgets the offsets, so that the next drag measures them afresh.
        if (!draggable.forceOffset) draggable.offsetX = draggable.offsetY = notGiven;
        draggable.drop.dispatchInTurns(*node.entity);
    }
}

} // namespace game

// How the pieces of a DragDropGroup are picked up, placed, sent back and taken back.

#include "engine/components/Parent.h"
#include "engine/util/BitmapUtils.h"
#include "engine/util/DisplayUtils.h"
#include "engine/util/PlatformUtils.h"
#include "engine/util/TweenUtils.h"
#include "engine/util/Utils.h"
#include "game/components/motion/Draggable.h"
#include "game/components/timeline/Timeline.h"
#include "game/dragdrop/DragDropGroup.h"
#include "game/util/EntityUtils.h"
#include "game/util/SceneUtil.h"
#include "game/util/ToolTipCreator.h"
#include "platform/display/Clip.h"
#include "platform/display/Stage.h"
#include "vessa/Engine.h"

namespace game {

namespace {

constexpr double glideSeconds = 0.5;

DisplayObject& artOf(const Ref<Entity>& entity) { return *entity->get<Display>()->displayObject; }

// Converts a point from one entity's container to another's.
Point toContainerOf(const Ref<Entity>& to, const Ref<Entity>& from, Point point) {
    const Ref<Container> source = artOf(from).parent(), target = artOf(to).parent();
    return source == target ? point : DisplayUtils::localToLocalPoint(point, source, target);
}

// Moves a piece's art into a container, where it stays in its place on the screen.
void reparent(const Ref<Entity>& drag, Container* container) {
    if (!container) return;
    DisplayObject& art = artOf(drag);
    const Ref<Spatial> spatial = drag->get<Spatial>();
    art.setPosition(spatial->position()); // The art may lag a frame behind.
    // What is converted is the art's own origin, so the art must already have the Spatial's
    // position, and the change of container must come afterwards.
    if (art.parent() != container) spatial->setPosition(DisplayUtils::localToLocalPoint({}, &art, container));
    art.setPosition(spatial->position());
    drag->get<Display>()->setContainer(container);
    DisplayUtils::moveToTop(&art);
}

void showFrame(const Ref<Entity>& drag, DisplayObject* art, double wanted) {
    auto* clip = dynamic_cast<Clip*>(art);
    if (!clip || clip->totalFrames() < 2) return;
    clip->gotoAndStop(toInt(wanted));
    // Clip frames count from 1 and Timeline indices from 0, so frame 3 is index 2.
    if (const Ref<Timeline> timeline = drag->get<Timeline>()) {
        timeline->gotoAndStop(clip->currentFrame() - 1);
        timeline->currentIndex = clip->currentFrame() - 1; // Until that command runs, the clip follows this index.
    }
}

// A stack's first frame shows it full and its last frame shows one item. An unlimited stack shows any frame.
void showStack(const Ref<Entity>& stack) {
    auto* clip = dynamic_cast<Clip*>(stack->get<Drag>()->asset.get());
    if (!clip || clip->totalFrames() < 2) clip = dynamic_cast<Clip*>(&artOf(stack)); // The asset is only for copies.
    if (!clip) return;
    const Ref<Capacity> items = stack->get<Capacity>();
    const int frames = clip->totalFrames();
    // With 5 frames, 5 items give frame 1 and 1 item gives frame 5. Callers change the count
    // before they call this.
    showFrame(stack, clip, items->infinte() ? Utils::randInRange(1, frames) : frames - items->count + 1);
}

void setHidden(const Ref<Entity>& drag, bool hidden) {
    const Ref<Spatial> spatial = drag->get<Spatial>();
    std::optional<Point>& shownScale = drag->get<Drag>()->shownScale;
    // The test of shownScale allows repeated calls: hiding a piece of scale 0.8 twice keeps 0.8,
    // where a second save would store 0.01.
    if (hidden && !shownScale) {
        shownScale = Point{spatial->scaleX, spatial->scaleY};
        spatial->scaleX = spatial->scaleY = 0.01;
    } else if (!hidden && shownScale) {
        spatial->scaleX = shownScale->x, spatial->scaleY = shownScale->y;
        shownScale.reset();
    }
    drag->get<Display>()->visible = !hidden;
}

// A held piece is a little larger. So even a tap shows that it can be moved.
void setLifted(const Ref<Entity>& drag, bool lifted) {
    constexpr double lift = 1.1;
    const Ref<Spatial> spatial = drag->get<Spatial>();
    // Calls must come in pairs, because the factor is multiplied in and divided out again.
    spatial->scaleX = spatial->scaleX * (lifted ? lift : 1 / lift);
    spatial->scaleY = spatial->scaleY * (lifted ? lift : 1 / lift);
    // The art is scaled at once as well, because landingPoint reads its matrix right after a
    // release.
    artOf(drag).setScaleX(spatial->scaleX), artOf(drag).setScaleY(spatial->scaleY);
}

// Takes the most recently placed piece out of a target, or returns null if it holds none.
Ref<Entity> takeOut(const Ref<Entity>& drop) {
    if (!drop->group) return nullptr;
    std::vector<Ref<Entity>>& contents = drop->get<Children>()->children;
    std::erase_if(contents, [](const Ref<Entity>& child) { return !child->group; });
    const auto last =
        std::find_if(contents.rbegin(), contents.rend(), [](auto& child) { return child->template has<Drag>(); });
    if (last == contents.rend()) return nullptr;
    const Ref<Entity> drag = *last;
    std::erase(contents, drag);
    drop->get<Capacity>()->remove(1);
    setHidden(drag, false);
    drag->get<Drag>()->enabled = true;
    return drag;
}

// Starts a drag for a press that went to another object.
void attachToPointer(Draggable& draggable) {
    draggable.onDrag();
    draggable.endsWithPress = true;
}

void detachFromPointer(Draggable& draggable) {
    draggable.active = draggable.invalidate = false;
    draggable.offsetX = draggable.offsetY = notGiven;
}

// An offset runs from the pointer to the piece's position, so the pointer is at -offset within the
// piece. If that is out of bounds, it is put halfway to the edge it passed. With bounds from -20
// to 40, an offset of -60 becomes -20 and one of 30 becomes 10.
void keepUnderPointer(Draggable& draggable, const Rectangle& bounds) {
    const auto fit = [](double& offset, double low, double high) {
        if (offset < -high) offset = -high / 2;
        else if (offset > -low) offset = -low / 2;
    };
    fit(draggable.offsetX, bounds.left(), bounds.right());
    fit(draggable.offsetY, bounds.top(), bounds.bottom());
}

bool isUnderPointer(const DropNode& node) {
    const DisplayObject* art = node.display->displayObject;
    const Ref<Stage> stage = art ? art->stage() : nullptr;
    if (!stage || !stage->pointerPosition()) return false;
    // An Edge replaces the art's bounds. Either one is tested in the coordinates of the art's
    // parent.
    return (node.edge ? node.edge->rectangle : art->bounds(art->parent())).contains(art->parent()->pointer());
}

// Returns where in its container a piece lands. The target's zone counts in the piece's own coordinates.
Point landingPoint(const Ref<Entity>& drag, const Ref<Entity>& drop) {
    const DisplayObject& art = artOf(drag);
    const Point offset = Zone2D(drop->get<Drop>()->dropZone).randomPoint();
    // The piece's scale and rotation act on the offset, but its position does not: (10, 0) on an
    // unrotated piece of scale 2 lands 20 to the right of the target's position.
    return toContainerOf(drag, drop, drop->get<Spatial>()->position()) + art.matrix().applyLinear(offset);
}

} // namespace

// --- Picking up

void DragDropGroup::dragEntity(Entity& drag) {
    // pickUp has already dealt with this piece. Going on would detach it from the pointer, as
    // `dragging` is true by now.
    if (&drag == held_ && drag.get<Drag>()->enabled) return; // A copy, or a piece that was taken back.
    if (!drag.get<Drag>()->enabled || drag.get<Capacity>()->empty() || dragging)
        return detachFromPointer(*drag.get<Draggable>());
    pickUp(&drag);
}

// Takes one item. While some remain, a copy is dragged and the stack stays behind: of 3 items it
// keeps 2. The last item is the stack itself. A copy has a Parent, so it is not copied again.
void DragDropGroup::pickUp(Ref<Entity> drag) {
    const Ref<Capacity> items = drag->get<Capacity>();
    items->remove(1);
    if (!items->empty() && !drag->has<Parent>()) drag = duplicateDragEntity(drag);
    else showFrame(drag, &artOf(drag), items->capacity);

    const Ref<Draggable> draggable = drag->get<Draggable>();
    // This serves one release only, so each pick-up has to register it again.
    draggable->drop.addOnce(this, &DragDropGroup::dropEntity);
    keepUnderPointer(*draggable, artOf(drag).localBounds().box());
    reparent(drag, container);
    setLifted(drag, true);
    held_ = drag;
    dragging = true;
}

Ref<Entity> DragDropGroup::duplicateDragEntity(const Ref<Entity>& stack) {
    const Ref<Drag> source = stack->get<Drag>();
    const Ref<Draggable> pressed = stack->get<Draggable>();
    // Detaching wipes the offsets, so they are saved first for the copy.
    const Point offset{pressed->offsetX, pressed->offsetY};
    detachFromPointer(*pressed);
    reparent(stack, container);
    const Point start = stack->get<Spatial>()->position();
    // The copy takes over the place where the stack was being dragged, and the stack goes back to
    // its origin if it has one.
    if (source->origin) stack->get<Spatial>()->setPosition(*source->origin);
    showStack(stack);

    // The root of the determinant is the scale on the stage: art shown at twice its size has
    // determinant 4 and is rendered at 2. The result stays between 1 and 4.
    const double sharpness = std::clamp(std::sqrt(std::abs(source->asset->toStage().determinant())), 1.0, 4.0);
    const Ref<Container> picture = BitmapUtils::createBitmapSprite(*source->asset, {.scale = sharpness});
    picture->setPointerEnabled(true);
    picture->setAlpha(1);
    picture->setPosition(start);
    const Ref<Entity> copy = EntityUtils::createSpatialEntity(owner_, picture, container);
    addDragToEntity(copy, {.id = source->id, .asset = source->asset});
    // addDragToEntity took the copy's current position as its origin, so the stack's replaces it,
    // even if the stack has none.
    copy->get<Drag>()->origin = source->origin;
    // The copy is already picked up, so its single item counts as taken.
    copy->get<Capacity>()->count = 0;
    copy->add<Parent>(stack.get());
    stack->get<Children>()->children.push_back(copy);

    const Ref<Draggable> draggable = copy->get<Draggable>();
    draggable->offsetX = offset.x, draggable->offsetY = offset.y;
    attachToPointer(*draggable);
    return copy;
}

void DragDropGroup::grabEntity(Entity& drop) {
    if (dragging || !drop.get<Drop>()->refundable) return;
    const Ref<Entity> drag = takeOut(&drop);
    if (!drag) return;
    // A placed piece has had its item taken, so it gets one back for pickUp to take again. A
    // single piece goes from 0 to 1 to 0.
    drag->get<Capacity>()->add(1);
    if (!drag->has<Draggable>()) makeDraggable(drag);
    const Ref<Draggable> draggable = drag->get<Draggable>();
    // The press hit the target, so the offset is measured from the target's position. pickUp then
    // corrects it to the piece's bounds.
    const Point offset = drop.get<Spatial>()->position() - artOf(&drop).parent()->pointer();
    draggable->offsetX = offset.x, draggable->offsetY = offset.y;
    attachToPointer(*draggable);
    pickUp(drag);
}

// --- Releasing

void DragDropGroup::dropEntity(Entity& entity) {
    const Ref<Drag> drag = entity.get<Drag>();
    // From here on dragEntity refuses the piece, until droppedEntity or takeOut enables it again.
    drag->enabled = false;
    setLifted(&entity, false);
    bool overDrop = false, accepted = true;
    Entity* taker = nullptr;
    for (DropNode& node : systemManager->getNodeList<DropNode>()) {
        if (!node.drop->enabled || node.entity->isPaused()) continue; // It lies behind a popup, say.
        if (node.display->displayObject == &artOf(&entity) || !isUnderPointer(node)) continue;
        overDrop = true;
        if (node.validIds && node.drop->rejectInvalidIds) accepted = node.validIds->isValidId(drag->id);
        // A refusing or full target does not end the search, so another one under the pointer may
        // still take the piece.
        if (!accepted || node.capacity->full()) continue;
        // The first target that accepts the id and has room ends the search, even if `index` then
        // refuses the piece. An index of 1 matches "drag1" and also "drag12".
        if (index < 0 || drag->id.find(std::to_string(index)) != std::string::npos) taker = node.entity;
        break;
    }
    if (taker) return place(&entity, taker);
    // A release beside all targets is no mistake. With `mistakes` at 3, the third refusal
    // registers fail(), which waits for placedEntity and so runs once the piece is back. The count
    // is at least 1 here, so a setting of 0 does not match.
    if (overDrop && ++mistakes_ == settings.mistakes) placedEntity.addOnce(this, &DragDropGroup::fail);
    returnToOrigin(&entity, overDrop, PlatformUtils::onTouchDevice());
}

void DragDropGroup::fail() {
    forgetMistakes();
    lockDrags();
    failed.dispatchInTurns();
}

void DragDropGroup::place(const Ref<Entity>& drag, const Ref<Entity>& drop) {
    if (!drop->get<Drop>()->refundable) {
        ToolTipCreator::removeFromEntity(drag);
        drag->remove<Draggable>();
    }
    // takeOut searches this list, which is why a reset passes over a piece put down by
    // setDragToDrop alone. The target's count grows later, in droppedEntity.
    drop->get<Children>()->children.push_back(drag);
    if (PlatformUtils::onTouchDevice()) return setDragToDrop(drag, drop);
    glide(drag, landingPoint(drag, drop), drop, true);
}

void DragDropGroup::setDragToDrop(const Ref<Entity>& drag, const Ref<Entity>& drop) {
    drag->get<Spatial>()->setPosition(landingPoint(drag, drop));
    droppedEntity(drag, drop, true);
}

// Naming the piece as its own target tells droppedEntity that it came back. Without an origin it
// comes to rest where it lies.
void DragDropGroup::returnToOrigin(const Ref<Entity>& drag, bool overDrop, bool instant) {
    const std::optional<Point> origin = drag->get<Drag>()->origin;
    if (origin && !instant) return glide(drag, *origin, drag, overDrop);
    if (origin) drag->get<Spatial>()->setPosition(*origin);
    droppedEntity(drag, drag, overDrop);
}

void DragDropGroup::glide(const Ref<Entity>& drag, Point to, const Ref<Entity>& target, bool overDrop) {
    // The first glide takes the lock and later ones share it, until glided() releases it after the
    // last.
    if (gliding_.empty()) glideLock_ = SceneUtil::blockInput(this);
    gliding_.push_back(drag);
    TweenUtils::entityTo<Spatial>(
        drag, glideSeconds, {{"x", to.x}, {"y", to.y}},
        {.ease = Ease::Linear, .done = {this, &DragDropGroup::droppedEntity, drag, target, overDrop}});
}

void DragDropGroup::glided(const Ref<Entity>& drag) {
    std::erase(gliding_, drag);
    if (gliding_.empty()) glideLock_.release();
}

void DragDropGroup::droppedEntity(Ref<Entity> drag, Ref<Entity> target, bool overDrop) {
    glided(drag);
    // This is cleared before the signals fire, so a listener no longer finds this piece held.
    if (drag == held_) held_ = nullptr, dragging = false;

    const bool placed = target != drag;
    if (placed) {
        target->get<Capacity>()->add(1);
        reparent(drag, target->get<Display>()->object<Container>());
        setHidden(drag, target->get<Drop>()->hideContents);
    } else {
        drag->get<Drag>()->enabled = true;
        // A copy with an origin merges back into its stack, and the report then names the stack as
        // both piece and target. A copy without one stays a piece of its own.
        const Ref<Entity> stack = EntityUtils::getParent(drag);
        if (stack && stack->has<Drag>() && drag->get<Drag>()->origin) {
            owner_->removeEntity(drag);
            drag = target = stack;
        }
        // Gives back the item that pickUp took: a stack of 5 went down to 4 and is at 5 again.
        drag->get<Capacity>()->add(1);
        showStack(drag);
    }

    if (overDrop || dispatchForInvalidDrops) placedEntity.dispatchInTurns(*drag, *target, placed);
    else invalidDrop.dispatchInTurns(*drag);
}

// A piece that is removed on its way must not leave the puzzle blocked or the input locked.
void DragDropGroup::dragRemoved(DragNode& node) {
    glided(node.entity);
    if (node.entity == held_) held_ = nullptr, dragging = false;
}

// --- Resetting

void DragDropGroup::resetDrops() {
    for (const Ref<Entity>& drop : std::vector(dropList)) resetDrop(drop);
}

void DragDropGroup::resetDrop(const Ref<Entity>& drop) {
    const Ref<Entity> drag = takeOut(drop);
    if (!drag) return;
    makeDraggable(drag);
    reparent(drag, container);
    // The listener is added first, because a piece without an origin comes to rest within
    // returnToOrigin. Each return takes out the next piece until none is left: of two, the second
    // placed goes first.
    placedEntity.addOnce(this, &DragDropGroup::resetDrop, drop);
    returnToOrigin(drag, true);
}

} // namespace game

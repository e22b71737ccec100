// Setting up and tearing down a puzzle. The rules of play are in dragDropRules.cpp.

#include "game/dragdrop/DragDropGroup.h"

#include "engine/ShellApi.h"
#include "engine/components/Id.h"
#include "engine/components/Sleep.h"
#include "engine/group/OwningGroup.h"
#include "engine/util/DisplayUtils.h"
#include "engine/util/Utils.h"
#include "game/systems/motion/DraggableSystem.h"
#include "game/util/EntityUtils.h"
#include "game/util/InteractionCreator.h"
#include "game/util/SceneUtil.h"
#include "game/util/TimelineUtils.h"
#include "game/util/ToolTipCreator.h"
#include "platform/display/Clip.h"
#include "vessa/Engine.h"

#include <cassert>
#include <ranges>

namespace game {

namespace {

const InteractionCreator::InputKinds pressAndRelease = {InputKind::Down, InputKind::Up, InputKind::ReleaseOutside};

// Each '$' starts a new id and other characters extend the last one. With the default prefixes,
// "drop1$3" loses "drop", "drag" grows to "drag1", and '$' opens a second "drag" that becomes
// "drag3".
std::vector<std::string> acceptedIds(std::string_view dropName, const DragDropSettings& settings) {
    if (dropName.starts_with(settings.dropName)) dropName.remove_prefix(settings.dropName.size());
    std::vector<std::string> ids{settings.dragName};
    for (const char c : dropName)
        if (c == '$') ids.push_back(settings.dragName);
        else ids.back() += c;
    return ids;
}

// Makes a clip a direct child of the container without moving it on screen.
void adopt(DisplayObject* clip, Container* container) {
    if (!clip->parent() || clip->parent() == container) return;
    // The conversion reads the clip's place under its old parent, so it has to come before the
    // add.
    clip->setPosition(DisplayUtils::localToLocal(clip, container));
    container->add(clip);
}

} // namespace

DragDropGroup::DragDropGroup(Container* container) : container(container) { id = GROUP_ID; }

void DragDropGroup::added() {
    owner_ = parent();
    assert(owner_ && "a DragDropGroup is the child of a scene or popup");
    // Keeping this list lets dragRemoved hear of a piece that is removed, even in the middle of a
    // glide.
    drags_ = systemManager->getNodeList<DragNode>();
    drags_->nodeRemoved.add(this, &DragDropGroup::dragRemoved);
}

void DragDropGroup::destroy() {
    glideLock_.release();
    if (held_ && held_->has<Draggable>()) held_->get<Draggable>()->onDrop();
    // The entities were made in the parent group, so they would outlive this one if they were not
    // removed here.
    if (Group* owner = owner_) {
        for (const Ref<Entity>& drop : dropList) owner->removeEntity(drop); // With the pieces that it holds.
        for (const Ref<Entity>& drag : dragList) owner->removeEntity(drag);
    }
    dropList.clear(), dragList.clear(), gliding_.clear();
    held_ = baseContainer = nullptr;
    drags_ = {};
    Group::destroy();
}

void DragDropGroup::setUpDragAndDrops(PlacedCallback onPlaced) {
    if (onPlaced) placedEntity.add(std::move(onPlaced));
    if (!container) return;
    if (!baseContainer) baseContainer = EntityUtils::createSpatialEntity(owner_, container);
    owner_->addSystem<DraggableSystem>();
    for (const Ref<DisplayObject>& child : container->children()) {
        if (child->name().starts_with(settings.dropName)) setUpDrop(owner_, child, container);
        if (child->name().starts_with(settings.dragName)) setUpDrag(owner_, child, container);
    }
    // Raising waits for the end of the loop, because it reorders the children that the loop walks.
    // Pieces then lie above targets, whatever their order was.
    for (const Ref<Entity>& drag : dragList) drag->get<Display>()->moveToFront();
}

Ref<Entity> DragDropGroup::setUpDrop(Group* group, DisplayObject* clip, Container* parent) {
    adopt(clip, parent);
    const std::vector<std::string> ids = acceptedIds(clip->name(), settings);
    const Ref<Entity> drop = EntityUtils::createSpatialEntity(group, clip, parent);
    // There is room for at least one piece of each id: "drop1$3" holds 2 with `drops` at 1, and 5
    // with `drops` at 5.
    addDropToEntity(drop, ids, settings.dropsRefundable, std::max(int(ids.size()), settings.drops));
    drop->add<Id>(clip->name());
    dropList.push_back(drop);
    return drop;
}

Ref<Entity> DragDropGroup::setUpDrag(Group* group, DisplayObject* clip, Container* parent) {
    adopt(clip, parent);
    // A scattered piece gets no origin later on. If it is 100 wide on a screen 960 wide, its x
    // lies between 50 and 860.
    if (!settings.dragsAtOrigin) {
        const Point size = clip->size(), limit = shellApi->viewport() - size;
        clip->setPosition({Utils::randNumInRange(size.x / 2, limit.x), Utils::randNumInRange(size.y / 2, limit.y)});
    }
    const Ref<Entity> drag = EntityUtils::createSpatialEntity(group, clip, parent);
    auto* timeline = dynamic_cast<Clip*>(clip);
    const int frames = timeline ? timeline->totalFrames() : 1;
    if (frames > 1) {
        TimelineUtils::convertClip(timeline, {.group = group, .entity = drag, .play = false});
        drag->remove<Sleep>(); // Its copies would fall asleep with it, wherever they are.
    }
    // A stack has at least one item per frame: 5 frames with `drags` at 1 give 5 items, and with
    // `drags` at 8 they give 8. Zero has to bypass the maximum, or the frame count would limit an
    // unlimited stack.
    const double capacity = settings.drags == 0 ? 0 : std::max(settings.drags, frames);
    addDragToEntity(drag, {.atOrigin = settings.dragsAtOrigin, .id = clip->name(), .capacity = capacity});
    drag->add<Id>(clip->name());
    dragList.push_back(drag);
    return drag;
}

void DragDropGroup::addDragToEntity(const Ref<Entity>& entity, const DragOptions& options) {
    // The origin is the position at the time of this call, so the entity must already be in its
    // place.
    const std::optional<Point> origin = options.atOrigin ? EntityUtils::getPosition(entity) : std::nullopt;
    entity->getOrAdd<Children>();
    entity->add<Drag>(options.asset ? options.asset : entity->get<Display>()->displayObject.get(), options.id, origin);
    entity->add<Capacity>(options.capacity, true);
    InteractionCreator::addToEntity(entity, pressAndRelease);
    makeDraggable(entity);
}

// grabEntity and resetDrop come here too, since place() strips the Draggable from a piece on a
// target that is not refundable.
void DragDropGroup::makeDraggable(const Ref<Entity>& entity) {
    entity->add<Draggable>()->drag.add(this, &DragDropGroup::dragEntity);
    ToolTipCreator::addToEntity(entity);
    runFor<DraggableSystem>(entity);
}

// With no ids, a piece whose id is a valid string is refused, unless the target's rejectInvalidIds
// is turned off.
void DragDropGroup::addDropToEntity(const Ref<Entity>& entity, const std::vector<std::string>& ids, bool refundable,
                                    double capacity) {
    InteractionCreator::addToEntity(entity, pressAndRelease)->down.add(this, &DragDropGroup::grabEntity);
    entity->getOrAdd<Children>();
    entity->add<Drop>(refundable);
    entity->add<ValidIds>(ids);
    entity->add<Capacity>(capacity);
}

void DragDropGroup::lockDrags(bool lock) {
    for (const Ref<Entity>& drag : dragList) {
        if (!drag->group) continue;
        drag->get<Interaction>()->lock = lock;
        // Unlocking brings the tooltip back only for pieces that can still be dragged, not for
        // those fixed to a target.
        if (lock) ToolTipCreator::removeFromEntity(drag);
        else if (drag->has<Draggable>()) ToolTipCreator::addToEntity(drag);
    }
}

bool DragDropGroup::allDropsSatisfied() const {
    // A target that was removed counts as satisfied, and so does an empty list. Only the number of
    // items matters here, not their ids.
    return std::ranges::all_of(dropList,
                               [](const Ref<Entity>& drop) { return !drop->group || drop->get<Capacity>()->full(); });
}

} // namespace game

/*
 * Carries out a group's operations mostly by handing them to the group manager, naming this group
 * as the owner. With WAIT, a call is queued once on the engine's updateComplete signal instead.
 * groupReady() and destroy() dispatch the two life-cycle signals, and after destroy() neither has
 * listeners left. The forwarding methods need groupManager, so they work only once the group has
 * been added.
 */
#include "engine/group/Group.h"

#include "engine/managers/GroupManager.h"
#include "platform/base/trace.h"

namespace engine {

Group::Group() = default;
Group::~Group() = default;

void Group::add() { groupManager->add(this); }
void Group::remove() { groupManager->remove(this); }
void Group::addChild(Group* group) {
    assert(group && groupManager && "a group takes children once it has been added itself");
    groupManager->add(group, this);
}

// With WAIT, each of these is deferred to a turn of its own after the engine's update. Deferred removals belong
// to the manager, so they also run if the calling group is removed first.

void Group::removeGroup(Group* group, Wait wait) {
    const auto removeLater = [](const Ref<Group>& target) {
        // The group may have gone or begun to leave since the request, for instance if two callers
        // asked for the same removal, so this is checked now and not when queueing.
        if (target && !target->leaving_) target->groupManager->remove(target);
    };
    if (wait) systemManager->updateComplete.addOnce(groupManager.get(), removeLater, group);
    else groupManager->remove(group);
}

void Group::addEntity(const Ref<Entity>& entity, Wait wait) {
    assert(entity && groupManager);
    // Bound to this group, unlike the removals: there must still be an owner to add to. DONT_WAIT
    // makes the second call do the work instead of queueing again.
    if (wait) systemManager->updateComplete.addOnce(this, &Group::addEntity, entity, DONT_WAIT);
    else groupManager->addEntity(entity, this);
}

void Group::removeEntity(Entity* entity, Wait wait) {
    if (!entity) trace("Error :: Group :: removeEntity : Cannot remove a null entity!");
    else if (wait) systemManager->updateComplete.addOnce(groupManager.get(), &GroupManager::removeEntity, entity);
    else groupManager->removeEntity(entity);
}

void Group::removeSystem(System* system, Wait wait) {
    if (wait) systemManager->updateComplete.addOnce(groupManager.get(), &GroupManager::removeSystem, system);
    else groupManager->removeSystem(system);
}

void Group::pause(ChildGroups children, Wait wait) { setPaused(true, children, wait); }
void Group::unpause(ChildGroups children, Wait wait) { setPaused(false, children, wait); }

void Group::setPaused(bool paused, ChildGroups children, Wait wait) {
    if (wait) {
        // One queued call covers the whole subtree, as the loop below passes DONT_WAIT to the
        // children.
        systemManager->updateComplete.addOnce(this, &Group::setPaused, paused, children, DONT_WAIT);
        return;
    }
    paused_ = paused;
    if (children)
        for (auto& child : children_) child->setPaused(paused, children, DONT_WAIT);
}

Ref<System> Group::add(const Ref<System>& system, int priority) {
    return groupManager->addSystem(system, priority, this);
}
bool Group::lists(const System* system) const { return groupManager && groupManager->hasSystem(system, this); }

Ref<Entity> Group::getEntityById(std::string_view id, Entity* parent) const {
    return groupManager->getEntityById(id, this, parent);
}
Ref<Group> Group::getGroupById(std::string_view id, const Group* ancestor) const {
    return groupManager->getGroupById(id, ancestor);
}

void Group::addElement(const Ref<Element>& element) { groupManager->addElement(element, this); }
void Group::removeElement(Element* element) { groupManager->removeElement(element, this); }

Ref<Entity> Group::groupEntity() {
    if (!groupEntity_) {
        Ref<Entity> entity = make<Entity>();
        // groupEntity_ is only a weak pointer. The local Ref keeps the new entity alive until the
        // manager owns it.
        addEntity(entity);
        groupEntity_ = entity;
    }
    return groupEntity_.get();
}

void Group::groupReady() {
    if (ended()) return;
    // Set before the dispatch, so that listeners already see isReady() as true.
    isReady_ = true;
    ready.dispatchInTurns(*this);
}

void Group::destroy() {
    // The flag is set before any listener runs, so a destroy() called from a listener returns at
    // once.
    if (std::exchange(destroyed_, true)) return;
    removed.dispatchInTurns(*this); // One listener's exception must not skip the others.
    ready.removeAll();
    removed.removeAll();
    groupEntity_ = nullptr;
}

} // namespace engine

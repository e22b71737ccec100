/*
 * Runs the life cycle of groups and records which systems, entities and elements each one has
 * added. The `owned_` record marks a group as registered: add() creates it, release() takes it
 * away, and adding anything to a group without one throws. remove() unlinks a group and its
 * children, destroyGroup() destroys it, and the `removed` signal then leads to release(), which
 * frees what the group owned. Systems are shared, so release() stops only those that no other
 * group lists.
 */
#include "engine/managers/GroupManager.h"

#include "engine/ShellApi.h"
#include "engine/components/Children.h"
#include "engine/components/Id.h"
#include "engine/components/Parent.h"
#include "engine/group/Element.h"
#include "engine/group/OwningGroup.h"
#include "engine/util/entityLookup.h"
#include "platform/base/trace.h"
#include "platform/data/classes.h"

#include <algorithm>

namespace engine {

GroupManager::GroupManager(Ref<Engine> engine) : engine_(std::move(engine)) {}

// The group is registered, linked to its parent and given the shared objects before initialise()
// runs, so initialise() can already add systems and entities to it.
void GroupManager::add(Group* group, Group* parent) {
    if (group->owned_) {
        trace("Error :: GroupManager :: [object {}] has already been added.", shortName(group->exactClass()));
        return;
    }
    if (parent && parent->leaving_)
        throw Error(shortName(parent->exactClass()) + " has been removed and takes no child groups");
    Ref<Group> kept = group;
    group->owned_ = std::make_unique<Group::Owned>();
    groups_.push_back(kept);
    if (parent) {
        parent->children_.push_back(kept);
        group->parent_ = parent;
    }
    group->shellApi = shellApi;
    group->groupManager = this;
    group->systemManager = engine_;
    group->initialise();
    group->added();
}

void GroupManager::remove(Group* group) {
    if (!group) return;
    Ref<Group> kept = group;
    if (group->destroyed_) {
        trace("Error :: GroupManager :: Group 'removed' signal is null...attempting to remove group immediately");
        release(*group);
        return;
    }
    // Setting the flag before anything else makes a repeated call for the same group, such as one
    // made from end(), return here.
    if (std::exchange(group->leaving_, true)) return;
    group->removalPending = true;
    group->end();
    group->stories.end();
    // remove() can return without unlinking the child, if that is already destroyed or leaving.
    // The erase at the end of each pass makes sure that the list still shrinks.
    while (!group->children_.empty()) {
        Ref<Group> last = group->children_.back();
        remove(last);
        std::erase(group->children_, last);
    }
    if (Group* parent = group->parent_) std::erase(parent->children_, kept);
    // Until the deferred call, the group stays registered with `removalPending` set, which
    // getGroupById() takes into account.
    if (engine_->updating) engine_->updateComplete.addOnce(this, &GroupManager::destroyGroup, group);
    else destroyGroup(group);
}

// `removed` is what leads to release(), so the listener must be in place before either destroy()
// runs.
void GroupManager::destroyGroup(Group* group) {
    group->removed.addOnce(this, &GroupManager::release); // Runs after the existing listeners.
    runTurn([&] { group->destroy(); });
    group->Group::destroy(); // Dispatches `removed` even if the override threw.
}

void GroupManager::release(Group& group) {
    // Moving the record out first means that a second call returns at once, that hasSystem() no
    // longer counts this group as a user, and that unlist() leaves alone the entity list being
    // iterated below.
    auto owned = std::move(group.owned_);
    if (!owned) return;
    std::erase(groups_, &group);
    if (defaultGroup == &group) defaultGroup = nullptr;
    for (auto& system : owned->systems)
        if (!isUsed(system)) removeSystem(system);
    for (auto& entity : owned->entities) removeEntity(entity);
    for (auto& element : owned->elements) element->destroy();
    group.parent_ = nullptr;
    trace("GroupManager :: Group Removed : [object {}]", shortName(group.exactClass()));
}

// addSystem(), addEntity() and addElement() call this before they change anything, so an
// unregistered group causes an exception but no partial change.
Group::Owned& GroupManager::ownedBy(Group& group) {
    if (!group.owned_) throw Error(shortName(group.exactClass()) + " has not been added, or has been removed");
    return *group.owned_;
}

void GroupManager::removeAll() {
    // Iterates over a copy, since remove() and release() shrink `groups_`. The direct release()
    // covers groups whose destruction was deferred because the engine is updating; for a group
    // already released it does nothing.
    for (auto& group : std::vector(groups_)) {
        if (!group->leaving_) remove(group);
        release(*group);
    }
    engine_->removeAllEntities();
    engine_->removeAllSystems();
}

// Systems: one of a class, shared by all groups that add it

Ref<System> GroupManager::addSystem(const Ref<System>& system, int priority, Group* group) {
    auto& listed = ownedBy(*group).systems;
    // The lookup is by exact class. If an instance is already running, the one passed in and its
    // priority are ignored, so callers must go on with the returned one.
    Ref<System> running = engine_->getSystem(system->exactClass());
    if (!running) {
        running = system;
        if (auto* wanting = dynamic_cast<NeedsShellApi*>(system.get())) wanting->shellApi = shellApi;
        // Groups that share the system later don't change this.
        system->group = group;
        // A priority of 0 or less selects the system's own default.
        engine_->addSystem(system, priority > 0 ? priority : system->defaultPriority);
    }
    if (std::find(listed.begin(), listed.end(), running) == listed.end()) listed.push_back(running);
    return running;
}

void GroupManager::removeSystem(System* system) {
    // Keeps the system alive while the groups' lists drop their references.
    Ref<System> kept = system;
    for (auto& group : groups_)
        if (group->owned_) std::erase(group->owned_->systems, kept);
    engine_->removeSystem(system);
}

bool GroupManager::hasSystem(const System* system, const Group* group) const {
    if (!system || !group->owned_) return false;
    auto& listed = group->owned_->systems;
    return std::find(listed.begin(), listed.end(), system) != listed.end();
}

bool GroupManager::isUsed(const System* system) const {
    return std::ranges::any_of(groups_, [&](auto& group) { return hasSystem(system, group); });
}

// Entities

void GroupManager::addEntity(const Ref<Entity>& entity, Group* group) {
    auto& listed = ownedBy(*group).entities;
    // unlist() finds the old owner through `entity->group`, so it must run before that is
    // overwritten. Adding an entity again therefore moves it instead of listing it twice.
    unlist(entity);
    entity->group = group;
    entity->add<OwningGroup>(group);
    engine_->addEntity(entity);
    listed.push_back(entity);
}

void GroupManager::removeEntity(Entity* entity) {
    if (!entity) return;
    Ref<Entity> kept = entity;
    if (entity->has<Children>()) {
        Ref<Children> children = entity->get<Children>();
        // Each child leaves the list before the recursive call, so the list shrinks on every pass.
        // With children a and b, b goes first.
        while (!children->children.empty()) {
            Ref<Entity> last = children->children.back();
            children->children.pop_back();
            removeEntity(last);
        }
    }
    if (entity->has<Parent>())
        if (Entity* parent = entity->get<Parent>()->parent; parent && parent->has<Children>())
            parent->get<Children>()->remove(entity);
    // Must come before `group` is reset, because the owner is found through it.
    unlist(kept);
    engine_->removeEntity(entity);
    entity->group = nullptr;
}

// Removes the entity from its current owner's list.
void GroupManager::unlist(const Ref<Entity>& entity) {
    auto* group = static_cast<Group*>(entity->group.get());
    if (!group || !group->owned_) return;
    auto& own = group->owned_->entities; // Recent entities are usually removed first.
    auto found = std::find(own.rbegin(), own.rend(), entity);
    // A reverse iterator's base() is one past its element. For the last of three entities,
    // found.base() is index 3, and the step to the next one gives index 2, the entity itself.
    if (found != own.rend()) own.erase(std::next(found).base());
}

// With a parent, only its children are searched and the group may be null. Otherwise the first
// match in the order of addition wins, and an unregistered group gives null.
Ref<Entity> GroupManager::getEntityById(std::string_view id, const Group* group, Entity* parent) const {
    if (parent) return getChildById(parent, id);
    if (!group->owned_) return nullptr;
    for (auto& entity : group->owned_->entities)
        if (entity->has<Id>() && entity->get<Id>()->id == id) return entity;
    return nullptr;
}

// Elements

void GroupManager::addElement(const Ref<Element>& element, Group* group) {
    ownedBy(*group).elements.push_back(element);
}

// The element is destroyed whether or not the group lists it.
void GroupManager::removeElement(Element* element, Group* group) {
    if (!element) return;
    Ref<Element> kept = element;
    if (group->owned_) std::erase(group->owned_->elements, kept);
    element->destroy();
}

// Groups

Ref<Group> GroupManager::getGroupById(std::string_view id, const Group* ancestor) const {
    // The fallback: a group pending removal is returned only if no other group has the id and no
    // ancestor was asked for.
    Ref<Group> leaving;
    for (auto& group : groups_) {
        if (group->id != id) continue;
        if (!group->removalPending && (!ancestor || isParent(group, ancestor))) return group;
        if (!ancestor && !leaving) leaving = group;
    }
    return leaving;
}

bool GroupManager::hasGroup(const Group* group) const { return group && group->owned_; }

bool GroupManager::isParent(const Group* group, const Group* ancestor) {
    // Starts at the parent, so a group is not its own ancestor. release() clears `parent_`, so a
    // released group has none.
    for (group = group->parent_; group; group = group->parent_)
        if (group == ancestor) return true;
    return false;
}

void GroupManager::resize(double width, double height) {
    // The copy allows a group to add or remove groups while it handles the new size.
    for (auto& group : std::vector(groups_)) group->resize(width, height);
}

void GroupManager::destroy() {
    removeAll();
    Manager::destroy();
}

} // namespace engine

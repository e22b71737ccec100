/*
 * Keeps a node list in step with the components of entities. match() compares an entity's present
 * state with its node, then adds, refreshes or removes the node, or queues the entity while the
 * list is locked. Removed nodes wait in removed_ until recycle() returns them to the pool that
 * build() draws from.
 */
#include "vessa/Family.h"

#include "vessa/Entity.h"
#include "vessa/Nodes.h"

#include <algorithm>

namespace vessa {

Family::Family(const NodeClass& of) : nodeClass(of), nodes(of.makeList()) {}

void Family::removeUser() {
    // The count is already 0 here, so matches() fails and a listener can't bring a node back while
    // the list is being emptied.
    if (--users_) return;
    while (nodes->head_) remove(*nodes->head_);
}

// Listeners may change the entity again, so this checks its current state instead of trusting the reported change.
void Family::match(Entity& entity) {
    Node* node = entity.nodeIn(*this);
    // Nothing is left to do if an existing node could be refreshed, or if an entity without a node
    // still doesn't match. Optional slots are thus updated even under a lock.
    if (node ? entity.engine_ && refill(*node) : !matches(entity)) return;
    if (locks_) return changed_.push_back(&entity);
    if (node) remove(*node);
    // Both conditions are tested again because remove() runs listeners and may apply deferred
    // changes, which can already have given the entity a new node.
    if (!entity.nodeIn(*this) && matches(entity)) add(entity);
}

bool Family::matches(const Entity& entity) const {
    return used() && entity.engine_ && std::all_of(nodeClass.slots.begin(), nodeClass.slots.end(), [&](auto& place) {
               return place.optional || entity.find(*place.component);
           });
}

// Refreshes the optional slots. Returns false if a required component was removed or replaced.
bool Family::refill(Node& node) {
    for (auto& place : nodeClass.slots) {
        Component*& slot = NodeClass::heldIn(node, place);
        Component* now = node.entity->find(*place.component);
        if (now == slot) continue;
        if (!place.optional) return false;
        NodeClass::put(slot, now);
    }
    return true;
}

void Family::add(Entity& entity) {
    Node& node = *build();
    nodeClass.fill(node, entity);
    entity.nodes_.push_back({this, &node});
    nodes->append(node);
    NodeListLock lock(*this);
    nodes->dispatchAdded(node);
}

void Family::remove(Node& node) {
    // This lowers the counts but leaves the slots set, so nodeRemoved listeners can still read the
    // components.
    nodeClass.release(node);
    std::erase_if(node.entity->nodes_, [&](auto& membership) { return membership.node == &node; });
    nodes->unlink(node);
    removed_.push_back(&node);
    NodeListLock lock(*this);
    nodes->dispatchRemoved(node);
}

void Family::recycle() {
    unused_.insert(unused_.end(), removed_.begin(), removed_.end());
    removed_.clear();
}

Node* Family::build() {
    if (unused_.empty()) {
        constexpr size_t chunkSize = 32;
        chunks_.push_back(std::make_unique<char[]>(chunkSize * nodeClass.size));
        // Filling from index 31 down to 0 makes pop_back() hand out the chunk's nodes in address
        // order.
        for (size_t i = chunkSize; i-- > 0;)
            unused_.push_back(reinterpret_cast<Node*>(chunks_.back().get() + i * nodeClass.size));
    }
    Node* memory = unused_.back();
    unused_.pop_back();
    return nodeClass.build(memory);
}

} // namespace vessa

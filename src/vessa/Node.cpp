/*
 * Finds the layout of a node class by building a throwaway prototype: while SlotBase::reading is
 * set, each slot's constructor calls note(), which records its offset. Nodes are later filled and
 * released through these offsets, with the components' node counts kept in step.
 */
#include "vessa/Node.h"

#include "vessa/Entity.h"
#include "vessa/NodeList.h"

namespace vessa {

NodeClass::NodeClass(size_t bytes, Build b, MakeList m) : size(bytes), build(b), makeList(m) {
    auto memory = std::make_unique<char[]>(size);
    prototype_ = memory.get();
    SlotBase::reading = this;
    build(memory.get());
    SlotBase::reading = nullptr;
}

void SlotBase::note(Class& of, bool optional) {
    const auto offset = static_cast<size_t>(reinterpret_cast<char*>(this) - reading->prototype_);
    static uint16_t lastKey = 0;
    // Keys start at 1 because 0 marks a class without one; the counter is shared by all node
    // classes.
    if (!of.key) of.key = ++lastKey;
    reading->slots.push_back({&of, offset, optional});
}

void NodeClass::fill(Node& node, Entity& entity) const {
    node.entity = &entity;
    for (auto& place : slots) put(heldIn(node, place), entity.find(*place.component));
}

void NodeClass::release(Node& node) const {
    for (auto& place : slots)
        if (Component* component = heldIn(node, place)) --component->nodesAddedTo;
}

void NodeClass::put(Component*& slot, Component* component) {
    if (slot) --slot->nodesAddedTo;
    slot = component;
    if (slot) ++slot->nodesAddedTo;
}

} // namespace vessa

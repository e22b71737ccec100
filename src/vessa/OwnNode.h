#pragma once
#include "vessa/Entity.h"
#include "vessa/NodeList.h"

namespace vessa {

// A stand-alone node outside the engine's lists, filled once from an entity. It keeps the components alive.
template <class N> class OwnNode {
public:
    explicit OwnNode(Entity& entity) : components_(entity.getAll()) { nodeClass<N>().fill(node_, entity); }
    ~OwnNode() { nodeClass<N>().release(node_); }
    OwnNode(const OwnNode&) = delete;

    N* operator->() { return &node_; }
    N& operator*() { return node_; }

private:
    N node_;
    std::vector<Ref<Component>> components_;
};

} // namespace vessa

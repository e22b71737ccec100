#pragma once
// Maintains the node list of one node class, with a node for each entity that has the required components.

#include "vessa/NodeList.h"

namespace vessa {

class Family : public Object {
public:
    explicit Family(const NodeClass&);

    const NodeClass& nodeClass;
    const std::unique_ptr<NodeListBase> nodes;

    // The list is maintained only while it has users.
    bool used() const { return users_; }
    bool addUser() { return ++users_ == 1; }
    void removeUser();

    void match(Entity&); // Adds, removes or refreshes the entity's node after a change.
    void recycle();      // Returns removed nodes to the pool. Call it between updates.

private:
    friend class NodeListLock;
    bool matches(const Entity&) const;
    bool refill(Node&);
    void add(Entity&);
    void remove(Node&);
    Node* build();

    int users_ = 0;
    int locks_ = 0;
    std::vector<Entity*> changed_; // Changes deferred by a NodeListLock.
    std::vector<Node*> removed_;
    std::vector<Node*> unused_;
    std::vector<std::unique_ptr<char[]>> chunks_; // The memory of the node pool.
};

} // namespace vessa

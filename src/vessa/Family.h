#pragma once
// Keeps the node list of one node class: a node for each entity of the engine that has the components.

#include "vessa/NodeList.h"

namespace vessa {

class Family : public Object {
public:
    explicit Family(const NodeClass&);

    const NodeClass& nodeClass;
    const std::unique_ptr<NodeListBase> nodes;

    // The list is kept while it has users.
    bool used() const { return users_; }
    bool addUser() { return ++users_ == 1; }
    void removeUser();

    void match(Entity&); // after any change: the entity's node comes, goes or fills its slots
    void recycle();      // the update is over: nobody stands on a removed node any more

private:
    friend class StillNodes;
    bool fits(const Entity&) const;
    bool refill(Node&);
    void add(Entity&);
    void remove(Node&);
    Node* build();

    int users_ = 0;
    int still_ = 0;
    std::vector<Entity*> changed_; // while the nodes are still
    std::vector<Node*> removed_;
    std::vector<Node*> unused_;
    std::vector<std::unique_ptr<char[]>> rooms_; // the memory of all of them
};

} // namespace vessa

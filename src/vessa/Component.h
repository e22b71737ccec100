#pragma once
#include "platform/base/Object.h"
#include "vessa/vessaNamespace.h"

namespace vessa {

// Data of an entity. One component may sit on several entities.
class Component : public Object {
public:
    Component() = default;
    Component(const Component&) : Object() {} // a copy sits nowhere yet

    // Each time the last entity has dropped it: gives back what it holds. It may be used again afterwards.
    virtual void destroy() {}

    int entitiesAddedTo = 0;
    int nodesAddedTo = 0; // a component in one node only is nobody else's business

private:
    friend class Engine;
    bool awaitsCleanUp_ = false;
};

} // namespace vessa

#pragma once
#include "platform/base/Object.h"
#include "vessa/vessaNamespace.h"

namespace vessa {

// The base class of an entity's data. Several entities may share one component.
class Component : public Object {
public:
    Component() = default;
    Component(const Component&) : Object() {} // A copy belongs to no entity.

    // Releases resources whenever the last entity has dropped the component. It may be added again afterwards.
    virtual void destroy() {}

    int entitiesAddedTo = 0;
    int nodesAddedTo = 0; // The number of nodes that refer to this component.

private:
    friend class Engine;
    bool awaitsCleanUp_ = false;
};

} // namespace vessa

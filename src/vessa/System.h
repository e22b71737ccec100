#pragma once
// A rule of the world, run once a frame or in fixed steps. Most run over the nodes of one class: see GameSystem.

#include "vessa/FixedTimestep.h"
#include "vessa/GroupBase.h"
#include "vessa/SystemPriorities.h"

#include <string>
#include <vector>

namespace vessa {

class Engine;
class NodesBase;

class System : public Object {
public:
    explicit System(int defaultPriority = 0, FixedTimestep = FixedTimestep::none);

    virtual void addToEngine(Engine&) {}
    virtual void removeFromEngine(Engine&) {}
    virtual void update(double /*time*/) {}

    int defaultPriority; // where nobody names another
    int priority = 0;

    double fixedTimestep; // seconds, or not a number: once a frame
    std::string linkedUpdate;
    bool onlyApplyLastUpdateOnCatchup = false; // of several steps due in one frame

    Weak<GroupBase> group; // that added it
    Engine* systemManager = nullptr;

private:
    friend class Engine;
    friend class NodesBase;
    using Place = std::pair<int, uint64_t>; // in the order of running: priority, then number of adding
    std::vector<NodesBase*> nodes_;         // its fields
    Place place_;
};

} // namespace vessa

#pragma once
// A system is game logic that runs once per frame or at a fixed timestep. Most derive from GameSystem.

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

    int defaultPriority; // Used if the system is added without a priority.
    int priority = 0;

    double fixedTimestep; // In seconds; NaN means once per frame.
    std::string linkedUpdate;
    bool onlyApplyLastUpdateOnCatchup = false; // If several steps are due, only the last one runs.

    Weak<GroupBase> group; // The group that added the system.
    Engine* systemManager = nullptr;

private:
    friend class Engine;
    friend class NodesBase;
    using Place = std::pair<int, uint64_t>; // The sort key: priority, then order of adding.
    std::vector<NodesBase*> nodes_;         // The system's Nodes<> fields.
    Place place_;
};

} // namespace vessa

#pragma once
#include "engine/engineNamespace.h"
#include "platform/base/Signal.h"

namespace engine {

// One step of a LinearCommandSequence. It calls complete() when it has finished, synchronously or later.
class CommandStep : public Object {
public:
    virtual void execute() {}

    void complete(int steps = 1) { completed.dispatch(steps); } // Finishes and advances by that many steps.
    void completeAll() { completedAll.dispatch(); }             // Finishes the whole sequence.

    Signal<int> completed;
    Signal<> completedAll;
};

} // namespace engine

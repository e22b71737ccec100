#pragma once
#include "engine/engineNamespace.h"
#include "platform/base/Signal.h"

namespace engine {

// One step of a sequence. It says when it is over, at once or later.
class CommandStep : public Object {
public:
    virtual void execute() {}

    void complete(int steps = 1) { completed.dispatch(steps); } // and moves on by so many
    void completeAll() { completedAll.dispatch(); }             // and ends the sequence

    Signal<int> completed;
    Signal<> completedAll;
};

} // namespace engine

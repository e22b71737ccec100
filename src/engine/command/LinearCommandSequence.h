#pragma once
#include "engine/command/CommandStep.h"

#include <vector>

namespace engine {

// Steps that run one after another, each until it says that it is over.
class LinearCommandSequence : public Object {
public:
    void add(Ref<CommandStep>);
    void start();

    Signal<> completed;

private:
    void advance(int steps);
    void finish();

    std::vector<Ref<CommandStep>> steps_;
    size_t current_ = 0; // counted from 1
};

} // namespace engine

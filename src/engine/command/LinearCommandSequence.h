#pragma once
#include "engine/command/CommandStep.h"

#include <vector>

namespace engine {

// Runs steps one after another, each until it completes.
class LinearCommandSequence : public Object {
public:
    void add(Ref<CommandStep>);
    void start();

    Signal<> completed;

private:
    void advance(int steps);
    void finish();

    std::vector<Ref<CommandStep>> steps_;
    size_t current_ = 0; // One-based.
};

} // namespace engine

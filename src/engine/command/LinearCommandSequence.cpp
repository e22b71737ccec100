/*
 * Chains steps through their signals: each advance() connects to the next step and executes it,
 * and that step's completion leads back to advance() or straight to finish().
 */
#include "engine/command/LinearCommandSequence.h"

#include "platform/base/trace.h"
#include "platform/data/classes.h"

#include <algorithm>

namespace engine {

void LinearCommandSequence::add(Ref<CommandStep> step) { steps_.push_back(std::move(step)); }

// An empty list finishes at once, since position 1 is already past its end.
void LinearCommandSequence::start() {
    current_ = 0;
    advance(1);
}

void LinearCommandSequence::advance(int steps) {
    // At least one step is taken, so 0 or a negative count cannot run the same step again. From
    // step 2, a count of 3 leads to step 5.
    current_ += static_cast<size_t>(std::max(steps, 1));
    if (current_ > steps_.size()) return finish();

    Ref<CommandStep> step = steps_[current_ - 1];
    // Connected before execute(), because a step may complete synchronously inside it.
    step->completed.addOnce(this, &LinearCommandSequence::advance);
    step->completedAll.addOnce(this, &LinearCommandSequence::finish);
    trace("Commmand :: {} / {} {}", current_, steps_.size(), shortName(step->exactClass()));
    step->execute();
}

void LinearCommandSequence::finish() { completed.dispatch(); }

} // namespace engine

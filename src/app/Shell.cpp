/*
 * Keeps the ordered list of start-up steps and runs it as one coroutine. Each step is awaited and
 * must have reported success before the next begins; otherwise the player gets a question, and
 * pressing its button runs the same step again. Steps report back through built and failed, which
 * set the state that the loop reads.
 */
#include "app/Shell.h"

#include "app/TryAgain.h"
#include "engine/managers/FileManager.h"
#include "engine/util/Assert.h"
#include "platform/base/trace.h"
#include "platform/data/classes.h"
#include "platform/files/files.h"

#include <algorithm>

namespace app {

// --- The list of steps

Ref<ShellStep> Shell::addStepAt(const Ref<ShellStep>& step, int index) {
    Assert::that(state_ == Unbuilt, "Shell already built");
    Assert::that(step, "Step is null");
    Assert::that(!step->shell, "Step already added.");
    // An index outside the list, such as -1, appends. With three steps, 1 inserts before the
    // second and 3 appends.
    const bool inside = index >= 0 && index < static_cast<int>(steps_.size());
    steps_.insert(inside ? steps_.begin() + index : steps_.end(), step);
    step->shell = this;
    step->shellApi = shellApi;
    return step;
}

void Shell::queueSteps(std::initializer_list<Ref<ShellStep>> steps) {
    for (const auto& step : steps) addStep(step);
}

Ref<ShellStep> Shell::removeStep(ShellStep* step) {
    if (state_ != Unbuilt || !step || step->shell != this) return nullptr;
    // This reference keeps the step alive after the list has dropped its own.
    const Ref<ShellStep> removed = step;
    std::erase(steps_, removed);
    removed->shell = nullptr;
    return removed;
}

Ref<ShellStep> Shell::getStepByIndex(int index) const {
    return index >= 0 && index < static_cast<int>(steps_.size()) ? steps_[static_cast<size_t>(index)] : nullptr;
}

int Shell::getStepIndex(const ShellStep* step) const {
    const auto found = std::ranges::find(steps_, step, &Ref<ShellStep>::get);
    return found == steps_.end() ? -1 : static_cast<int>(found - steps_.begin());
}

int ShellStep::index() const { return shell ? shell->getStepIndex(this) : -1; }

// --- Running the steps

void Shell::build() {
    if (state_ != Unbuilt) return;
    // The state changes before the first step runs, so a second call to build returns at once and
    // the list stays fixed.
    state_ = Building;
    run();
}

// A step that could not write fails for that reason, whichever file it was working on.
static std::string describeFailure(const ShellStep& step) {
    // A write error takes precedence over the missing file, since a full or locked folder can be
    // what made the file fail.
    if (const std::string reason = lastWriteError(); !reason.empty())
        return "The game can't write to its storage folder:\n" + reason;
    if (step.missing().empty()) return "Something went wrong.";
    return "There is a problem with this file:\n" + step.missing() + "\nIf it stays, please install the game again.";
}

Story Shell::run() {
    while (const Ref<ShellStep> step = getStepByIndex(++stepIndex_)) {
        trace("{} :: {} / {} {}", shortName(exactClass()), stepIndex_ + 1, steps_.size(),
              shortName(step->exactClass()));
        stepChanged.dispatch(*step);
        // Forgets earlier write errors, so that a failure is explained only by what happened
        // during this attempt.
        clearWriteError();
        await(step->build());
        // The test is for success, not for a reported failure: a step that ends without calling
        // either method also leads to the question.
        while (!step->isBuilt()) {
            const Ref<TryAgain> question = stage->add(make<TryAgain>(*stage, describeFailure(*step)));
            stepFailed.dispatch(*step);
            await(question->pressed);
            question->removeFromParent();
            clearWriteError();
            await(step->build());
        }
    }
    // Set before the signal goes out, so that listeners already see a finished shell. The step
    // index now equals the number of steps.
    state_ = Built;
    complete.dispatch(*this);
    complete.removeAll();
    stepChanged.removeAll();
}

void ShellStep::built() {
    // The flag is set before the dispatch, so a listener that calls this again can't cause a
    // second signal.
    if (std::exchange(built_, true)) return;
    complete.dispatch(*this);
}

void ShellStep::failed(const std::string& file) {
    missing_ = file;
    // Removes the stored copy, which could be damaged and would fail again on a retry. Early steps
    // may run before there is a file manager.
    if (const auto files = shellApi->fileManager()) files->deleteFiles({file});
}

} // namespace app

#pragma once
#include "app/ShellStep.h"
#include "platform/display/Stage.h"
#include "vessa/FrameTickProvider.h"

#include <initializer_list>

namespace app {

// Starts the program by running its steps in order. When a step fails, the player is told what is missing and can
// retry.
class Shell : public Object {
public:
    enum State : uint8_t { Unbuilt, Building, Built };

    explicit Shell(Stage* stage, Ref<ShellApi> shellApi = make<ShellApi>()) : stage(stage), shellApi(shellApi) {}

    // The list of steps can be changed until the first one runs.
    Ref<ShellStep> addStep(const Ref<ShellStep>& step) { return addStepAt(step, -1); }
    Ref<ShellStep> addStepAt(const Ref<ShellStep>&, int index); // Appends the step if the index is out of range.
    void queueSteps(std::initializer_list<Ref<ShellStep>>);
    Ref<ShellStep> removeStep(ShellStep*); // Returns null if the step is not in the list.
    Ref<ShellStep> getStepByIndex(int index) const;
    int getStepIndex(const ShellStep*) const; // Returns −1 if the step is not in the list.
    template <class S> Ref<S> getStepByClass() const {
        for (const auto& step : steps_)
            if (auto* one = dynamic_cast<S*>(step.get())) return one;
        return nullptr;
    }

    virtual void construct() { build(); } // Subclasses queue their platform's steps first.
    void build();
    State state() const { return state_; }
    int stepIndex() const { return stepIndex_; } // Returns −1 before the first step.

    Signal<ShellStep&> stepChanged, stepFailed; // Dispatched when a step begins, and when one waits for a retry.
    Signal<Shell&> complete;

    const Ref<Stage> stage;
    const Ref<ShellApi> shellApi;
    Ref<FrameTickProvider> tickProvider; // Drives the game's frame updates.

    Stories stories{this};

private:
    Story run();

    std::vector<Ref<ShellStep>> steps_;
    int stepIndex_ = -1;
    State state_ = Unbuilt;
};

} // namespace app

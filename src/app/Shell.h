#pragma once
#include "app/ShellStep.h"
#include "platform/display/Stage.h"
#include "vessa/FrameTickProvider.h"

#include <initializer_list>

namespace app {

// Starts the program: its steps run one after another. When one fails, the player reads what is missing and can try
// again.
class Shell : public Object {
public:
    enum State : uint8_t { Unbuilt, Building, Built };

    explicit Shell(Stage* stage) : stage(stage) {}

    // The steps, until the first one runs.
    Ref<ShellStep> addStep(const Ref<ShellStep>& step) { return addStepAt(step, -1); }
    Ref<ShellStep> addStepAt(const Ref<ShellStep>&, int index); // at the end for an index outside
    void queueSteps(std::initializer_list<Ref<ShellStep>>);
    Ref<ShellStep> removeStep(ShellStep*); // none when it isn't one of them
    Ref<ShellStep> getStepByIndex(int index) const;
    int getStepIndex(const ShellStep*) const; // −1: it isn't one of them
    template <class S> Ref<S> getStepByClass() const {
        for (const auto& step : steps_)
            if (auto* one = dynamic_cast<S*>(step.get())) return one;
        return nullptr;
    }

    virtual void construct() { build(); } // queues the steps of its platform first
    void build();
    State state() const { return state_; }
    int stepIndex() const { return stepIndex_; } // −1: before the first one

    Signal<ShellStep&> stepChanged, stepFailed; // one begins; one waits for the player
    Signal<Shell&> complete;

    const Ref<Stage> stage;
    const Ref<ShellApi> shellApi = make<ShellApi>();
    Ref<FrameTickProvider> tickProvider; // moves the game on, frame by frame

    Stories stories{this};

private:
    Story run();

    std::vector<Ref<ShellStep>> steps_;
    int stepIndex_ = -1;
    State state_ = Unbuilt;
};

} // namespace app

/*
 * Checks how a Shell queues, runs and retries its steps. Start connects a Listener to three
 * signals of the shell, and the listener appends what it hears to the shared string told, so one
 * comparison covers both the events and their order. Slow writes to the same string from inside
 * its build. Start empties told before the shell can signal anything.
 */
#include "app/Shell.h"

#include "platform/base/Error.h"
#include "platform/base/Loop.h"
#include "platform/input/Pointer.h"
#include "support/traces.h"

#include <doctest/doctest.h>

using namespace app;

namespace {
std::string told;

struct Plain : ShellStep {};
struct Special : Plain {
    Story build() override {
        // Built is reported twice here, yet the run below must tell index 1 once and then go on to
        // 2: a repeated report may not skip a step.
        built();
        co_return built();
    }
};
struct Slow : ShellStep { // and fails as often as it is told
    int failures = 0;
    bool throws = false;
    Story build() override {
        // The wait lets the step finish only in a later loop pass, so right after build() told
        // holds the index but no "try " yet.
        Done loaded;
        later(loaded.finisher());
        await(loaded);
        told += "try ";
        // From failures = 2 the three tries compare 2, 1 and 0 with zero: two fail and the third
        // is built.
        if (failures-- > 0) {
            if (throws) throw Error("broken");
            co_return failed("data/sky.xml");
        }
        co_return built();
    }
};

struct Listener : Object {
    void changed(ShellStep& step) { told += std::to_string(step.index()) + " "; }
    void failed(ShellStep& step) { told += "failed:" + step.missing() + " "; }
    void complete(Shell& shell) { told += shell.state() == Shell::Built ? "complete" : "early"; }
};

struct Start {
    Ref<Stage> stage = make<Stage>();
    Ref<Shell> shell = make<Shell>(stage);
    Ref<Listener> listener = make<Listener>();
    Start() {
        told.clear();
        shell->stepChanged.add(listener.get(), &Listener::changed);
        shell->stepFailed.add(listener.get(), &Listener::failed);
        shell->complete.add(listener.get(), &Listener::complete);
    }
};
} // namespace

TEST_CASE("steps can be queued until the first one runs") {
    Start start;
    Shell& shell = *start.shell;
    const Ref<ShellStep> plain = make<Plain>(), special = make<Special>(), first = make<ShellStep>();
    shell.queueSteps({special, plain});
    shell.addStepAt(first, 0);
    CHECK(shell.addStepAt(make<Plain>(), 3)->index() == 3);
    // The queue is now first, special, plain and an unnamed Plain. The search accepts derived
    // classes, so special at 1 is found before plain at 2.
    CHECK(shell.getStepByClass<Plain>() == special);
    CHECK(shell.getStepByIndex(0) == first);
    CHECK_FALSE(shell.getStepByIndex(4));
    CHECK_THROWS_WITH(shell.addStep(plain), "Step already added.");
    CHECK_THROWS_WITH(shell.addStep(nullptr), "Step is null");
    CHECK(shell.removeStep(plain) == plain);
    CHECK_FALSE(shell.removeStep(plain));
    CHECK(plain->index() == -1);

    Traces traces;
    shell.construct();
    CHECK(traces.last().ends_with(" :: 3 / 3 Plain"));
    CHECK(told == "0 1 2 complete");
    CHECK(shell.stepIndex() == 3);
    shell.build();
    CHECK(told == "0 1 2 complete");
    CHECK_FALSE(shell.removeStep(special));
    CHECK_THROWS_WITH(shell.addStep(plain), "Shell already built");
}

TEST_CASE("a step that fails is tried again when the player wants it") {
    for (const bool throws : {false, true}) {
        Start start;
        const Ref<Slow> slow = make<Slow>();
        slow->failures = 2;
        slow->throws = throws;
        start.shell->queueSteps({make<Plain>(), slow, make<Plain>()});
        start.shell->build();
        CHECK(told == "0 1 ");

        // A step that throws names no file, so missing() is empty and only the blank follows the
        // colon. A retry doesn't signal stepChanged again, hence no second "1 ".
        const std::string failure = throws ? "try failed: " : "try failed:data/sky.xml ";
        auto press = [&, x = 455.]() mutable { // At one place, two quick taps would be a double tap.
            Pointer(*start.stage, Pointer::Touch).tap({x, 380});
            x += 50;
        };
        const auto passes = [] {
            for (int i = 0; i < 5; ++i) Loop::pass();
        };
        passes();
        CHECK(told == "0 1 " + failure);
        press();
        passes();
        CHECK(told == "0 1 " + failure + failure);
        press();
        passes();
        CHECK(told == "0 1 " + failure + failure + "try 2 complete");
        CHECK(start.stage->numChildren() == 0);
    }
}

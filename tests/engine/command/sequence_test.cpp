/*
 * Runs command sequences made of small scripted steps that write their names into one shared
 * string, so that order, skipped steps and the final signal can be compared as text. Steps and
 * listener only append to that string, so it has to be emptied before each start.
 */
#include "engine/command/LinearCommandSequence.h"

#include <doctest/doctest.h>

using namespace engine;

namespace {
std::string done;

struct Step : CommandStep {
    Step(char n, int m) : name(n), moveOn(m) {}
    void execute() override {
        done += name;
        // A negative number ends the whole sequence at once. From 0 to 8 it is the distance to
        // move on, with 0 counting like 1.
        if (moveOn < 0) completeAll();
        else if (moveOn < 9) complete(moveOn); // else it waits
    }
    char name;
    int moveOn;
};
struct Listener : Object {
    void finished() { done += "."; }
};
} // namespace

TEST_CASE("steps run one after another, skip others or end the sequence") {
    struct Case {
        std::vector<int> steps;
        const char* runs;
    };
    // With 3 the step a jumps over b and c to d, giving "ade."; with 2 it jumps over b and off the
    // end. The full stop shows that the signal also comes for an empty sequence and after
    // completeAll.
    for (auto& [steps, runs] : {Case{{}, "."}, Case{{1, 0, 1}, "abc."}, Case{{3, 1, 1, 1, 1}, "ade."},
                                Case{{2, 1}, "a."}, Case{{1, -1, 1}, "ab."}}) {
        auto sequence = make<LinearCommandSequence>();
        auto listener = make<Listener>();
        sequence->completed.add(listener.get(), &Listener::finished);
        for (char name = 'a'; int moveOn : steps) sequence->add(make<Step>(name++, moveOn));
        for (int time = 0; time < 2; ++time) { // it can be started again
            done = "";
            sequence->start();
            CHECK(done == runs);
        }
    }
}

TEST_CASE("a step may complete asynchronously") {
    auto sequence = make<LinearCommandSequence>();
    // 9 fits neither branch of execute, so the sequence stands still until the test completes the
    // step itself.
    auto slow = make<Step>('a', 9);
    sequence->add(slow);
    sequence->add(make<Step>('b', 1));
    done = "";
    sequence->start();
    CHECK(done == "a");
    slow->complete();
    CHECK(done == "ab");
}

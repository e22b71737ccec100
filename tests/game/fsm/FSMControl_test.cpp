/*
 * Runs a state machine with two states that write down what is called on them, and compares the
 * log of each step. In the log "+" marks a start, "-" an exit and a bare name an update. A state
 * asks for its successor from inside its update, while the tests ask from outside between two
 * runs.
 */
#include "game/fsm/FSMControl.h"
#include "support/traces.h"
#include "vessa/Entity.h"

#include <doctest/doctest.h>

using namespace game;

namespace {

struct LoggedState : FSMState {
    LoggedState(std::string_view type, std::string& log, FSMControl& machine)
        : FSMState(type), log(log), machine(machine) {}
    void start() override { log += " +" + type; }
    void exit() override { log += " -" + type; }
    void update(double) override {
        log += " " + type;
        // With next empty this changes nothing, so a state without a successor stays current.
        machine.setState(next);
    }
    std::string next;
    std::string& log;
    FSMControl& machine;
};

struct TwoStates : Object {
    TwoStates() {
        machine->addState(stand);
        machine->addState(walk);
        machine->setState("stand");
        run();
    }
    std::string run() {
        machine->run(*entity, 1. / 30);
        // Hands over the log and empties it, so each call returns the calls of one step.
        return std::exchange(log, "");
    }
    void switchOff() { machine->setActive(false); }

    // The order matters: the states keep references to the log and the machine, which must exist
    // before them.
    std::string log;
    Ref<Entity> entity = make<Entity>();
    Ref<FSMControl> machine = make<FSMControl>();
    Ref<LoggedState> stand = make<LoggedState>("stand", log, *machine), walk = make<LoggedState>("walk", log, *machine);
};

} // namespace

TEST_CASE("a change of state from inside goes on within the step, and one from outside waits for the next") {
    const auto states = make<TwoStates>();
    states->stand->next = "walk";
    CHECK(states->run() == " stand -stand +walk walk");

    states->stand->next = "";
    states->machine->setState("walk");
    // Asking for the current state or an unknown one neither exits nor restarts anything.
    states->machine->setState("fly");
    CHECK(states->run() == " walk");
    states->machine->setState("stand");
    states->machine->setState("walk");
    // A state replaced before the next step is still exited, though it never started: there is no
    // "+stand".
    CHECK(states->run() == " -walk -stand +walk walk");
}

TEST_CASE("a machine that a listener switches off starts its state when it is switched on again") {
    const auto states = make<TwoStates>();
    states->machine->stateChange.addOnce(states.get(), &TwoStates::switchOff);
    states->machine->setState("walk");
    CHECK(states->run() == " -stand");
    states->machine->setActive(true);
    CHECK(states->run() == " +walk walk");
}

TEST_CASE("states that send each other back and forth end their step") {
    const auto states = make<TwoStates>();
    states->stand->next = "walk";
    states->walk->next = "stand";
    // One round trip logs 37 characters, so the step must end within eleven of them.
    CHECK(states->run().size() < 400);
}

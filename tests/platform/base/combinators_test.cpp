#include "platform/base/Loop.h"
#include "platform/base/Story.h"

#include <doctest/doctest.h>

using namespace platform;

namespace {
struct Racer : Object {
    Done first, second;
    Signal<int> bell;
    std::string log;
    Story running;
    Stories stories{this};

    Story race() {
        const Race race = any(first, second, bell);
        await(race);
        log += std::to_string(race.winner());
    }
    Story join() {
        await(all(first, second, bell));
        log += "all";
    }
    Story hold(Ref<Object> held, bool cancelsItself) {
        await(first);
        if (cancelsItself) running.cancel();
        log += held ? "first " : "";
        await(second);
        log += "second ";
    }
    Story spin() {
        for (;; ++rounds) await(Done::already());
    }
    int rounds = 0;
};
} // namespace

TEST_CASE("any resumes once, and tells which input came first") {
    const auto racer = make<Racer>();
    racer->race();
    racer->bell.dispatch(7);
    racer->second.finish();
    CHECK(racer->log == "2");
    racer->race(); // One input is complete already.
    CHECK(racer->log == "21");
}

TEST_CASE("the winner of a race stays the winner") {
    const Done first, second;
    const Race race = any(first, second);
    CHECK(race.winner() == -1);
    second.finish();
    first.finish();
    CHECK(race.winner() == 1);
}

TEST_CASE("all waits for the last input") {
    const auto racer = make<Racer>();
    racer->first.finish();
    racer->join();
    racer->bell.dispatch(7);
    CHECK(racer->log == "");
    racer->second.finish();
    CHECK(racer->log == "all");
    CHECK(all(std::vector<Done>()).isOver()); // Nothing to wait for.
}

TEST_CASE("an error in one callback of a Done leaves none of the others waiting") {
    const auto racer = make<Racer>();
    const auto fail = [] { throw Error("the first callback fails"); };
    racer->first.then(racer.get(), fail);
    racer->first.then(
        racer.get(), [](Ref<Racer>& all) { all->log += "second"; }, racer);
    racer->first.finish();
    CHECK(racer->log == "second");
}

TEST_CASE("a cancelled story releases its locals, completes, and goes no further") {
    for (const bool cancelsItself : {false, true}) {
        CAPTURE(cancelsItself);
        const auto racer = make<Racer>();
        Ref<Object> held = make<Object>();
        const Weak<Object> watched = held;
        racer->running = racer->hold(std::move(held), cancelsItself);
        if (cancelsItself) racer->second.finish(); // Even a complete Done must not let it continue.
        racer->first.finish();
        racer->running.cancel();
        racer->second.finish();
        CHECK(racer->log == "first ");
        CHECK(racer->running.isOver());
        CHECK_FALSE(watched.get());
    }
}

TEST_CASE("a story that loops over complete things does not freeze the program") {
    const auto racer = make<Racer>();
    racer->spin();
    const int rounds = racer->rounds;
    Loop::runDue();
    CHECK(racer->rounds > rounds);
}

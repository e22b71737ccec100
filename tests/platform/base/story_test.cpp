/*
 * Runs stories, coroutines of a Teller that pause at each await, and checks what they log and what
 * they leave alive. Teller::wait logs a word and opens a Done, and step() finishes the open ones
 * so that the stories go on. Loud counts its living instances, so a count of zero proves that
 * locals and temporaries of a story are gone. The stories end in different ways: at their last
 * line, by co_return, by an error, or because their owner ends.
 */
#include "platform/base/Story.h"

#include "platform/base/Loop.h"
#include "platform/base/census.h"

#include <doctest/doctest.h>

using namespace platform;

namespace {

// Something with a destructor and memory of its own: what a story holds must go exactly once.
struct Loud {
    std::string text = std::string(40, 'x');
    static inline int alive = 0;
    Loud() { ++alive; }
    Loud(const Loud& other) : text(other.text) { ++alive; }
    ~Loud() { --alive; }
};
// Passed as a temporary inside await expressions, so its Loud also counts arguments that have to
// live across a pause.
struct How {
    double x = 0;
    std::string ease = "";
    Loud loud = {};
};

struct Teller : Object {
    std::string log;
    std::vector<Done> open;
    bool wide = true;
    Signal<int> heard;
    Stories stories{this};

    // Ending the stories as well destroys them at once, while end() alone leaves that for later.
    void leave() {
        end();
        stories.end();
    }
    Done wait(std::string what, How how = {}) {
        log += what + how.ease;
        // The caller gets a copy, and finishing the one kept in open wakes the story that awaits
        // the copy.
        open.emplace_back();
        return open.back();
    }
    Story inner(std::string text) {
        Loud loud;
        log += "(";
        await(wait(text));
        log += ")";
    }
    Story tell(std::string name) {
        Loud loud;
        await(wait(name + "1"));
        await(inner("in"));
        await(wait(wide ? "wide" : "small", {.x = 3, .ease = std::string(30, 'e')}));
        for (int i = 0; i < 3; ++i) {
            Loud each;
            await(wait(std::to_string(i), {.ease = "q"}));
        }
        await(heard);
        log += "!";
    }
    Story fails() {
        Loud loud;
        await(wait("f"));
        throw Error("on purpose");
    }
    Story leavesMidway() {
        Loud loud;
        await(wait("l"));
        leave();
        log += "after";
        // The story runs on after leave() up to its next await. So "after" and "never" are still
        // logged, but nothing behind the await is.
        await(wait("never"));
        log += "WRONG";
    }
    Story endsMidway() {
        await(wait("e"));
        end(); // What it holds is released later.
        await(Done::already());
        log += "WRONG";
    }
    Story waitsForOneThatLeaves() {
        Loud loud;
        await(leavesMidway());
        log += "WRONG";
    }
    Story locked(std::string way) {
        Loud lock;
        await(wait(way));
        if (way == "leaves") co_return;
        if (way == "fails") throw Error("on purpose");
        log += "last line";
    }
    Story waitsFor(std::string way) {
        // The lock is a local of the awaited story, so that story's frame must be destroyed before
        // this one goes on, whichever way it ended.
        await(locked(way));
        log += Loud::alive ? ": still locked" : ": free";
    }
    Story early() {
        if (wide) co_return;
        await(wait("x"));
    }
    int parts = 0;
    void part() { ++parts; }
};

void step(Teller& teller) {
    Loop::runDue();
    Turn turn;
    // The list is swapped for an empty one first. Waits that a resumed story opens go into the new
    // list and are left for the next step, and the loop doesn't walk a growing vector.
    for (auto& done : std::exchange(teller.open, {})) done.finish();
}

} // namespace

TEST_CASE("a story resumes after each await, and can be destroyed at any of them") {
    {
        auto teller = make<Teller>();
        teller->tell("a").then(teller.get(), &Teller::part);
        for (int i = 0; i < 8; ++i) step(*teller);
        REQUIRE(teller->stories.waiting().size() == 1);
        // The text starts with the name of this source file, so renaming the file breaks the
        // check.
        CHECK(teller->stories.waiting()[0].starts_with("story_test.cpp:"));
        teller->heard.dispatch(1);
        CHECK(teller->log == "a1(in)wide" + std::string(30, 'e') + "0q1q2q!");
        CHECK(teller->parts == 1);
        CHECK(teller->stories.waiting().empty());
    }
    // Stops after 0 to 8 steps, which reaches the awaits in the nested story and in the loop as
    // well as the last one on the signal.
    for (int stop = 0; stop < 9; ++stop) {
        auto teller = make<Teller>();
        teller->tell("b");
        for (int i = 0; i < stop; ++i) step(*teller);
        teller->leave();
        CHECK(Loud::alive == 0);
        const std::string log = teller->log;
        // Finishes the waits left open, which must not wake a destroyed story.
        step(*teller);
        CHECK(teller->log == log);
    }
}

TEST_CASE("errors and endings in the middle of a story leave nothing behind") {
    // The counter is shared with other tests, so only its growth is compared.
    const int failed = failedTurns();
    auto teller = make<Teller>();
    teller->fails();
    step(*teller);
    CHECK(failedTurns() == failed + 1);

    const auto ending = make<Teller>();
    ending->endsMidway();
    step(*ending);
    CHECK(ending->log == "e");

    teller->waitsForOneThatLeaves();
    for (int i = 0; i < 4; ++i) step(*teller);
    CHECK(teller->log == "flafternever");
    CHECK(Loud::alive == 0);
}

TEST_CASE("whoever waits for a story goes on when its locks are released, however it ends") {
    // Each word starts the log, which then reads as a sentence, such as "reaches its last line:
    // free".
    for (const std::string way : {"leaves", "reaches its ", "fails"}) {
        CAPTURE(way);
        auto teller = make<Teller>();
        const Done waiter = teller->waitsFor(way);
        step(*teller);
        CHECK(waiter.isOver());
        CHECK(teller->log.ends_with(": free"));
    }
}

TEST_CASE("a completed Done runs each new callback in the next turn") {
    auto teller = make<Teller>();
    for (int i = 0; i < 3; ++i) teller->early().then(teller.get(), &Teller::part);
    CHECK(teller->parts == 0);
    step(*teller);
    CHECK(teller->parts == 3);
}

TEST_CASE("a wait ends in the next turn if nothing could be done, or if its callback is dropped") {
    Done dropped;
    {
        const auto guard = make<DoneGuard>();
        dropped = guard->done;
        // Neither called nor kept: when it and the guard are gone, nobody is left who could finish
        // the Done.
        const Callback<> neverCalled = guard->finisher();
    }
    const Done inVain = Done::nextFrame();
    CHECK_FALSE(dropped.isOver());
    CHECK_FALSE(inVain.isOver());
    Loop::runDue();
    CHECK(dropped.isOver());
    CHECK(inVain.isOver());
}

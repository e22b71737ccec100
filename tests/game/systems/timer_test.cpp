/*
 * Checks the timer system by writing down who fires in which frame. Clockwork puts one timer on
 * one entity, add() hangs events on it, and run() updates the engine and returns the letters told,
 * with a dot closing each frame. So "bc." means that b and then c fired in the same frame.
 */
#include "game/systems/TimerSystem.h"

#include "vessa/Engine.h"

#include <doctest/doctest.h>

using namespace game;

namespace {
struct Clockwork : Object {
    Ref<Engine> engine = make<Engine>();
    Ref<game::Timer> timer = make<game::Timer>();
    Ref<Entity> entity = make<Entity>();
    std::string told;

    Clockwork() {
        entity->add(timer);
        engine->addEntity(entity);
        engine->addSystem(make<TimerSystem>(), SystemPriorities::update);
    }
    Ref<TimedEvent> add(double delay, int count, Callback<> listener) {
        auto event = make<TimedEvent>(delay, count, std::move(listener));
        timer->addTimedEvent(event);
        return event;
    }
    Ref<TimedEvent> add(double delay, int count, const char* name) {
        return add(delay, count, {this, &Clockwork::tell, name});
    }
    void tell(const std::string& name) { told += name; }
    std::string run(int frames, double time = 0.4) {
        told.clear();
        while (frames--) {
            engine->update(time);
            told += '.';
        }
        return told;
    }
};
} // namespace

TEST_CASE("timed events fire in their order, once a frame at most") {
    Turn turn;
    auto clock = make<Clockwork>();
    clock->add(1, 1, "a");
    clock->add(0.5, 0, "b");
    auto counted = clock->add(0.01, 3, "c");
    clock->add(2.5, 1, "d")->countByUpdate = true;
    // With 0.4 s a frame, b passes its 0.5 s at 0.8 and starts again from zero there, hence 1.6
    // and 2.4. c is due many times within a frame but fires once, and is finished after three. d
    // counts updates instead of seconds, and the third is the first to reach 2.5. A count of 0 has
    // no end, so b alone remains.
    CHECK(clock->run(6) == "c.bc.acd.b..b.");
    CHECK(counted->currentCount() == 3);
    CHECK(clock->timer->timedEvents.size() == 1);
}

TEST_CASE("timed events wait while their entity sleeps, or are stopped") {
    Turn turn;
    auto clock = make<Clockwork>();
    auto event = clock->add(0.5, 0, "a");
    clock->entity->managedSleep = clock->entity->sleeping = true;
    CHECK(clock->run(3) == "...");
    clock->entity->sleeping = false;
    // The 1.2 s asleep do not count: after waking, 0.4 is too little and 0.8 is enough.
    CHECK(clock->run(2) == ".a.");
    event->stop();
    CHECK(clock->run(2) == "..");
    event->start();
    CHECK(clock->run(2) == ".a.");
}

TEST_CASE("listeners change the events of their timer") {
    Turn turn;
    auto clock = make<Clockwork>();
    struct Chain : Object {
        Clockwork* clock;
        int links = 0;
        void next() {
            ++links;
            clock->add(0, 1, {this, &Chain::next});
        }
        void fail() { throw std::runtime_error("a listener's error"); }
        void clear() { clock->timer->timedEvents.clear(); }
    };
    auto chain = make<Chain>();
    chain->clock = clock;
    clock->add(0, 1, {chain.get(), &Chain::next});
    // The error must not escape the update. The frame completes, and the event still uses up its
    // count and is removed.
    clock->add(0, 1, {chain.get(), &Chain::fail});
    clock->run(1);
    CHECK(chain->links == 2); // the one that was added counts at once, what it adds waits
    CHECK(clock->timer->timedEvents.size() == 1);
    clock->add(0, 0, {chain.get(), &Chain::clear});
    clock->add(0, 0, "late");
    // clear() was added earlier and runs first, so "late" is dropped in the middle of the round.
    CHECK(clock->run(1) == ".");
    CHECK(clock->timer->timedEvents.empty());
}

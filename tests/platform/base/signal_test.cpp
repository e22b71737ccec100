/*
 * Checks how a signal keeps, calls and forgets its listeners. An Ear appends what it is called
 * with to a string, so one comparison shows the calls, their order and their arguments. Owners die
 * when the test drops its last Ref, so the point where a Ref goes out of scope matters. Later
 * cases destroy a signal during its own dispatch and let a crowd of listeners act at random
 * against a predicting list.
 */
#include "platform/base/Signal.h"

#include "platform/base/Error.h"

#include <algorithm>
#include <doctest/doctest.h>
#include <random>

using namespace platform;

namespace {
struct Ear : Object {
    std::string heard;
    void hear(int number) { heard += std::to_string(number); }
    void hearNothing() { heard += "!"; }
    void hearAbout(int number, std::string_view text, Ear* friendly) {
        heard += std::to_string(number) + std::string(text) + friendly->heard;
    }
    void fail(int) { throw Error("no ears"); }
};
} // namespace

TEST_CASE("a listener counts once, is removed by owner and method, and is not called once its owner has ended") {
    Turn turn;
    Signal<int> signal;
    auto ear = make<Ear>();
    signal.add(ear.get(), &Ear::hear);
    signal.add(ear.get(), &Ear::hear);
    signal.addOnce(ear.get(), &Ear::hear); // stays a plain one
    signal.dispatch(1);
    signal.dispatch(2);
    CHECK(ear->heard == "12");
    CHECK(signal.numListeners() == 1);
    signal.remove(ear.get(), &Ear::hear);
    signal.dispatch(3);
    CHECK(ear->heard == "12");
    signal.add(ear.get(), &Ear::hear);
    // The Ref still holds the ended object, so its string can be read below.
    ear->end();
    signal.dispatch(4);
    CHECK(ear->heard == "12");
    CHECK(signal.numListeners() == 0);
}

TEST_CASE("a listener takes the first of the signal's arguments, then its bound values, which it keeps alive") {
    Signal<int, int> signal;
    auto ear = make<Ear>();
    {
        auto friendly = make<Ear>();
        friendly->heard = "friend";
        std::string text = "-";
        signal.add(ear.get(), &Ear::hearAbout, std::string_view(text), friendly.get());
        signal.add(ear.get(), &Ear::hearNothing);
        // A listener that kept the view instead of the text would now read changed memory.
        // Friendly's Ref goes at the closing brace, so the listener's own reference must keep it
        // alive.
        text = "gone";
    }
    // The 7 becomes the number, the bound "-" and friendly follow it, and the 8 is dropped.
    signal.dispatch(7, 8);
    CHECK(ear->heard == "7-friend!");
}

TEST_CASE("listeners with bound values are never the same") {
    Signal<int> signal;
    const auto ear = make<Ear>(), friendly = make<Ear>();
    signal.add(ear.get(), &Ear::hearAbout, "a", friendly);
    signal.add(ear.get(), &Ear::hearAbout, "b", friendly);
    signal.dispatch(1);
    CHECK(ear->heard == "1a1b");
}

TEST_CASE("removeIf removes the listeners whose owner matches, and only() all others") {
    Signal<int> signal;
    const auto ear = make<Ear>(), other = make<Ear>();
    ear->heard = "-";
    signal.add(ear.get(), &Ear::hear);
    signal.add(other.get(), &Ear::hear);
    signal.removeIf([](const Object& owner) { return static_cast<const Ear&>(owner).heard == "-"; });
    signal.dispatch(1);
    CHECK(ear->heard == "-");
    CHECK(other->heard == "1");
    // The ear lost its place in removeIf, so only() has to add it as well as remove the other.
    signal.only(ear.get(), &Ear::hear);
    signal.dispatch(2);
    CHECK(ear->heard == "-2");
    CHECK(other->heard == "1");
}

TEST_CASE("a signal that grows lets go of the listeners whose owners are gone") {
    Signal<int> signal;
    const auto friendly = make<Ear>();
    // Each temporary Ear dies at the end of the statement, while its listener may still hold
    // friendly. If nothing were let go, the count would reach 1001; the limit of 100 allows for
    // cleaning up in batches.
    for (int i = 0; i < 1000; ++i) signal.add(make<Ear>().get(), &Ear::hearAbout, "", friendly);
    CHECK(friendly->count() < 100);
}

TEST_CASE("a new owner at the address of a dead one is another listener") {
    Signal<int> signal;
    // A new Ear may get the address of the one that just died. A signal that compared addresses
    // alone would take the add for a duplicate, and the new ear would hear nothing.
    for (int i = 0; i < 100; ++i) {
        auto ear = make<Ear>();
        signal.add(ear.get(), &Ear::hear);
        signal.dispatch(1);
        REQUIRE(ear->heard == "1");
    }
    CHECK(signal.numListeners() == 0);
}

namespace {
struct Side {
    virtual ~Side() = default;
    virtual void second() = 0;
};
struct Front : Object {
    virtual void first() = 0;
};
// The calls weigh 1 and 10, so a sum of 11 proves that each method ran once.
struct Both : Front, Side {
    int calls = 0;
    void first() override { calls += 1; }
    void second() override { calls += 10; }
};
} // namespace

TEST_CASE("virtual methods of two bases are two listeners") {
    Signal<> signal;
    auto both = make<Both>();
    signal.add(both.get(), &Front::first);
    signal.add(both.get(), &Side::second);
    signal.dispatch();
    CHECK(both->calls == 11);
}

TEST_CASE("an error in a listener ends the dispatch, or in turns of their own that listener alone") {
    Signal<int> signal;
    auto deaf = make<Ear>(), ear = make<Ear>();
    signal.add(deaf.get(), &Ear::fail);
    signal.add(ear.get(), &Ear::hear);
    CHECK_THROWS_AS(signal.dispatch(1), Error);
    signal.dispatchInTurns(2);
    CHECK(ear->heard == "2");
    signal.remove(deaf.get(), &Ear::fail);
    signal.dispatch(3);
    CHECK(ear->heard == "23");
}

namespace {
struct Door : Object {
    Signal<> opened;
};
struct Visitor : Object {
    Ref<Door> door;
    void leave() { door = nullptr; }
};
} // namespace

TEST_CASE("a signal may be destroyed during its dispatch, which then ends") {
    auto visitor = make<Visitor>(), late = make<Visitor>();
    late->door = make<Door>();
    visitor->door = make<Door>();
    // A plain pointer, so that the visitor's Ref stays the only one: leave() then destroys the
    // door and its signal inside dispatch(). The pointer dangles afterwards.
    Door* door = visitor->door;
    door->opened.add(visitor.get(), &Visitor::leave);
    door->opened.add(late.get(), &Visitor::leave);
    door->opened.dispatch();
    CHECK(!visitor->door);
    CHECK(late->door);
}

// A randomised model test: listeners add, remove and dispatch while being called, and a plain list predicts the next
// call.
namespace {
// Each listener gets a rising order number, so expected stays sorted by it. A dispatch covers the
// orders up to last, the newest when it began, and at is the order it called latest. Dispatches
// nest, so running is a stack.
struct Crowd : Object {
    struct Expected {
        int number;
        int64_t order;
        bool once;
    };
    struct Dispatch {
        int64_t last, at;
    };
    struct Member : Object {
        // Not a Ref, as the crowd holds its members and the two would keep each other alive.
        Crowd* crowd;
        int number;
        void hear() { crowd->called(number); }
    };

    Signal<> signal;
    std::vector<Ref<Member>> members;
    std::vector<Expected> expected;
    std::vector<Dispatch> running;
    int64_t lastOrder = 0;
    int wrong = 0;
    std::mt19937 dice{7};

    int roll(int sides) { return static_cast<int>(dice() % static_cast<unsigned>(sides)); }
    const Expected* next() const {
        for (auto& e : expected)
            if (e.order > running.back().at && e.order <= running.back().last) return &e;
        return nullptr;
    }
    void called(int number) {
        const Expected* due = next();
        if (!due || due->number != number) {
            ++wrong;
            return;
        }
        // Noted before act(), which may change expected and leave due dangling. A one-time entry
        // also goes first, so that its member can be added again under a new order.
        running.back().at = due->order;
        if (due->once) std::erase_if(expected, [&](auto& e) { return e.number == number; });
        for (int i = roll(3); i > 0; --i) act();
    }
    void act() {
        Member* member = members[static_cast<size_t>(roll(static_cast<int>(members.size())))];
        const auto known = [&](auto& e) { return e.number == member->number; };
        // Of 40 rolls, 20 add (8 of them for one call), 16 remove, 1 removes all and 3 dispatch,
        // unless four dispatches are already nested.
        const int what = roll(40);
        if (what < 20) {
            const bool once = what < 8;
            // A member already listed keeps its order and its once flag, as a repeated add changes
            // nothing.
            if (std::none_of(expected.begin(), expected.end(), known))
                expected.push_back({member->number, ++lastOrder, once});
            if (once) signal.addOnce(member, &Member::hear);
            else signal.add(member, &Member::hear);
        } else if (what < 36) {
            std::erase_if(expected, known);
            signal.remove(member, &Member::hear);
        } else if (what == 36) {
            expected.clear();
            signal.removeAll();
        } else if (running.size() < 4) {
            // Orders start at 1, so 0 means that nobody was called yet. Listeners added from here
            // on are numbered above lastOrder and must wait for a later dispatch.
            running.push_back({lastOrder, 0});
            signal.dispatch();
            // Whoever is still due now was skipped.
            if (next()) ++wrong;
            running.pop_back();
        }
    }
};
} // namespace

TEST_CASE("nobody is skipped or called twice, whatever listeners do meanwhile") {
    for (int size : {6, 80}) {
        Turn turn;
        auto crowd = make<Crowd>();
        for (int i = 0; i < size; ++i) {
            crowd->members.push_back(make<Crowd::Member>());
            crowd->members.back()->crowd = crowd;
            crowd->members.back()->number = i;
        }
        for (int i = 0; i < 20'000; ++i) crowd->act();
        CHECK(crowd->wrong == 0);
        CHECK(crowd->signal.numListeners() == crowd->expected.size());
    }
}

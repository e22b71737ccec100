#include "platform/base/Loop.h"

#include "platform/base/Clock.h"
#include "platform/base/Error.h"

#include <cmath>
#include <doctest/doctest.h>

using namespace platform;

namespace {
struct Diary : Object {
    std::string text;
    Ref<Timer> timer;
    void write(std::string_view word) { text += word; }
    void writeLater() { later({this, &Diary::write, "later "}); }
    void fail() { throw Error("no ink"); }
    void stop() {
        text += "stop ";
        timer->cancel();
    }
};

struct HeldClock {
    HeldClock() { Clock::hold(); }
    ~HeldClock() { Clock::release(); }
    void pass(int milliseconds) {
        Clock::step(milliseconds);
        Loop::pass();
    }
};
} // namespace

TEST_CASE("deferred callbacks run in the next pass, each in its own turn") {
    auto diary = make<Diary>(), gone = make<Diary>();
    later({diary.get(), &Diary::write, "a"});
    later({diary.get(), &Diary::write, "a"}); // equal ones are all called
    later({diary.get(), &Diary::fail});
    later({gone.get(), &Diary::write, "gone"});
    later({diary.get(), &Diary::writeLater});
    gone = nullptr;
    CHECK(diary->text == "");
    Loop::pass();
    CHECK(diary->text == "aa");
    Loop::pass();
    CHECK(diary->text == "aalater ");
}

TEST_CASE("timers fire in order of time, skip missed repeats, and can be cancelled from their own call") {
    HeldClock clock;
    auto diary = make<Diary>();
    after(0.2, {diary.get(), &Diary::write, "200 "});
    after(0.1, {diary.get(), &Diary::write, "100 "});
    after(0.1, {diary.get(), &Diary::write, "then "});
    after(0.3, {diary.get(), &Diary::write, "never "})->cancel();
    after(HUGE_VAL, {diary.get(), &Diary::write, "never "});
    clock.pass(99);
    CHECK(diary->text == "");
    clock.pass(201);
    CHECK(diary->text == "100 then 200 ");

    diary->text = "";
    auto tick = every(0.1, {diary.get(), &Diary::write, "tick "});
    clock.pass(350); // one for three that were due
    clock.pass(0);
    CHECK(diary->text == "tick ");
    clock.pass(50);
    clock.pass(100);
    CHECK(diary->text == "tick tick tick ");
    tick->cancel();

    diary->text = "";
    diary->timer = every(0.1, {diary.get(), &Diary::stop});
    clock.pass(100);
    clock.pass(100);
    CHECK(diary->text == "stop ");

    diary->text = "";
    after(0.1, {diary.get(), &Diary::stop});
    diary->timer = after(0.1, {diary.get(), &Diary::write, "never "}); // Due in the same pass.
    clock.pass(100);
    CHECK(diary->text == "stop ");
    diary->timer = nullptr;
}

TEST_CASE("an error in a frame's listener leaves the frame to the others") {
    auto broken = make<Diary>(), diary = make<Diary>();
    Loop::frame().add(broken.get(), &Diary::fail);
    Loop::frame().add(diary.get(), &Diary::write, "frame ");
    Loop::pass();
    Loop::pass();
    CHECK(diary->text == "frame frame ");
}

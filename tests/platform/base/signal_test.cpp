#include "platform/base/signal.h"

#include <doctest/doctest.h>

using namespace platform;

namespace {
struct Ear : Object {
    int heard = 0;
    void hear(int amount) { heard += amount; }
};
} // namespace

TEST_CASE("a listener counts once, is removed by who knows it, and is silent once its owner has ended") {
    Turn turn;
    Signal<int> signal;
    auto ear = make<Ear>();
    signal.add(ear.get(), &Ear::hear);
    signal.add(ear.get(), &Ear::hear);
    signal.dispatch(1);
    CHECK(ear->heard == 1);
    signal.remove(ear.get(), &Ear::hear);
    signal.dispatch(1);
    CHECK(ear->heard == 1);
    signal.add(ear.get(), &Ear::hear);
    ear->end();
    signal.dispatch(1);
    CHECK(ear->heard == 1);
}

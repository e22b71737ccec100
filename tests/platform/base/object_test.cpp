#include "platform/base/Error.h"
#include "platform/base/census.h"

#include <doctest/doctest.h>

using namespace platform;

namespace {
int lamps = 0;
struct Lamp : Object {
    explicit Lamp(bool broken = false) {
        if (broken) throw Error("broken");
        ++lamps;
    }
    ~Lamp() { --lamps; }
    Ref<Lamp> next;
    int brightness = 5;
};
struct Mirror : Object {
    Ref<Mirror> self{this}; // its constructor may hand out `this`
};
} // namespace

TEST_CASE("without a Ref, weak references are null at once and the object is freed at the end of the outermost turn") {
    Weak<Lamp> seen;
    {
        Turn turn;
        auto lamp = make<Lamp>();
        lamp->next = make<Lamp>();
        seen = lamp;
        Lamp* plain = lamp;
        lamp = nullptr;
        { Turn inner; }
        CHECK(!seen);
        CHECK(plain->brightness == 5);
        CHECK(lamps == 2);
    }
    CHECK(lamps == 0);
}

TEST_CASE("an object that is taken up again before the turn ends stays until that reference is gone, too") {
    Ref<Lamp> again;
    {
        Turn turn;
        auto lamp = make<Lamp>();
        Lamp* plain = lamp;
        lamp = nullptr;
        again = plain;
    }
    CHECK(lamps == 1);
    CHECK(again->brightness == 5);
    again = nullptr;
    CHECK(lamps == 0);
}

TEST_CASE("a copy starts without the references of the original") {
    const auto lamp = make<Lamp>();
    const Ref<Lamp> other = lamp;
    const Weak<Object> copy = make<Object>(*lamp);
    CHECK(!copy);
}

TEST_CASE("an object may hold a reference to itself") {
    auto mirror = make<Mirror>();
    Weak<Mirror> seen = mirror;
    mirror = nullptr;
    REQUIRE(seen);
    seen->self = nullptr;
    CHECK(!seen);
}

TEST_CASE("a long chain is freed without deep recursion") {
    auto first = make<Lamp>();
    for (int i = 0; i < 200'000; ++i) {
        auto lamp = make<Lamp>();
        lamp->next = first;
        first = lamp;
    }
    first = nullptr;
    CHECK(lamps == 0);
}

TEST_CASE("a missing object is an error that names its class; a failed constructor leaves nothing") {
    Ref<Lamp> none;
    CHECK_THROWS_WITH(none->brightness = 1, "No (anonymous namespace)::Lamp here");
    Weak<Lamp> seen = make<Lamp>();
    CHECK_THROWS_AS(seen->brightness = 1, Error);
    CHECK_THROWS_AS(make<Lamp>(true), Error);
    for (auto& row : census()) CHECK(row.of != &classOf<Lamp>);
}

/*
 * Value, ValueMap and Watched are checked for comparison, assignment, order and change tracking.
 * The cases lean towards the edges: operands of different types, a value assigned from inside
 * itself, a map after many erasures, and several readers of one number.
 */
#include "platform/data/Value.h"
#include "platform/data/Watched.h"
#include "platform/data/numbers.h"

#include <cmath>
#include <doctest/doctest.h>

using namespace platform;

TEST_CASE("values compare loosely or strictly") {
    // Loosely, a text and a number compare as numbers, so "0" equals 0. Two texts compare as
    // texts, so "1.0" and "1" differ. NaN equals nothing, itself included.
    const struct {
        Value a, b;
        bool loosely, exactly;
    } cases[] = {{"0", 0, true, false},
                 {"2", 2, true, false},
                 {2, 2.0, true, true},
                 {"", nullptr, false, false},
                 {notGiven, notGiven, false, false},
                 {true, 1, true, false},
                 {"1.0", "1", false, false},
                 {Xml::read("<a>5</a>"), 5, true, false},
                 {Value::List{1, "a"}, Value::List{1, "a"}, true, true}};
    for (const auto& c : cases) {
        CAPTURE(c.a.text());
        CHECK(c.a.equals(c.b) == c.loosely);
        CHECK(c.b.equals(c.a) == c.loosely);
        CHECK((c.a == c.b) == c.exactly);
    }
}

TEST_CASE("a value may be assigned a part of itself") {
    Value value = ValueMap{{"inner", Value::List{1, 2, 3}}};
    // The right side lives inside the map being replaced, so it must be secured before the old
    // content is released.
    value = value["inner"];
    CHECK(value.list().size() == 3);
    value = std::move(value.list()[1]);
    CHECK(value == 2);
    const Value taken = std::move(value);
    CHECK(value.none());
}

TEST_CASE("a long map keeps its order and finds its keys") {
    ValueMap map;
    for (int i = 0; i < 1000; ++i) map["key" + std::to_string(i)] = i;
    // Erasing the even numbers leaves 500 keys, from key1 to key999.
    for (int i = 0; i < 1000; i += 2) CHECK(map.erase("key" + std::to_string(i)));
    CHECK(map.size() == 500);
    CHECK(map.begin()->key == "key1");
    CHECK(map["key999"] == 999);
    CHECK_FALSE(map.has("key998"));
    // Same size and same value: the key alone makes the difference.
    CHECK_FALSE(ValueMap{{"one", 1}} == ValueMap{{"other", 1}});
}

TEST_CASE("each reader of a watched number sees a change for itself") {
    constexpr uint8_t one = 1, other = 2;
    Watched x, y(5);
    x += 1;
    // Readers are separate bits, so marking the change as seen by one leaves it pending for the
    // other.
    x.seenBy(one);
    CHECK_FALSE(x.changedFor(one));
    CHECK(x.changedFor(other));
    x = y;
    CHECK(x.changedFor(one));
    CHECK(x == 5);
}

/*
 * Run-time class descriptions are exercised on two small types, one derived from the other. The
 * describe overloads name the fields and one operation, registerClasses makes the types available
 * by name, and the test then works on an instance through its description. That instance is a
 * Lantern handled as its Lamp base, so most fields it touches are inherited.
 */
#include "platform/data/classes.h"

#include "platform/base/Error.h"

#include <doctest/doctest.h>

using namespace platform;

namespace {
struct Lamp : Object {
    Watched x;
    std::string label;
    Map<std::vector<std::string>> moths;
    std::optional<int64_t> since;
    std::vector<Ref<Lamp>> others;
    std::string color;
    double height_ = 0;
    double height() const { return height_; }
    // Doubling shows that a write by name went through the setter: 21 reads back as 42.
    void setHeight(double height) { height_ = height * 2; }
    void shine(std::string_view in, double strength) { color = std::string(in) + toText(strength); }
};
struct Lantern : Lamp {
    bool lit = false;
};

void describe(ClassOf<Lamp>& c) {
    c.named("test.things.Lamp").kind(Kind::Display);
    c.field("x", &Lamp::x).field("label", &Lamp::label).field("moths", &Lamp::moths).field("others", &Lamp::others);
    c.field("since", &Lamp::since);
    c.field("height", &Lamp::height, &Lamp::setHeight);
    // The list holds the default for the last parameter: called with just 5, strength is 1 and
    // color becomes "51".
    c.operation<&Lamp::shine>("shine", {1});
}
void describe(ClassOf<Lantern>& c) { c.named("test.things.Lantern").kind(Kind::Component).field("lit", &Lantern::lit); }
} // namespace

TEST_CASE("a described class is made by name, and its fields are read and written by name") {
    Turn turn;
    registerClasses<Lamp, Lantern>();
    registerClasses<Lamp>();
    // The kind is part of the lookup: Lantern is a Component, so asking for a Display finds
    // nothing.
    CHECK_FALSE(classNamed("test.things.Lantern", Kind::Display));
    const Ref<Object> lantern = create("test.things::Lantern", Kind::Component);
    REQUIRE(lantern);
    const Class& c = lantern->exactClass();
    CHECK(isA(c, classOf<Lamp>));
    CHECK_FALSE(isA(classOf<Lamp>, c));
    CHECK(qualifiedName(c) == "test.things::Lantern");
    CHECK(folderOf(c) == "test/things");
    // Six fields come from Lamp and one, lit, from Lantern itself.
    CHECK(fieldsOf(c).size() == 7);

    auto* lamp = static_cast<Lamp*>(lantern.get());
    fieldNamed(c, "x")->setNumber(lamp, 5);
    CHECK((lamp->x == 5 && lamp->x.marks));
    fieldNamed(c, "height")->setValue(lamp, "21");
    CHECK(fieldNamed(c, "height")->number(lamp) == 42);
    fieldNamed(c, "moths")->setValue(lamp, ValueMap{{"family", Value::List{"a", 2}}});
    CHECK(lamp->moths["family"] == std::vector<std::string>{"a", "2"});
    fieldNamed(c, "since")->setValue(lamp, 1.7e12);
    CHECK(lamp->since == 1'700'000'000'000);
    CHECK(fieldNamed(c, "since")->value(lamp) == 1.7e12);
    // Null and a plain Object are no Lamps, so they are dropped and one entry remains.
    fieldNamed(c, "others")->setValue(lamp, Value::List{lantern, nullptr, make<Object>()});
    CHECK(lamp->others.size() == 1);
    CHECK(fieldNamed(c, "others")->value(lamp).list()[0].object() == lamp);
    // The lamp stands in its own list; clearing it ends that reference cycle.
    lamp->others.clear();

    const Operation& shine = *operationNamed(c, "shine");
    shine(lamp, {5});
    CHECK(lamp->color == "51");
    // The first parameter has no default, so it can't be left out.
    CHECK_THROWS_AS(shine(lamp, {}), Error);
    CHECK_THROWS_AS(shine(lamp, {1, 2, 3}), Error);
}

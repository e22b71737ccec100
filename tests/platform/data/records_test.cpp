/*
 * Objects are stored as bytes and restored, first unchanged and then under strain: with fields or
 * classes renamed in between, with very deep nesting and with damaged bytes. Older and later
 * program versions are imitated by editing the shared class description, storing under it and
 * putting the description back. The tests share the Player built by ann, which has a value in
 * nearly every kind of field.
 */
#include "platform/data/records.h"

#include "platform/data/classes.h"

#include <cmath>
#include <doctest/doctest.h>

using namespace platform;

namespace {
struct Look : Object {
    std::string hair = "short";
    uint32_t color = 0;
};
struct Player : Object {
    std::string login;
    // Being NaN, lastX also checks that a number which is not one survives storage.
    double lastX = notGiven, age = 6;
    Ref<Look> look;
    std::vector<Ref<Look>> closet;
    std::vector<Xml> abilities;
    Map<std::vector<std::string>> events;
    Value fields;
    ValueMap unknownFields;
};
void describe(ClassOf<Look>& c) { c.storedAs("test.Look").field("hair", &Look::hair).field("color", &Look::color); }
void describe(ClassOf<Player>& c) {
    c.storedAs("test.Player").field("login", &Player::login).field("lastX", &Player::lastX).field("age", &Player::age);
    c.field("look", &Player::look).field("closet", &Player::closet).field("abilities", &Player::abilities);
    c.field("events", &Player::events).field("fields", &Player::fields);
    c.field("unknownFields", &Player::unknownFields);
}

Value::Bytes bytesOf(const Value& value) {
    Value::Bytes bytes;
    store(value, bytes);
    return bytes;
}

Ref<Player> ann() {
    auto player = make<Player>();
    player->login = "Ann";
    player->look = make<Look>();
    player->look->color = 0xFFCC9966;
    player->closet = {make<Look>(), make<Look>()};
    player->abilities = {Xml::read("<specialAbility id='hop'>a &amp; b</specialAbility>")};
    player->events["family"] = {"started", "got_key"};
    // One entry each for a number, raw bytes, null and an empty map, so that these are seen to
    // stay distinct.
    player->fields = ValueMap{{"Tribe", 3}, {"raw", Value::Bytes{0, 255}}, {"none", nullptr}, {"family", ValueMap()}};
    return player;
}
} // namespace

TEST_CASE("records come back as they were stored") {
    Turn turn;
    registerClasses<Look, Player>();
    Map<Ref<Player>> players{{"Ann", ann()}, {"Bob", make<Player>()}};
    // The way there is toValue, then store; the way back is restored, then fromValue. The result
    // replaces the originals, so the checks below can't pass by looking at those.
    players = fromValue<Map<Ref<Player>>>(restored(bytesOf(toValue(players))));
    REQUIRE(players.size() == 2);
    const Player& player = *players["Ann"];
    CHECK(player.look->color == 0xFFCC9966);
    CHECK(player.closet.size() == 2);
    CHECK(player.abilities.at(0).text() == "a & b");
    CHECK(player.events["family"] == std::vector<std::string>{"started", "got_key"});
    // A second ann() serves as the expected value, as the first has been replaced.
    CHECK(player.fields == ann()->fields);
    CHECK(std::isnan(player.lastX));
    CHECK_FALSE(players["Bob"]->look);
}

TEST_CASE("old records load after a field or a class was removed") {
    Turn turn;
    registerClasses<Look, Player>();
    auto look = make<Look>();
    look->hair = "long";
    look->color = 5;
    // This is the description that storing and restoring use, not a copy. It has to be put back
    // after each edit, or later reads and test cases would work with the altered one.
    ClassData& lookData = *classOf<Look>.data;
    const ClassData now = lookData;
    // Index 0 is hair, because describe names it first.
    lookData.fields[0].name = "hairstyle";
    const auto withOldField = bytesOf(look);
    // The field is still renamed here, so these bytes differ from the present class in both tag
    // and field.
    lookData.tag = "test.OldLook";
    const auto withOldTag = bytesOf(Value::List{1, look, 2});
    lookData = now;

    const Value read = restored(withOldField);
    // "long" was stored under a name that Look doesn't have, so hair keeps its initial value while
    // color is still read.
    CHECK(read.as<Look>()->hair == "short");
    CHECK(read.as<Look>()->color == 5);
    // An object of an unknown class leaves a null in its place, so 1 and 2 keep their positions.
    CHECK(restored(withOldTag) == Value::List{1, nullptr, 2});
}

TEST_CASE("what a later version has added survives a visit to this one") {
    Turn turn;
    registerClasses<Look, Player>();
    ClassData& data = *classOf<Player>.data;
    const ClassData now = data;
    const auto goToLater = [&] { // Where the events have another name.
        for (Field& field : data.fields)
            if (field.name == "events") field.name = "achievements";
    };
    goToLater();
    const auto later = bytesOf(ann());
    data = now;
    // Read under the present description, "achievements" matches no field and events stay empty.
    // The object has to carry the entry along, so that the next store writes it again and the
    // later description finds it.
    const Value visitor = restored(later);
    CHECK(visitor.as<Player>()->events.empty());
    const auto saved = bytesOf(visitor);
    goToLater();
    CHECK(restored(saved).as<Player>()->events["family"] == std::vector<std::string>{"started", "got_key"});
    data = now;
}

TEST_CASE("what is nested too deeply is left out, and everything around it can still be read") {
    Turn turn;
    registerClasses<Look, Player>();
    const Ref<Player> player = ann();
    for (int depth = 0; depth < 100; ++depth) {
        CAPTURE(depth);
        // Each round wraps the fields in one more map, so the nesting passes the limit at some
        // round. From there on the innermost part may be lost, but the login and the neighbour Bob
        // must still be read.
        player->fields = ValueMap{{"inner", player->fields}};
        const Value read = restored(bytesOf(toValue(Map<Ref<Player>>{{"Ann", player}, {"Bob", make<Player>()}})));
        REQUIRE(read["Ann"].as<Player>());
        CHECK(read["Ann"].as<Player>()->login == "Ann");
        CHECK(read["Bob"].as<Player>());
    }
}

TEST_CASE("damaged bytes read as none") {
    Turn turn;
    registerClasses<Look, Player>();
    const auto whole = bytesOf(ann());
    // Without this, the checks below would also pass if nothing could be restored at all.
    REQUIRE(restored(whole).as<Player>());
    // Tries each shortened length, from no bytes to one byte missing.
    for (size_t size = 0; size < whole.size(); ++size)
        CHECK(restored({whole.begin(), whole.begin() + static_cast<long>(size)}).none());
    for (size_t i = 0; i < whole.size(); ++i) {
        auto bytes = whole;
        // Flips a single bit. A changed letter inside a text would still be well formed, so this
        // holds only if the content is checked too, not just the structure.
        bytes[i] ^= 0x10;
        CHECK(restored(bytes).none());
    }
}

/*
 * Tests the typed key-value object and its CBOR form: what the getters give, what a conversion
 * from an untyped map keeps, and which bytes the reader takes. One object with all six types
 * serves as material for the round trip, for truncation and for random damage. The reader answers
 * with an optional, so a refusal is an empty result.
 */
#include "platform/net/cbor.h"

#include "platform/data/Value.h"
#include "support/traces.h"

#include <cmath>
#include <doctest/doctest.h>
#include <random>

using namespace platform;
using namespace std::string_literals;

namespace {

KeyedObject everyType() {
    KeyedObject object;
    object.putText("text", "grüß")
        .putText("long text", std::string(300, 'x'))
        .putBool("yes", true)
        .putBool("no", false);
    // CBOR keeps a number up to 23 in the head byte and spends 1, 2, 4 or 8 more bytes on larger
    // ones; several of these lie at such borders. A negative n is stored as -1 - n, so -25
    // corresponds to 24.
    for (const int32_t number : {0, 23, 24, 255, 256, 65536, -1, -25, INT32_MAX, INT32_MIN})
        object.putInt("i" + std::to_string(number), number).putLong("l" + std::to_string(number), number);
    object.putLong("max", INT64_MAX).putLong("min", INT64_MIN).putFloat("whole", 2).putFloat("part", -0.1);
    return object.putObject("inner", KeyedObject().putObject("empty", {}));
}

// Each step opens a map of one pair with an empty key, and the last map is empty: depth 3 is two
// openings and the end.
std::string nestedMaps(int depth) {
    std::string bytes;
    for (int i = 1; i < depth; ++i) bytes += "\xA1\x60";
    return bytes + "\xA0";
}

} // namespace

TEST_CASE("keyed object: a getter gives only a value of its own type, and no float that is not finite") {
    KeyedObject object;
    // 1e300 is beyond a 32-bit float, which ends near 3.4e38, so it is refused like NaN.
    object.putInt("int", 1).putLong("long", 1).putText("text", "1").putFloat("nan", NAN).putFloat("huge", 1e300);
    CHECK(object.getInt("int") == 1);
    CHECK_FALSE(object.getLong("int"));
    CHECK_FALSE(object.getInt("long"));
    CHECK_FALSE(object.getFloat("text"));
    CHECK_FALSE(object.getObject("text"));
    CHECK_FALSE(object.getText("missing"));
    CHECK_FALSE(object.getFloat("nan"));
    CHECK_FALSE(object.getFloat("huge"));
}

TEST_CASE("keyed object: a map survives the trip, except for what has no type") {
    const Traces traces;
    ValueMap map{{"n", 3}, {"big", 1e12}, {"half", 0.5}, {"s", "x"}, {"in", ValueMap{{"on", true}}}};
    // Copied before the list goes in, so the comparison shows that just the list is dropped.
    const ValueMap expected = map;
    map["list"] = Value::List{1, 2};
    const KeyedObject object = KeyedObject::fromMap(map);
    // Untyped numbers get a type by their value: 3 becomes an int, 1e12 a long, 0.5 a float.
    CHECK(object.toString() == R"({n: 3, big: 1000000000000L, half: 0.5, s: "x", in: {on: true}})");
    CHECK(object.toMap() == expected);
}

TEST_CASE("cbor: the six types stay apart") {
    CHECK(cbor::decode(cbor::encode(everyType())) == everyType());
    KeyedObject small;
    // A long takes eight bytes even for 1; this width tells it from an int when read.
    small.putInt("i", -500).putLong("l", 1).putFloat("f", 100000).putBool("b", true).putObject("o", {});
    CHECK(cbor::encode(small) == "\xA5\x61i\x39\x01\xF3\x61l\x1B\0\0\0\0\0\0\0\1\x61\x66\xFA\x47\xC3\x50\0"
                                 "\x61\x62\xF5\x61o\xA0"s);
}

TEST_CASE("cbor: the reader refuses what is malformed or beyond its limits") {
    const std::string key = "\xA1\x61k";
    // The head announces 4097 pairs and has to be changed along with maxValues, or the case would
    // be refused for another reason.
    std::string crowd = "\xB9\x10\x01";
    for (size_t i = 0; i <= cbor::maxValues; ++i) crowd += "\x60\xF5";
    const std::pair<const char*, std::string> cases[] = {
        {"no map", "\x01"},
        {"bytes after the end", "\xA0\xA0"},
        {"a key that is no text", "\xA1\x01\x01"},
        {"a list", key + "\x80"},
        {"null", key + "\xF6"},
        {"a tag", key + "\xC1\x01"},
        {"a number beyond 64 bits with sign", key + "\x3B\xFF\0\0\0\0\0\0\0"s},
        {"a text longer than the message", key + "\x7B\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF"},
        {"a text that is not UTF-8", key + "\x61\xFF"},
        {"texts without a length, nested", key + std::string(60'000, '\x7F')},
        {"more pairs than there is memory", "\xBB\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF"},
        {"too many values", crowd},
        {"too deep", nestedMaps(cbor::maxDepth + 1)},
    };
    for (const auto& test : cases) CHECK_MESSAGE(!cbor::decode(test.second), std::string(test.first));
    CHECK(cbor::decode(nestedMaps(cbor::maxDepth)));

    const std::string whole = cbor::encode(everyType());
    int accepted = 0;
    for (size_t length = 0; length < whole.size(); ++length)
        accepted += cbor::decode(whole.substr(0, length)).has_value();
    CHECK(accepted == 0);
}

TEST_CASE("cbor: whatever the reader makes of damaged bytes can be written and read again") {
    // Without the 300 filler characters, more of the faults hit the structure.
    const std::string whole = cbor::encode(everyType().putText("long text", ""));
    std::mt19937 random(24);
    int accepted = 0, unstable = 0;
    for (int round = 0; round < 50'000; ++round) {
        std::string bytes = whole;
        for (unsigned faults = 1 + random() % 4; faults; --faults) {
            const size_t at = random() % bytes.size();
            // Takes out at most one byte and puts in up to two equal ones, so bytes get lost,
            // replaced or added.
            bytes.replace(at, random() % 2, random() % 3, static_cast<char>(random()));
        }
        const std::optional<KeyedObject> object = cbor::decode(bytes);
        if (!object) continue;
        ++accepted;
        const std::string again = cbor::encode(*object);
        // Compares the two encodings and not the damaged input, which may have spelled the same
        // values differently.
        unstable += cbor::encode(cbor::decode(again).value_or(KeyedObject())) != again;
    }
    // Guards against a run in which nearly everything was refused and little tested.
    CHECK(accepted > 100);
    CHECK(unstable == 0);
}

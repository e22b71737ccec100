/*
 * Checks the AMF writer against fixed byte strings, and the reader against the writer's output,
 * hand-made bodies and damaged packets. Plain values have to survive writePacket() followed by
 * readPacket(). Bytes that the reader can't take are expected to give an empty result rather than
 * an exception.
 */
#include "platform/net/amf.h"

#include <doctest/doctest.h>
#include <random>

using namespace platform;
using namespace std::string_literals;

namespace {
// The suffix s makes this a std::string of its true length; as a plain literal it would end at the
// first zero byte.
const std::string featureCall = "\0\0\0\0\0\1\0\34OpenService/getFeatureStatus\0\2/0\0\0\0\41"
                                "\12\0\0\0\1\10\0\0\0\1\0\7feature\2\0\10smartfox\0\0\11"s;
std::string packetWithBody(const std::string& body) { return "\0\0\0\0\0\1\0\1t\0\1r\377\377\377\377"s + body; }
} // namespace

// tshark has decoded each of these byte sequences to the message beside it.
TEST_CASE("amf: calls and answers are written as an independent decoder reads them") {
    const Value feature = make<amf::AssociativeArray>(ValueMap{{"feature", "smartfox"}});
    // One character more than a 16-bit length can count, which calls for the long form of a
    // string.
    const std::string longText(65'536, 'x');
    const std::pair<amf::Message, std::string> cases[] = {
        {{"OpenService/getFeatureStatus", "/0", Value::List{feature}}, featureCall},
        {{"PlayerService/save", "/1",
          Value::List{ValueMap{{"login", "zoë"}, {"dbid", 3}}, -1.5, true, Value(), Value::List{"a"}}},
         "\0\0\0\0\0\1\0\22PlayerService/save\0\2/1\0\0\0\73\12\0\0\0\5"
         "\3\0\5login\2\0\4zoë\0\4dbid\0\100\10\0\0\0\0\0\0\0\0\11"
         "\0\277\370\0\0\0\0\0\0\1\1\5\12\0\0\0\1\2\0\1a"s},
        {{"t", "/2", Value::List{longText, Value(make<Object>()), false}},
         "\0\0\0\0\0\1\0\1t\0\2/2\0\1\0\15\12\0\0\0\3\14\0\1\0\0"s + longText + "\15\1\0"s},
        {{"/0/onResult", "null", ValueMap{{"status", 7}, {"feature_status", "on"}}},
         "\0\0\0\0\0\1\0\13/0/onResult\0\4null\0\0\0\52"
         "\3\0\6status\0\100\34\0\0\0\0\0\0\0\16feature_status\2\0\2on\0\0\11"s},
        {{"/1/onStatus", "null", ValueMap{{"description", "no such method"}}},
         "\0\0\0\0\0\1\0\13/1/onStatus\0\4null\0\0\0\42\3\0\13description\2\0\16no such method\0\0\11"s},
    };
    for (const auto& [message, bytes] : cases) {
        CAPTURE(message.target);
        CHECK(amf::writePacket({message}) == bytes);
        // Only the answers are read back as well; calls are compared as bytes alone.
        if (message.response == "null") CHECK(amf::readPacket(bytes).value().at(0).body == message.body);
    }
}

TEST_CASE("amf: values come back as they were written, and references are resolved") {
    const Value body =
        Value::List{1.5, true, Value(), "é", std::string(70'000, 'x'), ValueMap{{"a", Value::List{2, 3}}}};
    CHECK(amf::readPacket(amf::writePacket({{"t", "r", body}})).value().at(0).body == body);

    // References count objects in the order they open: the list is 0, the map in it 1, so the
    // second element is the map again.
    const Value shared = ValueMap{{"a", true}};
    CHECK(amf::readPacket(packetWithBody("\12\0\0\0\2\3\0\1a\1\1\0\0\11\7\0\1"s)).value().at(0).body ==
          Value(Value::List{shared, shared}));
}

TEST_CASE("amf: hostile packets are refused") {
    // Each entry after the first holds the one before it twice, so 439 bytes would unfold to 2 to
    // the power of 39 lists.
    std::string nested, bomb = "\12\0\0\0\50\12\0\0\0\0"s;
    // So deep that a reader recursing without a limit would use up the stack.
    for (int i = 0; i < 100'000; ++i) nested += "\12\0\0\0\1"s;
    for (char i = 1; i < 40; ++i) bomb += "\12\0\0\0\2\7\0"s + i + "\7\0"s + i;
    for (const std::string& body : {"\12\377\377\377\377\5"s, "\14\377\377\377\377x"s, "\7\0\0"s, "\12\0\0\0\1\7\0\0"s,
                                    "\3\0\0\5"s, "\77"s, nested, bomb})
        CHECK_FALSE(amf::readPacket(packetWithBody(body)));
    for (size_t size = 0; size < featureCall.size(); ++size) CHECK_FALSE(amf::readPacket(featureCall.substr(0, size)));
}

TEST_CASE("amf: the reader survives damaged packets") {
    std::mt19937 random(1);
    for (int i = 0; i < 20'000; ++i) {
        std::string packet = featureCall;
        // The damage may still leave a readable packet, so only the absence of exceptions is asked
        // for.
        for (int changes = 0; changes < 3; ++changes)
            packet[random() % packet.size()] = static_cast<char>(random() % 18);
        CHECK_NOTHROW(amf::readPacket(packet));
    }
}

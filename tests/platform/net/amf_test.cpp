#include "platform/net/amf.h"

#include <doctest/doctest.h>
#include <random>

using namespace platform;
using namespace std::string_literals;

namespace {
const std::string featureCall = "\0\0\0\0\0\1\0\34OpenService/getFeatureStatus\0\2/0\0\0\0\41"
                                "\12\0\0\0\1\10\0\0\0\1\0\7feature\2\0\10smartfox\0\0\11"s;
std::string packetWithBody(const std::string& body) { return "\0\0\0\0\0\1\0\1t\0\1r\377\377\377\377"s + body; }
} // namespace

TEST_CASE("amf: a call is written as an independent decoder reads it") {
    const Value feature = make<amf::AssociativeArray>(ValueMap{{"feature", "smartfox"}});
    CHECK(amf::writePacket({{"OpenService/getFeatureStatus", "/0", Value::List{feature}}}) == featureCall);
}

TEST_CASE("amf: values come back as they were written, and references are resolved") {
    const Value body =
        Value::List{1.5, true, Value(), "é", std::string(70'000, 'x'), ValueMap{{"a", Value::List{2, 3}}}};
    CHECK(amf::readPacket(amf::writePacket({{"t", "r", body}})).value().at(0).body == body);

    const Value shared = ValueMap{{"a", true}};
    CHECK(amf::readPacket(packetWithBody("\12\0\0\0\2\3\0\1a\1\1\0\0\11\7\0\1"s)).value().at(0).body ==
          Value(Value::List{shared, shared}));
}

TEST_CASE("amf: hostile packets are refused") {
    std::string nested, bomb = "\12\0\0\0\50\12\0\0\0\0"s;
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
        for (int changes = 0; changes < 3; ++changes)
            packet[random() % packet.size()] = static_cast<char>(random() % 18);
        CHECK_NOTHROW(amf::readPacket(packet));
    }
}

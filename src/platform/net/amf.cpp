/*
 * Translates between lists of messages and the bytes of a remoting packet. Writing appends to a
 * growing string, and each body is built apart first because its length precedes it. Reading walks
 * a view of the input from front to back, and a fault at any depth is thrown as Malformed, which
 * readPacket turns into an empty result. One budget covers the whole packet, headers included,
 * while the table that references index starts afresh with each body.
 */
#include "platform/net/amf.h"

#include <bit>

namespace platform::amf {

namespace {

enum class Marker : uint8_t {
    Number = 0,
    Boolean = 1,
    String = 2,
    Object = 3,
    Null = 5,
    Undefined = 6,
    Reference = 7,
    EcmaArray = 8,
    ObjectEnd = 9,
    StrictArray = 10,
    Date = 11,
    LongString = 12,
    Unsupported = 13,
    XmlDocument = 15,
    TypedObject = 16,
};
constexpr size_t maxShortString = 0xFFFF;

class Writer {
public:
    std::string bytes;

    // Puts the highest byte first and keeps just the low `size` bytes: 258 in two bytes becomes 1,
    // 2.
    void integer(uint64_t number, int size) {
        while (size--) bytes += static_cast<char>(number >> 8 * size);
    }
    void name(std::string_view text) {
        // The length prefix has two bytes, so a longer name is cut to 65535 bytes to keep the
        // prefix and the text in step.
        text = text.substr(0, maxShortString);
        integer(text.size(), 2);
        bytes += text;
    }
    void value(const Value& value) {
        switch (value.kind()) {
        case Value::Kind::None: return marker(Marker::Null);
        case Value::Kind::Flag: marker(Marker::Boolean); return integer(value.flag(), 1);
        case Value::Kind::Number: marker(Marker::Number); return integer(std::bit_cast<uint64_t>(value.number()), 8);
        case Value::Kind::Map: marker(Marker::Object); return members(value.map());
        case Value::Kind::List:
            marker(Marker::StrictArray);
            integer(value.list().size(), 4);
            for (const Value& item : value.list()) this->value(item);
            return;
        case Value::Kind::Object: return array(value.as<AssociativeArray>());
        default: return string(value.text());
        }
    }

private:
    void marker(Marker marker) { bytes += static_cast<char>(marker); }
    void string(const std::string& text) {
        const bool isLong = text.size() > maxShortString;
        marker(isLong ? Marker::LongString : Marker::String);
        integer(text.size(), isLong ? 4 : 2);
        bytes += text;
    }
    void array(const AssociativeArray* array) {
        // An object of another class has no form here. It goes out as a lone marker, which the
        // reader turns into an empty value.
        if (!array) return marker(Marker::Unsupported);
        marker(Marker::EcmaArray);
        integer(array->entries.size(), 4);
        members(array->entries);
    }
    void members(const ValueMap& map) {
        for (const auto& [key, member] : map) {
            name(key);
            value(member);
        }
        // An empty name followed by the end marker closes the members. The reader stops there and
        // ignores the count of an associative array.
        name("");
        marker(Marker::ObjectEnd);
    }
};

struct Malformed {};

// A reference is resolved by reading its target again, so cycles run into the depth limit and bombs into the budget.
class Reader {
public:
    explicit Reader(std::string_view bytes) : rest_(bytes) {}

    uint64_t integer(size_t size) {
        uint64_t number = 0;
        for (const char byte : take(size)) number = number << 8 | static_cast<uint8_t>(byte);
        return number;
    }
    std::string name() { return std::string(take(integer(2))); }
    Value body() {
        take(4); // Its length, which senders may leave unknown.
        // References count from the start of their own body, so entries left from an earlier one
        // would shift every index.
        referable_.clear();
        return value(0);
    }

private:
    static constexpr int maxDepth = 64;
    // Charged for each value on top of its bytes. A null costs 33 in all, so the budget ends a
    // packet of nulls after about 63,500 of them, however short its input is.
    static constexpr size_t costOfValue = 32;

    void spend(size_t cost) {
        // Comparing before subtracting keeps the unsigned budget from wrapping around.
        if (cost > budget_) throw Malformed();
        budget_ -= cost;
    }
    std::string_view take(size_t size) {
        if (size > rest_.size()) throw Malformed();
        spend(size);
        // The exchange yields the old view, whose first `size` bytes are the result: from "abcd"
        // with size 1 it returns "a" and leaves "bcd".
        return std::exchange(rest_, rest_.substr(size)).substr(0, size);
    }
    double number() { return std::bit_cast<double>(integer(8)); }

    Value value(int depth) {
        if (depth > maxDepth) throw Malformed();
        spend(costOfValue);
        // Taken before the marker is consumed, so that a later reference can read the whole value
        // again, marker included.
        const std::string_view start = rest_;
        switch (const auto marker = static_cast<Marker>(integer(1))) {
        case Marker::Number: return number();
        case Marker::Boolean: return integer(1) != 0;
        case Marker::String: return name();
        case Marker::LongString:
        case Marker::XmlDocument: return take(integer(4));
        case Marker::Null:
        case Marker::Undefined:
        case Marker::Unsupported: return {};
        case Marker::Date: {
            // A date becomes a plain number of milliseconds, so writing it back gives a number and
            // not a date.
            const double milliseconds = number();
            take(2); // The time zone, which the format reserves.
            return milliseconds;
        }
        case Marker::Reference: return referenced(integer(2), depth);
        case Marker::Object:
        case Marker::TypedObject:
        case Marker::EcmaArray:
        case Marker::StrictArray:
            // Registration comes before the members are read, so an outer array gets index 0 and
            // the two objects in it 1 and 2. Nothing is added while rereading, as the copies would
            // shift the indexes of later references.
            if (!rereading_) referable_.push_back(start);
            return marker == Marker::StrictArray ? list(depth) : map(marker, depth);
        default: throw Malformed();
        }
    }
    Value list(int depth) {
        Value::List items;
        // The count is not used to reserve memory. Each item must take input and budget, so an
        // exaggerated count fails as soon as either runs out.
        for (uint64_t count = integer(4); count; --count) items.push_back(value(depth + 1));
        return items;
    }
    Value map(Marker marker, int depth) {
        if (marker == Marker::TypedObject) name();
        if (marker == Marker::EcmaArray) take(4); // The count is only a hint.
        ValueMap members;
        // The empty key is the terminator and not a member. If a key repeats, its last value
        // stays.
        for (std::string key = name(); !key.empty(); key = name()) members[key] = value(depth + 1);
        if (static_cast<Marker>(integer(1)) != Marker::ObjectEnd) throw Malformed();
        return members;
    }
    Value referenced(size_t index, int depth) {
        if (index >= referable_.size()) throw Malformed();
        // Jumps back to the target and remembers the position behind the reference, where reading
        // resumes after the copy.
        const std::string_view after = std::exchange(rest_, referable_[index]);
        // The earlier flag is restored afterwards and not simply cleared, because a reference may
        // lie inside a target that is itself being reread.
        const bool wasRereading = std::exchange(rereading_, true);
        Value copy = value(depth + 1);
        rest_ = after;
        rereading_ = wasRereading;
        return copy;
    }

    std::string_view rest_;
    std::vector<std::string_view> referable_; // Where each object and array of the body begins.
    bool rereading_ = false;
    size_t budget_ = 2 << 20; // About the bytes that the result may take.
};

} // namespace

std::string writePacket(const std::vector<Message>& messages) {
    Writer packet;
    packet.integer(0, 2); // The version.
    packet.integer(0, 2); // The number of headers.
    packet.integer(messages.size(), 2);
    for (const Message& message : messages) {
        Writer body;
        body.value(message.body);
        packet.name(message.target);
        packet.name(message.response);
        packet.integer(body.bytes.size(), 4);
        packet.bytes += body.bytes;
    }
    return packet.bytes;
}

std::optional<std::vector<Message>> readPacket(std::string_view bytes) try {
    Reader reader(bytes);
    // Both versions are accepted, but their bodies are read with the same set of markers.
    if (const uint64_t version = reader.integer(2); version != 0 && version != 3) return {};
    // Headers are parsed in full and dropped, since their stated length is not relied on to skip
    // them.
    for (uint64_t headers = reader.integer(2); headers; --headers) {
        reader.name();
        reader.integer(1); // Whether the header must be understood.
        reader.body();
    }
    std::vector<Message> messages;
    // The braces below evaluate from left to right, which matches the packet's order of target,
    // response and body.
    for (uint64_t count = reader.integer(2); count; --count)
        messages.push_back({reader.name(), reader.name(), reader.body()});
    return messages;
} catch (const Malformed&) { return {}; }

} // namespace platform::amf

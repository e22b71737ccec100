/*
 * Encodes keyed objects as compact binary maps and decodes them again. Both directions go through
 * Head, the leading byte and argument of each item. The writer is itself the visitor that
 * std::visit calls for each value, and it recurses into nested objects. The reader consumes a view
 * of the input and passes false up from the first fault to decode, which then discards the partial
 * result.
 */
#include "platform/net/cbor.h"

#include "platform/text/utf8.h"

#include <bit>
#include <utility>

namespace platform::cbor {

namespace {

// An item begins with its major type in three bits. The other five hold a small argument, or the width of a larger one.
enum Major : uint8_t { Unsigned = 0, Negative = 1, Text = 3, Pairs = 5, Simple = 7 };
// After the major type Simple, FourBytes announces a float instead of a wider argument.
enum Info : uint8_t { False = 20, True = 21, OneByte = 24, TwoBytes = 25, FourBytes = 26, EightBytes = 27 };

struct Head {
    uint8_t major, info;
    uint64_t argument = 0;

    // Gives 1, 2, 4 and 8 for the infos 24 to 27, and 0 below them, where the info is the argument
    // itself.
    size_t width() const { return info < OneByte ? 0 : size_t(1) << (info - OneByte); }
};

struct Writer {
    std::string bytes;

    void write(Head head) {
        bytes += static_cast<char>(head.major << 5 | head.info);
        for (size_t i = head.width(); i--;) bytes += static_cast<char>(head.argument >> 8 * i);
    }
    // For an unsigned number, 10 fits into the first byte, 200 takes one more and 500 two more.
    // The eight-byte form is never chosen here, since it marks a long.
    void writeShortest(Major major, uint64_t argument) {
        const Info wide = argument <= UINT8_MAX ? OneByte : argument <= UINT16_MAX ? TwoBytes : FourBytes;
        write({major, static_cast<uint8_t>(argument < OneByte ? argument : uint8_t(wide)), argument});
    }
    static Major sign(int64_t number) { return number < 0 ? Negative : Unsigned; }
    // The format stores a negative number n as -1 - n, which is its complement: -1 becomes 0 and
    // -500 becomes 499. Unlike negation, this cannot overflow for the lowest number.
    static uint64_t magnitude(int64_t number) { return static_cast<uint64_t>(number < 0 ? ~number : number); }

    void operator()(int32_t number) { writeShortest(sign(number), magnitude(number)); }
    void operator()(int64_t number) { write({sign(number), EightBytes, magnitude(number)}); }
    void operator()(float number) { write({Simple, FourBytes, std::bit_cast<uint32_t>(number)}); }
    void operator()(bool flag) { write({Simple, flag ? True : False}); }
    void operator()(const std::string& text) {
        writeShortest(Text, text.size());
        bytes += text;
    }
    void operator()(const KeyedObject& object) {
        writeShortest(Pairs, object.size());
        for (const auto& [key, value] : object.entries()) {
            (*this)(key);
            // The type held by the value selects the overload, and with it the form that the
            // reader will recognise.
            std::visit(*this, value);
        }
    }
};

// Each step returns false at the first fault.
struct Reader {
    std::string_view rest;
    // Shared by all nested maps, so the limit holds for the whole message and not for each map.
    size_t valuesLeft = maxValues;

    bool take(uint64_t count, std::string_view& bytes) {
        // Compared in 64 bits before anything is cut off, so a huge stated length fails here.
        if (count > rest.size()) return false;
        bytes = rest.substr(0, count);
        rest.remove_prefix(count);
        return true;
    }
    bool readHead(Head& head) {
        std::string_view bytes;
        if (!take(1, bytes)) return false;
        const auto first = static_cast<uint8_t>(bytes[0]);
        head = {static_cast<uint8_t>(first >> 5), static_cast<uint8_t>(first & 31)};
        // Infos above 27 include the indefinite lengths, which are refused. With a width of 0 the
        // take leaves `bytes` empty, and the next line relies on that to recognise a small
        // argument.
        if (head.info > EightBytes || !take(head.width(), bytes)) return false;
        if (bytes.empty()) head.argument = head.info;
        for (const char byte : bytes) head.argument = head.argument << 8 | static_cast<uint8_t>(byte);
        return true;
    }
    bool readText(Head head, std::string_view& text) {
        return head.major == Text && take(head.argument, text) && isUtf8(text);
    }
    static bool toWholeNumber(Head head, KeyedValue& value) {
        // This bound serves both signs, as the complement of the largest allowed argument is the
        // lowest int64_t.
        if (!std::in_range<int64_t>(head.argument)) return false;
        const auto number = static_cast<int64_t>(head.major == Negative ? ~head.argument : head.argument);
        // The width decides before the size does: 5 in eight bytes stays a long, while
        // 3,000,000,000 in four bytes becomes one because it exceeds int32_t.
        if (head.info != EightBytes && std::in_range<int32_t>(number)) value = static_cast<int32_t>(number);
        else value = number;
        return true;
    }
    static bool toSimpleValue(Head head, KeyedValue& value) {
        if (head.info == FourBytes) value = std::bit_cast<float>(static_cast<uint32_t>(head.argument));
        else if (head.info == False || head.info == True) value = head.info == True;
        else return false;
        return true;
    }
    bool readValue(KeyedValue& value, int depth) {
        Head head{};
        if (!readHead(head)) return false;
        if (head.major == Unsigned || head.major == Negative) return toWholeNumber(head, value);
        if (head.major == Simple) return toSimpleValue(head, value);
        // The nested object is filled in place inside the value, one level deeper.
        if (head.major == Pairs) return readPairs(head.argument, value.emplace<KeyedObject>(), depth + 1);
        std::string_view text;
        // Major types not handled above, such as byte strings and arrays, fail here because
        // readText insists on Text.
        if (!readText(head, text)) return false;
        value.emplace<std::string>(text);
        return true;
    }
    bool readPairs(uint64_t count, KeyedObject& object, int depth) {
        // The stated count is charged before any pair is read: an outer map of 10 leaves 4086 for
        // everything nested in it.
        if (depth > maxDepth || count > valuesLeft) return false;
        valuesLeft -= count;
        for (; count; --count) {
            Head head{};
            std::string_view key;
            KeyedValue value;
            if (!readHead(head) || !readText(head, key) || !readValue(value, depth)) return false;
            object.put(key, std::move(value));
        }
        return true;
    }
};

} // namespace

std::string encode(const KeyedObject& object) {
    Writer writer;
    writer(object);
    // The move is needed because returning a member of a local object would otherwise copy it.
    return std::move(writer.bytes);
}

std::optional<KeyedObject> decode(std::string_view bytes) {
    Reader reader{bytes};
    Head head{};
    KeyedObject object;
    if (!reader.readHead(head) || head.major != Pairs) return std::nullopt;
    // The outer map counts as depth 1, and bytes left over after it make the input invalid.
    if (!reader.readPairs(head.argument, object, 1) || !reader.rest.empty()) return std::nullopt;
    return object;
}

} // namespace platform::cbor

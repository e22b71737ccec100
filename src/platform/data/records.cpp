/*
 * Writes a Value tree to a byte buffer and rebuilds it. The writer and the reader recurse in the
 * same order and must change together, since nothing but kinds and sizes tells where a value ends.
 * What can't be stored is replaced by a none, so the counts written before it stay right.
 * Restoring checks the mark and the checksum before it parses, and a parse error unwinds to the
 * entry point as an exception. Fields registered for direct storage are shared by all writers and
 * change only how bytes are produced, not the bytes' layout.
 */
#include "platform/data/records.h"

#include "platform/base/trace.h"
#include "platform/data/classes.h"

#include <algorithm>
#include <bit>
#include <cstring>
#include <zlib.h>

namespace platform {

// The format is a magic number, the value, and a checksum of both. A value is its kind followed by:
//     flag             a byte
//     number           its eight bytes, little-endian
//     text, bytes      size, bytes
//     element          its markup, as a text
//     list             size, values
//     map              size, pairs of text and value
//     object           tag, then its fields as a map
// Sizes are LEB128 varints.
namespace {
// Numbers and the checksum are copied from memory as they are, so the format's byte order has to
// be the machine's.
static_assert(std::endian::native == std::endian::little);
constexpr std::string_view mark = "REC1";
constexpr int maxRecordDepth = 64; // Also stops cycles of records.
constexpr std::string_view unknownFields = "unknownFields";

uint32_t checksum(const Value::Bytes& bytes, size_t size) {
    return static_cast<uint32_t>(crc32_z(0, bytes.data(), size));
}

// Compared by the address of the class, so an entry for a base class doesn't cover records of a
// derived one.
struct DirectField {
    const Class* record;
    std::string_view name;
    bool operator==(const DirectField&) const = default;
};
std::vector<DirectField> directFields;

class RecordWriter {
public:
    explicit RecordWriter(Value::Bytes& bytes) : bytes_(bytes) {}

    void value(const Value& value) {
        const Value::Kind kind = value.kind();
        // Has to come before the kind is written, as record() may store a none instead.
        if (kind == Value::Kind::Object) return record(*value.object());
        // The enum's numbers are part of the format: reordering Kind would change the meaning of
        // existing saves.
        bytes_.push_back(static_cast<uint8_t>(kind));
        switch (kind) {
        case Value::Kind::Flag: bytes_.push_back(value.flag()); break;
        case Value::Kind::Number: number(value.number()); break;
        case Value::Kind::Text: text(value.text()); break;
        case Value::Kind::Element: text(value.element().markup()); break;
        case Value::Kind::Bytes: block(value.bytes().data(), value.bytes().size()); break;
        case Value::Kind::List:
            size(value.list().size());
            for (const Value& item : value.list()) inner(item);
            break;
        case Value::Kind::Map:
            size(value.map().size());
            for (const auto& [key, item] : value.map()) {
                text(key);
                inner(item);
            }
            break;
        default: break;
        }
    }
    void raw(const void* data, size_t size) {
        const auto* first = static_cast<const uint8_t*>(data);
        bytes_.insert(bytes_.end(), first, first + size);
    }

private:
    // Counts levels below the outermost value, which is at 0. Values down to level 63 are written;
    // one at level 64 becomes none.
    void inner(const Value& item) {
        ++depth_;
        if (depth_ < maxRecordDepth) value(item);
        else refuse("Too deep to be stored");
        --depth_;
    }
    void record(const Object& object) {
        const Class& c = object.exactClass();
        if (!c.data || c.data->tag.empty()) return refuse("No stored form: " + qualifiedName(c));
        bytes_.push_back(static_cast<uint8_t>(Value::Kind::Object));
        text(c.data->tag);
        // A copy, so the keeper can be taken out without changing the class's own list.
        auto fields = fieldsOf(c);
        Value unknown;
        if (const auto keeper = std::ranges::find(fields, unknownFields, &Field::name); keeper != fields.end()) {
            unknown = (*keeper)->value(&object);
            fields.erase(keeper);
        }
        // Kept fields are written beside the class's own, not as a nested map, so a class that
        // later gains such a field reads it as usual. The size has to match what both loops write.
        // With no keeper, the map is empty.
        size(fields.size() + unknown.map().size());
        for (const Field* field : fields) {
            text(field->name);
            if (std::ranges::count(directFields, DirectField{&c, field->name})) names(field->in<NameLists>(&object));
            else inner(field->value(&object));
        }
        for (const auto& [name, kept] : unknown.map()) {
            text(name);
            inner(kept);
        }
    }
    // Writes the same bytes as a map of lists of texts would get from value(), so the reader needs
    // no special case for it.
    void names(const NameLists& lists) {
        bytes_.push_back(static_cast<uint8_t>(Value::Kind::Map));
        size(lists.size());
        for (const auto& [key, names] : lists) {
            text(key);
            bytes_.push_back(static_cast<uint8_t>(Value::Kind::List));
            size(names.size());
            for (const std::string& name : names) {
                bytes_.push_back(static_cast<uint8_t>(Value::Kind::Text));
                text(name);
            }
        }
    }
    // The none stands in for the value, because the enclosing list, map or record has already
    // counted it.
    void refuse(std::string_view why) {
        traceText(why);
        bytes_.push_back(static_cast<uint8_t>(Value::Kind::None));
    }
    void number(double number) { raw(&number, sizeof number); }
    void text(std::string_view text) { block(text.data(), text.size()); }
    void block(const void* data, size_t length) {
        size(length);
        raw(data, length);
    }
    void size(size_t size) {
        // Seven bits a byte, lowest first, with the high bit set on all but the last: 300 becomes
        // 172 (44 + 128), then 2.
        for (; size > 127; size >>= 7) bytes_.push_back(static_cast<uint8_t>(size | 128));
        bytes_.push_back(static_cast<uint8_t>(size));
    }

    Value::Bytes& bytes_;
    int depth_ = 0;
};

struct Damaged {};

class Reader {
public:
    Reader(const uint8_t* first, const uint8_t* last) : at_(first), last_(last) {}

    Value value() {
        if (++depth_ > maxRecordDepth + 1) throw Damaged(); // A value that was refused is stored as none, one level below.
        Value made = plain(static_cast<Value::Kind>(*take(1)));
        --depth_;
        return made;
    }
    bool atEnd() const { return at_ == last_; }

private:
    Value plain(Value::Kind kind) {
        switch (kind) {
        case Value::Kind::None: return {};
        case Value::Kind::Flag: return *take(1) != 0;
        case Value::Kind::Number: return number();
        case Value::Kind::Text: return text();
        case Value::Kind::Element: return Xml::read(text());
        case Value::Kind::Bytes: return bytes();
        case Value::Kind::List: return list();
        case Value::Kind::Map: return map();
        case Value::Kind::Object: return record();
        }
        // Reached when the byte is no known kind.
        throw Damaged();
    }
    Value list() {
        Value::List list;
        // The size isn't used to reserve memory. Each value takes at least one byte, so a count
        // that is too large ends in Damaged once the input runs out.
        for (size_t left = size(); left > 0; --left) list.push_back(value());
        return list;
    }
    Value map() {
        ValueMap map;
        for (size_t left = size(); left > 0; --left) {
            // Read in a statement of its own: in map[text()] = value(), the right side would run
            // first and take the key's bytes for a value. The view points into the input, so it
            // stays valid meanwhile.
            const std::string_view key = text();
            map[key] = value();
        }
        return map;
    }
    Value record() {
        const Class* c = classTagged(text());
        // With an unknown tag nothing is created, but the loop below still has to read all the
        // fields to reach the value that follows.
        const Ref<Object> made = c ? create(*c) : nullptr;
        ValueMap unknown;
        for (size_t left = size(); left > 0; --left) {
            const std::string_view name = text();
            const Value kept = value();
            const Field* field = made ? fieldNamed(*c, name) : nullptr;
            if (field) field->setValue(made, kept);
            else unknown[name] = kept;
        }
        const Field* keeper = made && !unknown.empty() ? fieldNamed(*c, unknownFields) : nullptr;
        if (keeper) keeper->setValue(made, unknown);
        return made;
    }
    Value::Bytes bytes() {
        const std::string_view all = text();
        return {all.begin(), all.end()};
    }
    double number() {
        double number;
        // Copied, because the eight bytes may start at any address, aligned or not.
        std::memcpy(&number, take(sizeof number), sizeof number);
        return number;
    }
    std::string_view text() {
        const size_t length = size();
        return {reinterpret_cast<const char*>(take(length)), length};
    }
    size_t size() {
        size_t size = 0;
        // At most nine bytes, which hold 63 bits; a size that goes on after them is damaged. 172,
        // 2 gives 44 + (2 << 7) = 300.
        for (int shift = 0; shift < 63; shift += 7) {
            const uint8_t byte = *take(1);
            size |= static_cast<size_t>(byte & 127) << shift;
            if (byte < 128) return size;
        }
        throw Damaged();
    }
    // All reading passes through here, so this is the one bounds check. It compares with the bytes
    // left, because at_ + size could overflow. Returns the old position and moves past the bytes.
    const uint8_t* take(size_t size) {
        if (size > static_cast<size_t>(last_ - at_)) throw Damaged();
        return std::exchange(at_, at_ + size);
    }

    const uint8_t *at_, *last_;
    int depth_ = 0;
};
} // namespace

void store(const Value& value, Value::Bytes& into) {
    into.clear();
    RecordWriter writer(into);
    writer.raw(mark.data(), mark.size());
    writer.value(value);
    // Taken before the sum is appended, so it covers the mark and the value but not itself.
    const uint32_t sum = checksum(into, into.size());
    writer.raw(&sum, sizeof sum);
}

// Registering twice has no further effect. The template overload lets the compiler check the
// field's type; here only a name is given, so the field must be a NameLists. The name is kept as a
// view, so its text has to outlive the registration.
void storeDirectly(const Class& record, std::string_view field) {
    const DirectField direct{&record, field};
    if (!std::ranges::count(directFields, direct)) directFields.push_back(direct);
}

Value restored(const Value::Bytes& bytes) {
    uint32_t sum;
    // The length test comes first, so the mark can be compared and the sum located within the
    // buffer.
    if (bytes.size() < mark.size() + sizeof sum || std::memcmp(bytes.data(), mark.data(), mark.size()) != 0) return {};
    const size_t end = bytes.size() - sizeof sum;
    std::memcpy(&sum, bytes.data() + end, sizeof sum);
    if (sum != checksum(bytes, end)) return {};
    try {
        Reader reader(bytes.data() + mark.size(), bytes.data() + end);
        Value value = reader.value();
        // Bytes left over after one whole value also count as damage.
        return reader.atEnd() ? value : Value();
    } catch (const Damaged&) { return {}; }
}

} // namespace platform

/*
 * Turns JSON text into a Value and back. For reading, the library's parser calls a handler as it
 * meets each token; the handler keeps a stack of unfinished lists and maps and files each finished
 * value in the innermost one. For writing, a recursive walk appends to a single string and asks
 * the style's filter about each value first. Both directions share one nesting limit, but reading
 * fails beyond it while writing puts null there.
 */
#include "platform/data/json.h"

#include "platform/data/classes.h"

#include <cmath>
#include <nlohmann/json.hpp>

namespace platform {

namespace {
constexpr size_t maxJsonDepth = 128;

// A SAX handler that builds a Value.
class Builder {
public:
    Value made;
    std::string error;

    bool null() { return add({}); }
    bool boolean(bool flag) { return add(flag); }
    bool number_integer(int64_t number) { return add(number); }
    bool number_unsigned(uint64_t number) { return add(number); }
    bool number_float(double number, const std::string&) { return add(number); }
    bool string(std::string& text) { return add(std::move(text)); }
    bool binary(std::vector<uint8_t>&) { return false; }
    bool start_object(size_t) { return open(ValueMap()); }
    bool start_array(size_t) { return open(Value::List()); }
    bool end_object() { return close(); }
    bool end_array() { return close(); }
    bool key(std::string& text) {
        open_.back().key = std::move(text);
        return true;
    }
    bool parse_error(size_t, const std::string&, const std::exception& problem) {
        const std::string text = problem.what();
        error = text.substr(text.find("] ") + 2); // Drops the library's error id.
        return false;
    }

private:
    // Each level has its own key, so the keys of a nested object don't overwrite the one it will
    // be filed under.
    struct Open {
        Value value;
        std::string key; // The key of the member being parsed.
    };
    bool open(Value value) {
        if (open_.size() == maxJsonDepth) {
            error = "nested too deeply";
            return false;
        }
        open_.push_back({std::move(value), {}});
        return true;
    }
    // A container joins its parent only when complete: in {"a":[1]} the list is popped first, then
    // stored under the outer level's key "a".
    bool close() {
        Value whole = std::move(open_.back().value);
        open_.pop_back();
        return add(std::move(whole));
    }
    // With no container open, the value is the document itself. A repeated key overwrites:
    // {"a":1,"a":2} gives 2 for "a".
    bool add(Value value) {
        if (open_.empty()) made = std::move(value);
        else if (Open& in = open_.back(); in.value.kind() == Value::Kind::List)
            in.value.list().push_back(std::move(value));
        else in.value[in.key] = std::move(value);
        return true;
    }
    std::vector<Open> open_;
};

class JsonWriter {
public:
    explicit JsonWriter(JsonStyle style) : style_(style) {}

    void write(const Value& value) {
        switch (value.kind()) {
        case Value::Kind::None: text += "null"; break;
        case Value::Kind::Flag: text += value.text(); break;
        case Value::Kind::Number: text += std::isfinite(value.number()) ? value.text() : "null"; break;
        case Value::Kind::List: writeList(value.list()); break;
        case Value::Kind::Map: writeMap(value.map()); break;
        case Value::Kind::Object: writeRecord(value.object()); break;
        default: quote(value.text());
        }
    }
    bool keeps(std::string_view key, const Value& value) const { return !style_.keeps || style_.keeps(key, value); }

    std::string text;

private:
    // Invalid UTF-8 becomes the replacement character; with its default settings dump would throw.
    void quote(const std::string& plain) {
        text += nlohmann::json(plain).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
    }
    void writeList(const Value::List& list) {
        enclosed('[', ']', [&] {
            for (const Value& item : list) {
                nextItem();
                // A rejected item still takes its place, so the items after it keep their indexes.
                if (keeps("", item)) write(item);
                else text += "null";
            }
        });
    }
    void writeMap(const ValueMap& map) {
        enclosed('{', '}', [&] {
            for (const auto& [key, value] : map) member(key, value);
        });
    }
    void writeRecord(Object* record) {
        enclosed('{', '}', [&] {
            for (const Field* field : fieldsOf(record->exactClass()))
                member(std::string(field->name), field->value(record));
        });
    }
    void member(const std::string& key, const Value& value) {
        // Has to come before nextItem, or a rejected member would leave a stray comma.
        if (!keeps(key, value)) return;
        nextItem();
        quote(key);
        text += style_.tabs ? ": " : ":";
        write(value);
    }

    template <class F> void enclosed(char opening, char closing, F inside) {
        if (depth_ == maxJsonDepth) { // Objects may form a cycle.
            text += "null";
            return;
        }
        text += opening;
        ++depth_;
        const size_t before = text.size();
        inside();
        --depth_;
        // If nothing was added, no line break follows, so an empty or wholly filtered map stays
        // {}.
        if (text.size() > before) newLine();
        text += closing;
    }
    void nextItem() {
        // Only a first item directly follows an opening bracket. A string that ends in one can't
        // mislead this test, as its closing quote comes last.
        if (text.back() != '[' && text.back() != '{') text += ',';
        newLine();
    }
    void newLine() {
        if (style_.tabs) text.append(1, '\n').append(depth_, '\t');
    }

    JsonStyle style_;
    size_t depth_ = 0;
};
} // namespace

Value readJson(std::string_view text, std::string* error) {
    Builder builder;
    // A handler call that returns false ends the parse, and so does further content after the
    // value.
    const bool whole = nlohmann::json::sax_parse(text, &builder);
    // Also written on success, when it empties the caller's string.
    if (error) *error = builder.error;
    return whole ? std::move(builder.made) : Value();
}

std::string toJson(const Value& value, JsonStyle style) {
    JsonWriter writer(style);
    // The outermost value is filtered too, under an empty key; if rejected, the result is "null".
    writer.write(writer.keeps("", value) ? value : Value());
    return std::move(writer.text);
}

} // namespace platform

/*
 * Holds the list helpers that need no template: truthiness, flattening into form fields, and
 * tracing. Tracing of nested values relies on DataUtils::arrayFromObject to turn lists, maps and
 * objects alike into named members.
 */
#include "engine/util/ArrayUtils.h"

#include "engine/util/DataUtils.h"
#include "platform/base/trace.h"

#include <fmt/format.h>

namespace engine::ArrayUtils {

namespace {
bool isPlain(const Value& value) {
    return value.kind() == Value::Kind::Flag || value.kind() == Value::Kind::Number ||
           value.kind() == Value::Kind::Text;
}
} // namespace

bool isSet(const Value& value) {
    switch (value.kind()) {
    case Value::Kind::None: return false;
    case Value::Kind::Flag:
    case Value::Kind::Number: return value.flag();
    case Value::Kind::Text: return !value.text().empty();
    default: return true;
    }
}

void traceRows(const std::vector<std::string>& rows) {
    std::string text;
    // Every row adds at least its brackets, so the text is empty just before the first row and
    // only that one goes without a separator.
    for (const std::string& row : rows) text += fmt::format("{}[{}]", text.empty() ? "" : ",\n ", row);
    traceText("[" + text + "]");
}

void convertArrayToURLEncoding(const Value::List& list, std::string_view name, ValueMap& target) {
    // An entry already in the target under the same key is overwritten; other entries stay.
    for (size_t i = 0; i < list.size(); ++i) target[fmt::format("{}[{}]", name, i)] = list[i];
}

void convertAssociativeArrayToURLEncoding(const ValueMap& map, std::string_view name, ValueMap& target) {
    for (const auto& [key, value] : map) target[fmt::format("{}[{}]", name, key)] = value;
}

void traceObject(const Value& object, std::string_view prefix) {
    // Shared by all levels of the recursion, so every path past the check below must reach the
    // decrement at the end.
    static int depth = 0;
    constexpr int maxDepth = 16; // Limits the recursion, since objects may form cycles.
    if (depth == maxDepth) return;
    ++depth;
    for (const auto& [name, value] : DataUtils::arrayFromObject(object)) {
        if (isPlain(value)) {
            trace("{} : {} : {}", prefix, name, value.text());
            continue;
        }
        // None values are not plain and come here too. At the depth limit, the two enclosing lines
        // still appear, with nothing between them.
        trace("{} : {} contains : ", prefix, name);
        traceObject(value, prefix);
        trace("{} : {} end", prefix, name);
    }
    --depth;
}

} // namespace engine::ArrayUtils

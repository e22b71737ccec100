/*
 * Walks each data file's tree alongside the rules of the formats that match its path, and reports
 * unknown names, bad values and missing parts. Formats register themselves on construction;
 * examineData() then runs the rules of each matching one, followed by its whole check.
 */
#include "rules.h"

#include <algorithm>
#include <fmt/core.h>
#include <fnmatch.h>

namespace check {

namespace {

// Text of nothing but blanks becomes "": the first erase takes it all, and npos + 1 is 0 in the
// second.
std::string trimmed(std::string text) {
    constexpr auto blanks = " \t\r\n";
    text.erase(0, std::min(text.find_first_not_of(blanks), text.size()));
    text.erase(text.find_last_not_of(blanks) + 1);
    return text;
}

bool absent(const std::string& value) { return value.empty() || value == "undefined" || value == "NaN"; }

// The first match wins, so a named rule must stand before "*" to have any effect. "*" does not
// cover attributes, which start with '@'.
const Rule* ruleFor(const std::vector<Rule>& rules, const std::string& name) {
    const auto found = std::ranges::find_if(
        rules, [&](const Rule& rule) { return rule.name == name || (rule.name == "*" && name[0] != '@'); });
    return found == rules.end() ? nullptr : &*found;
}

void examineInside(const Place& place, const std::vector<Rule>& rules) {
    // With "**" among the rules, unknown names pass silently, and nothing below them is examined.
    // The named rules still apply.
    const bool open = std::ranges::count(rules, "**", &Rule::name) > 0;
    const auto value = [&](const Rule* rule, const std::string& name, std::string text, pugi::xml_node element) {
        if (!rule && open) return;
        if (!rule) return Place{place.content, place.file, element}.fault(fmt::format("\"{}\" is unknown here", name));
        text = trimmed(std::move(text));
        if (rule->check && !absent(text)) rule->check({place.content, place.file, element}, text);
    };
    for (const pugi::xml_attribute& attribute : place.element.attributes()) {
        const std::string name = std::string("@") + attribute.name();
        value(ruleFor(rules, name), name, attribute.value(), place.element);
    }
    for (const pugi::xml_node& child : place.element.children()) {
        if (child.type() != pugi::node_element) continue;
        const Rule* rule = ruleFor(rules, child.name());
        value(rule, child.name(), child.text().get(), child);
        if (rule) examineInside({place.content, place.file, child}, rule->inside);
    }
    for (const Rule& rule : rules) {
        const std::string name(rule.name);
        const bool there =
            name[0] == '@' ? bool(place.element.attribute(name.c_str() + 1)) : bool(place.element.child(name.c_str()));
        if (rule.needed && !there) place.fault(fmt::format("\"{}\" is missing", name));
    }
}

// A static inside a function is made on first use, so formats in other source files can register
// whatever order the globals are constructed in. The list holds bare pointers, so a Format must
// outlive it.
std::vector<const Format*>& registeredFormats() {
    static std::vector<const Format*> formats;
    return formats;
}

bool matches(const Format& format, const std::string& path) {
    const bool crossesFolders = std::string_view(format.files).find("**") != std::string_view::npos;
    return fnmatch(format.files, path.c_str(), crossesFolders ? 0 : FNM_PATHNAME) == 0;
}

} // namespace

Format::Format(const char* files, std::vector<Rule> root, WholeCheck whole)
    : files(files), root(std::move(root)), whole(whole) {
    registeredFormats().push_back(this);
}

void examineData(Content& content) {
    for (const std::string& path : content.files()) {
        const DataFile* file = content.data(path);
        if (!file) continue;
        bool known = false;
        for (const Format* format : registeredFormats()) {
            if (!matches(*format, path)) continue;
            known = true;
            const Place root{content, *file, file->root()};
            examineInside(root, format->root);
            if (format->whole) format->whole(root);
        }
        if (!known) content.fault(path, 0, "no format matches this file: add one in tools/check-content/subjects");
    }
}

} // namespace check

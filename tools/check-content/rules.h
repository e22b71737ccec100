#pragma once
// What may stand in a data file, as a table:
//
//     {"data/scenes/*/*/doors.xml", {{"*", nothing, {
//         must("@id", hitClip), {"@event"}, must("scene", scene), {"x", number}, {"openOnHit", flag}}}}}
//
// Every element and attribute that the table does not know is a fault: nobody would read it.

#include "contentFiles.h"

#include <string_view>
#include <vector>

namespace check {

// An element of a data file; for an attribute, the one that has it.
struct Place {
    Content& content;
    const DataFile& file;
    pugi::xml_node element;

    void fault(const std::string& what) const { content.fault(file.path, file.lineOf(element), what); }
};

// Validates a value. Blank values count as absent and are skipped.
using Check = void (*)(const Place&, const std::string& value);

struct Rule {
    std::string_view name; // "@id": an attribute; "*": any element; "**": all that is below
    Check check = nullptr;
    std::vector<Rule> inside = {};
    bool needed = false;
};
constexpr Check nothing = nullptr;

inline Rule must(std::string_view name, Check check = nothing, std::vector<Rule> inside = {}) {
    return {name, check, std::move(inside), true};
}

struct Format {
    const char* files; // A glob pattern.
    std::vector<Rule> root;
    void (*whole)(const Place& root) = nullptr; // Checks that concern the whole file.
};

void examine(const Format&, Content&, const DataFile&);

} // namespace check

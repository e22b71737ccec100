#pragma once
// Describes what a data file may contain. Defining a Format, in any file in subjects/, registers it:
//
//     const Format doors{"data/scenes/*/*/doors.xml", {{"*", nothing, {
//         must("@id", hitClip), {"@event"}, must("scene", scene), {"x", number}, {"openOnHit", flag}}}}};
//
// An element or attribute that the rules don't name is a fault, and so is an XML file that no format matches.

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
    std::string_view name; // "@id": an attribute; "*": any element; "**": whatever no other rule names
    Check check = nullptr;
    std::vector<Rule> inside = {};
    bool needed = false;
};
constexpr Check nothing = nullptr;

inline Rule must(std::string_view name, Check check = nothing, std::vector<Rule> inside = {}) {
    return {name, check, std::move(inside), true};
}

struct Format {
    using WholeCheck = void (*)(const Place& root);

    // `files` is a glob pattern; with "**" in it, stars match across folders. `whole` checks what no single value
    // shows.
    Format(const char* files, std::vector<Rule> root, WholeCheck whole = nullptr);
    Format(const Format&) = delete;

    const char* files;
    std::vector<Rule> root;
    WholeCheck whole;
};

// Checks each XML file against all the formats that match its path.
void examineData(Content& content);

} // namespace check

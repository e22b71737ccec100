// An island's items, first scene and event groups.

#include "check-content/checks.h"

#include <functional>

namespace check {
namespace {

// Profiles store the numbers.
void itemNumber(const Place& place, const std::string& value) {
    number(place, value);
    // Looking only backwards reports a pair once, at the later item, and never compares an item
    // with itself.
    for (pugi::xml_node other = place.element.previous_sibling(); other; other = other.previous_sibling())
        if (other.text().get() == value)
            place.fault(fmt::format("\"{}\" has the number {} already", other.attribute("id").value(), value));
}

// Without these two lists those of the island before would stay.
const Format islands{"data/scenes/*/island.xml",
                     {must("name"),
                      {"eventsClass", scene},
                      must("permanentEvents", nothing, {{"event"}}),
                      must("itemIdMap", nothing, {{"item", itemNumber, {must("@id")}}}),
                      must("firstScene", nothing, door({})),
                      {"activities", nothing, {{"**"}}}}};

// Items have events of their own: they must be items of the island.
void event(const Place& place, const std::string& name) {
    // What follows the prefix is the item: "hasItem_lamp" asks for "lamp" on the file's island.
    // Names with other beginnings pass.
    for (const std::string_view begin : {"gotItem_", "hasItem_", "getItem_"})
        if (name.starts_with(begin)) islandItem(place, place.file.island(), name.substr(begin.size()));
}

// Walks a condition and all that is nested in it: "and" and "or" only group, and an event needs a
// type. The children of an unknown element are still visited, so that their faults show in the
// same run. The second parameter is not used.
void conditions(const Place& place, const std::string&) {
    const std::string kind = place.element.name();
    if (kind == "event") {
        const std::string name = place.element.attribute("type").value();
        if (name.empty()) place.fault("\"@type\" is missing");
        event(place, name);
    } else if (kind != "and" && kind != "or") place.fault(fmt::format("\"{}\" is no condition", kind));
    for (const pugi::xml_node& child : place.element) conditions({place.content, place.file, child}, "");
}

void examineGroups(const Place& groups) {
    // Maps the event that a group sends to the events it waits for. Groups with the same event add
    // to one set.
    std::map<std::string, std::set<std::string>> needs; // of each group's event
    for (const pugi::xml_node& group : groups.element) {
        const Place place{groups.content, groups.file, group};
        if (std::distance(group.begin(), group.end()) != 1) place.fault("a group has one condition");
        for (const pugi::xml_node& child : group) conditions({groups.content, groups.file, child}, "");
        // Events are collected at any depth, and "and" and "or" are treated alike: an event that
        // is just one of several choices counts as needed.
        for (const pugi::xpath_node& leaf : group.select_nodes(".//event/@type"))
            needs[group.attribute("event").value()].insert(leaf.attribute().value());
    }
    // The lambda calls itself, which it can do through the std::function that holds it. `seen`
    // ends the walk in a circle that does not contain `to`: if a waits for b, and b and c wait for
    // each other, the search for a would otherwise never stop.
    const std::function<bool(const std::string&, const std::string&, std::set<std::string>&)> leadsTo =
        [&](const std::string& from, const std::string& to, std::set<std::string>& seen) {
            // If a waits for b and b for a, the search from a goes on to b, as b has needs of its
            // own, and there meets a. Events that no group sends end their branch.
            return std::ranges::any_of(needs[from], [&](const std::string& next) {
                return next == to || (needs.contains(next) && seen.insert(next).second && leadsTo(next, to, seen));
            });
        };
    // A second loop, since a circle may lead through groups further down, whose needs must be
    // known by now. Each group starts with an empty `seen`, so every group of a circle gets its
    // fault.
    for (const pugi::xml_node& group : groups.element) {
        const std::string name = group.attribute("event").value();
        if (std::set<std::string> seen; leadsTo(name, name, seen))
            Place{groups.content, groups.file, group}.fault(fmt::format("\"{}\" waits for itself", name));
    }
}

// The rule lets anything stand below a group; conditions and examineGroups judge it instead.
const Format eventGroups{
    "data/scenes/*/eventGroups.xml",
    {{"*", nothing, {must("@event", event), {"@triggerAndSave", flag}, {"@onlyTrigger", flag}, {"**"}}}},
    examineGroups};

} // namespace
} // namespace check

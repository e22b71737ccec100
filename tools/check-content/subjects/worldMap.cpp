// The world map's list of islands, their entries and their pages.

#include "check-content/checks.h"

namespace check {
namespace {

void mappedIsland(const Place& place, const std::string& id) {
    // Data and artwork use the same folder below their two roots, so it is built once. An island
    // on the map needs its entry and both pictures.
    const std::string folder = fmt::format("scenes/map/map/islands/{}/", id);
    file(place, "data/" + folder + "island.xml");
    for (const char* art : {"island.swf", "icon.swf"}) file(place, "assets/" + folder + art);
}

// A page that offers its island needs one to enter.
void examinePage(const Place& page) {
    // A missing button or status reads as empty text, which differs from "coming_soon". Such a
    // page therefore counts as offering its island, and the island's own file has to exist.
    if (std::string_view(page.element.child("button").child_value("status")) != "coming_soon")
        file(page, fmt::format("data/scenes/{}/island.xml", page.element.child_value("island")));
}

// The only status that may be written is the one that holds an island back; an open island simply
// leaves it out.
void buttonStatus(const Place& place, const std::string& status) { among(place, status, {"coming_soon"}); }

// The elements may have any name, because the island is identified by their text.
const Format worldMaps{"data/scenes/map/map/map.xml", {must("islands", nothing, {{"*", mappedIsland, anything()}})}};

// The entry's place on the map is complete only with page, x and y, whereas an episode may omit
// its coordinates.
const Format mapEntries{"data/scenes/map/map/islands/*/island.xml",
                        {must("name"),
                         must("island"),
                         must("islandFolder"),
                         must("map", nothing, {must("page", number), must("x", number), must("y", number)}),
                         must("episode", nothing, {{"episodic", flag}, {"episodes"}, {"x", number}, {"y", number}}),
                         must("page", nothing, {must("@class"), {"properties", nothing, anything()}}),
                         {"component", nothing, anything()}}};

const Format islandPages{
    "data/scenes/map/map/islands/*/*/page.xml",
    {must("island"),
     {"button", nothing, {{"folder"}, {"status", buttonStatus}, {"properties", nothing, anything()}}},
     {"background", nothing, {{"folder"}, must("name")}},
     {"displayObjects", nothing, anything()},
     {"assets", nothing, anything()},
     {"slides", nothing, anything()}},
    examinePage};

} // namespace
} // namespace check

// The files that the game reads at start-up.

#include "check-content/checks.h"

namespace check {
namespace {

// Paths in the tool tip file are relative to the assets folder.
void toolTipArt(const Place& place, const std::string& path) { file(place, "assets/" + path); }

const Format toolTips{"data/ui/toolTip.xml",
                      {{"*",
                        nothing,
                        {must("type"),
                         must("asset", toolTipArt),
                         {"hotSpot", nothing, xy()},
                         {"transparentOnUp", flag},
                         {"nativeCursor", flag},
                         {"dynamic", flag}}}}};

// An island listed in a game needs three files, of which only the English language file is
// demanded. Islands in development are held to the same rule.
void island(const Place& place, const std::string& name) {
    for (const char* own : {"island.xml", "eventGroups.xml"}) file(place, fmt::format("data/scenes/{}/{}", name, own));
    file(place, fmt::format("data/languages/en/islands/{}/language.xml", name));
}

void sceneRole(const Place& place, const std::string& role) { among(place, role, {"home", "map", "store"}); }

// A game has to list its islands and name a default scene. The first and overriding scenes may be
// left out, but if given they are checked as scenes too.
const Format games{"data/game/*/game.xml",
                   {must("islands", each<island>),
                    {"developmentIslands", each<island>},
                    {"firstScene", scene},
                    must("defaultScene", scene),
                    {"overrideScene", scene},
                    {"sceneClass", scene, {must("@id", sceneRole)}}}};

void fileState(const Place& place, const std::string& state) {
    among(place, state, {"uncompressed", "localCompressed", "remoteCompressed"});
}

// A package whose check sum nobody lists is never loaded.
void package(const Place& place, const std::string& id) {
    // Only a package marked as compressed locally needs its zip file here. The check sum below is
    // demanded whatever the state.
    if (place.element.attribute("packagedFileState").value() == std::string("localCompressed"))
        file(place, id + ".zip");
    const DataFile* sums = place.content.data("data/dlc/zipCheckSums.xml");
    // The list is searched by the text of each item's "file" child. A missing list counts as one
    // without the package, so each package is then reported.
    const auto isIt = [&](const pugi::xml_node& item) { return item.child_value("file") == id; };
    if (!sums || !sums->root().find_child(isIt)) place.fault(fmt::format("zipCheckSums.xml has no \"{}\"", id));
}

// The state and the files are attributes of the same element, which is why the package check can
// read the state from its own place.
const Format packages{
    "data/dlc/islands.xml",
    {{"*",
      nothing,
      {{"@name"}, {"*", nothing, {must("@island"), {"@packagedFileState", fileState}, {"@files", each<package>}}}}}}};

const Format servers{"data/game/*/comm.xml", anything()};
const Format siteHosts{"data/game/comm.xml", anything()};
const Format checkSums{"data/dlc/zipCheckSums.xml", {{"item", nothing, {must("file"), must("checkSum")}}}};

} // namespace
} // namespace check

/*
 * Declares for several kinds of XML files where they lie, which elements and attributes they hold
 * and how the values are checked. A check receives the value and a Place, which joins the content,
 * the file and the element; for an attribute, that is the element that bears it. So a check can
 * also look at neighbours, at the parent or into other files, and it reports through the place.
 * Some formats end with a function that examines the whole file, for rules that no single value
 * shows.
 */
#include "formats.h"

#include "artLookups.h"
#include "engine/util/DataUtils.h"
#include "platform/data/classes.h"

#include <algorithm>
#include <fmt/format.h>
#include <functional>

namespace check {

using platform::Placement;
using platform::TimelineDefinition;

namespace {

// --- values

void number(const Place& place, const std::string& value) {
    if (std::isnan(platform::toNumber(value))) place.fault(fmt::format("\"{}\" is no number", value));
}

void flag(const Place& place, const std::string& value) {
    // Only these exact spellings pass: "True" and "1" are faults.
    if (value != "true" && value != "false") place.fault(fmt::format("\"{}\" is neither true nor false", value));
}

void among(const Place& place, const std::string& value, std::initializer_list<std::string_view> words) {
    if (!std::ranges::count(words, value))
        place.fault(fmt::format("\"{}\" is none of {}", value, fmt::join(words, ", ")));
}

void direction(const Place& place, const std::string& value) { among(place, value, {"left", "right"}); }

void colour(const Place& place, const std::string& value) {
    // Here begin is the length of the prefix, and 0 means that there is none. Six digits must
    // follow: "#ffcc00" has 7 - 1 = 6 and "0xffcc00" has 8 - 2 = 6, but "#fc0" has 3. The search
    // for other characters starts after the prefix, as it would stop at "#" or "x".
    const size_t begin = value.starts_with("#") ? 1 : value.starts_with("0x") ? 2 : 0;
    if (!begin || value.size() - begin != 6 || value.find_first_not_of("0123456789abcdefABCDEF", begin) != value.npos)
        place.fault(fmt::format("\"{}\" is no colour: write #ffcc00", value));
}

// --- what lies elsewhere

void file(const Place& place, const std::string& path) {
    if (!place.content.has(path)) place.fault(fmt::format("there is no file \"{}\"", path));
}

// Turns the check of one value into that of a list. As the check is a template argument,
// each<ownFile> is a plain function of the same signature and fits into a rule.
template <void check(const Place&, const std::string&)> void each(const Place& place, const std::string& list) {
    for (const std::string& one : engine::DataUtils::getArray(list)) check(place, one);
}

std::string typeFolder(const std::string& name) { return name.find(".xml") != name.npos ? "data/" : "assets/"; }
void sharedFile(const Place& place, const std::string& path) { file(place, typeFolder(path) + path); }
// In "scenes/family/street/", doors.xml becomes "data/scenes/family/street/doors.xml"; a name
// without ".xml" goes below "assets/" instead.
void ownFile(const Place& place, const std::string& name) { sharedFile(place, place.file.folder() + name); }

void scene(const Place& place, const std::string& name) {
    if (name == "previousScene" || platform::classNamed(name)) return;
    if (name.starts_with("game.scenes.")) place.content.awaits(name);
    else place.fault(fmt::format("\"{}\" is no scene", name));
}

void toolTip(const Place& place, const std::string& type) {
    const DataFile* table = place.content.data("data/ui/toolTip.xml");
    // Without the table nothing is said, or every type in use would be a fault.
    if (type == "none" || !table) return;
    for (const pugi::xml_node& record : table->root())
        if (record.child_value("type") == type) return;
    place.fault(fmt::format("toolTip.xml knows no type \"{}\"", type));
}

// Labels, players, doors and tool tips share this, so a change reaches them all. Unlike the sides
// of box, either coordinate may stand alone.
const std::vector<Rule> xy{{"x", number}, {"y", number}};
const std::vector<Rule> label{{"id"},        {"type", toolTip}, {"text"},
                              {"x", number}, {"y", number},     {"offset", nothing, xy}};

// --- scenes

std::string artOf(const DataFile& file, pugi::xml_node layer) {
    // The path counts from "assets/" if the asset says absoluteFilePaths, and otherwise from the
    // folder of the file.
    const pugi::xml_node asset = layer.child("asset");
    const bool shared = asset.attribute("absoluteFilePaths").value() == std::string("true");
    return "assets/" + (shared ? "" : file.folder()) + asset.text().get();
}

// The clip in which the doors of a scene lie, and all that can be hit.
const TimelineDefinition* hitLayer(const Place& place) {
    // Reads the scene.xml beside the place's file, since the doors ask from doors.xml. The first
    // layer marked as hit decides. Null means that there is no scene file, no such layer or no
    // readable clip.
    const DataFile* scene = place.content.data("data/" + place.file.folder() + "scene.xml");
    if (scene)
        for (const pugi::xml_node& layer : scene->root().child("layers"))
            if (layer.attribute("hit").value() == std::string("true")) return place.content.clip(artOf(*scene, layer));
    return nullptr;
}

void hitClip(const Place& place, const std::string& name) {
    const TimelineDefinition* layer = hitLayer(place);
    // Without a layer there is nothing to compare with, so no fault arises here; missing art is
    // reported by layerArt.
    if (layer && !childNamed(*layer, name)) place.fault(fmt::format("the hit layer has no \"{}\"", name));
}

void layerArt(const Place& place, const std::string&) { file(place, artOf(place.file, place.element.parent())); }

void layerChild(const Place& place, const std::string& name) {
    // The element is elementsToBitmap, and its parent is the layer that has the asset.
    const std::string art = artOf(place.file, place.element.parent());
    const TimelineDefinition* clip = place.content.clip(art);
    if (clip && !childNamed(*clip, name)) place.fault(fmt::format("{} has no \"{}\"", art, name));
}

// Every scene reads the shared lines. What lies in its own folder and is not listed is never read.
void examineScene(const Place& scene) {
    file(scene, "data/scenes/shared/dialog.xml");
    const auto listed = engine::DataUtils::getArray(scene.element.child("data").text().get());
    const std::string folder = "data/" + scene.file.folder();
    // A file outside the folder is given the name scene.xml, which the next test lets pass, so one
    // condition covers both. Files in deeper folders have a slash in their names and pass too. The
    // folder ends with a slash, so "street/" does not take in "street2/".
    for (const std::string& path : scene.content.files()) {
        const std::string name = path.starts_with(folder) ? path.substr(folder.size()) : "scene.xml";
        if (name != "scene.xml" && name.find('/') == name.npos && !std::ranges::count(listed, name))
            scene.fault(fmt::format("\"{}\" is not listed in \"data\"", name));
    }
}

void condition(const Place& place, const std::string& type) {
    among(place, type, {"hide", "merge", "alwaysMerge", "platform"});
}

const std::vector<Rule> box{must("left", number), must("top", number), must("right", number), must("bottom", number)};

// Layers may have any name. But artOf and hitLayer read "asset", "absoluteFilePaths" and "hit" on
// their own, so a rule renamed here must be renamed there too.
const Format scenes{
    "data/scenes/*/*/scene.xml",
    {{"cameraLimits", nothing, box},
     {"bounds", nothing, box},
     {"assets", each<ownFile>},
     {"data", each<ownFile>},
     {"absoluteFilePaths", each<sharedFile>, {{"@prependTypePath", flag}}},
     {"saveLocation", flag},
     {"sceneType"},
     {"noCharacters", flag},
     {"act", number},
     {"suppressFollower", flag},
     {"player", nothing, {{"defaultPosition", nothing, xy}, {"defaultDirection", direction}, {"scale", number}}},
     {"layers",
      nothing,
      {{"*",
        nothing,
        {{"@id"},
         {"@event"},
         {"@hit", flag},
         {"@autoScale", flag},
         {"@matchViewportSize", flag},
         {"@bitmap", flag},
         must("asset", layerArt, {{"@absoluteFilePaths", flag}}),
         {"rate", number},
         {"offsetX", number},
         {"offsetY", number},
         {"width", number},
         {"height", number},
         {"wrapX", number},
         {"wrapY", number},
         {"tileSize", number},
         {"zIndex", number},
         {"elementsToBitmap", each<layerChild>},
         {"condition", nothing, {{"@type", condition}}}}}}}},
    examineScene};

std::vector<Rule> door(std::vector<Rule> more) {
    // These rules are common to the doors of a scene, the doors connected with them and an
    // island's first scene; each use adds its own through more.
    std::vector<Rule> rules{{"@event"},
                            {"@triggeredByEvent"},
                            must("scene", scene),
                            {"x", number},
                            {"y", number},
                            {"direction", direction},
                            {"openOnHit", flag},
                            {"minDistance", nothing, xy},
                            {"label", nothing, label}};
    rules.insert(rules.end(), more.begin(), more.end());
    return rules;
}

// Only the outer door's id must be a clip in the hit layer; that of a connecting door is not
// looked up. Connecting doors have none of their own, so the nesting ends after one level.
const Format doors{
    "data/scenes/*/*/doors.xml",
    {{"*", nothing,
      door({must("@id", hitClip), {"connectingSceneDoors", nothing, {{"door", nothing, door({must("@id")})}}}})}}};

// --- sounds

void soundType(const Place& place, const std::string& type) { among(place, type, {"music", "ambient", "effects"}); }

void sound(const Place& place, const std::string& name) {
    // The group above gives the folder: type "effects" and the name "door.mp3" ask for
    // "sound/effects/door.mp3". Without a type, or with absoluteUrl, the name counts from "sound/"
    // itself.
    const std::string type = place.element.parent().attribute("type").value();
    const bool whole = type.empty() || place.element.attribute("absoluteUrl").value() == std::string("true");
    if (name != "none") file(place, "sound/" + (whole ? "" : type + "/") + name);
}

// Groups hold sounds, and one sound may list several files in its text, each checked with the same
// element.
const Format sounds{"data/scenes/*/*/sounds.xml",
                    {{"*",
                      nothing,
                      {{"@type", soundType},
                       {"@action"},
                       {"*",
                        each<sound>,
                        {{"@id"},
                         {"@event"},
                         {"@triggeredByEvent"},
                         {"@loop", flag},
                         {"@fade", flag},
                         {"@exclusiveType", flag},
                         {"@exclusive", flag},
                         {"@allowOverlap", flag},
                         {"@baseVolume", number},
                         {"@modifiers"},
                         {"@absoluteUrl", flag}}}}}}};

// --- islands

// Without these two lists those of the island before would stay.
const Format islands{"data/scenes/*/island.xml",
                     {must("name"),
                      {"eventsClass", scene},
                      must("permanentEvents", nothing, {{"event"}}),
                      must("itemIdMap", nothing, {{"item", number, {must("@id")}}}),
                      must("firstScene", nothing, door({})),
                      {"activities", nothing, {{"**"}}}}};

// Items have events of their own: they must be items of the island.
void event(const Place& place, const std::string& name) {
    // "gotItem_map" asks for an item "map" in the island's itemIdMap. Names with none of these
    // beginnings pass. If island.xml is missing, the empty node has no items, so each such event
    // is a fault.
    for (const std::string_view begin : {"gotItem_", "hasItem_", "getItem_"}) {
        if (!name.starts_with(begin)) continue;
        const DataFile* island = place.content.data("data/scenes/" + place.file.island() + "/island.xml");
        const pugi::xml_node items = island ? island->root().child("itemIdMap") : pugi::xml_node();
        if (!items.find_child_by_attribute("item", "id", name.c_str() + begin.size()))
            place.fault(fmt::format("the island has no item \"{}\"", name.substr(begin.size())));
    }
}

// Calls itself for each child, down to the events at the ends. The value goes unused, as all is
// read from the element. Text other than blanks makes a node without a name and so is refused as
// well.
void conditions(const Place& place, const std::string&) {
    const std::string kind = place.element.name();
    if (kind == "event") {
        const std::string name = place.element.attribute("type").value();
        if (name.empty()) place.fault("\"@type\" is missing");
        event(place, name);
    } else if (kind != "and" && kind != "or") place.fault(fmt::format("\"{}\" is no condition", kind));
    for (const pugi::xml_node& child : place.element) conditions({place.content, place.file, child}, "");
}

// First gathers what each group waits for, then looks for circles. The two loops must stay apart,
// as a group may wait for one that comes later in the file.
void examineGroups(const Place& groups) {
    std::map<std::string, std::set<std::string>> needs; // of each group's event
    for (const pugi::xml_node& group : groups.element) {
        const Place place{groups.content, groups.file, group};
        if (std::distance(group.begin(), group.end()) != 1) place.fault("a group has one condition");
        for (const pugi::xml_node& child : group) conditions({groups.content, groups.file, child}, "");
        // Takes events at every depth, so a circle through just one branch of an "or" counts too.
        // Groups with the same event pool their needs.
        for (const pugi::xpath_node& leaf : group.select_nodes(".//event/@type"))
            needs[group.attribute("event").value()].insert(leaf.attribute().value());
    }
    // Searches depth first; an event that is no group's own ends its path. If a needs b and b
    // needs a, the search from a meets b, then a, and returns true. If c needs a, the search from
    // c goes a, b, a and stops there, as a was seen: without that set it would never end. So a and
    // b are faults, but c is not.
    const std::function<bool(const std::string&, const std::string&, std::set<std::string>&)> leadsTo =
        [&](const std::string& from, const std::string& to, std::set<std::string>& seen) {
            return std::ranges::any_of(needs[from], [&](const std::string& next) {
                return next == to || (needs.contains(next) && seen.insert(next).second && leadsTo(next, to, seen));
            });
        };
    for (const pugi::xml_node& group : groups.element) {
        const std::string name = group.attribute("event").value();
        // Each group starts with an empty set; entries left from an earlier search could hide its
        // circle.
        if (std::set<std::string> seen; leadsTo(name, name, seen))
            Place{groups.content, groups.file, group}.fault(fmt::format("\"{}\" waits for itself", name));
    }
}

// What lies inside a group is left to examineGroups, which knows how conditions nest.
const Format eventGroups{
    "data/scenes/*/eventGroups.xml",
    {{"*", nothing, {must("@event", event), {"@triggerAndSave", flag}, {"@onlyTrigger", flag}, {"**"}}}},
    examineGroups};

// --- texts

// Each text is there in every language.
void sameInAllLanguages(const Place& root) {
    const std::string& path = root.file.path;
    // "data/languages/en/shared/language.xml" leaves "/shared/language.xml", to which each
    // language is put in front. The file meets itself too, which yields no fault.
    const std::string folder = "data/languages/", rest = path.substr(path.find('/', folder.size()));
    for (const char* language : {"en", "br"}) {
        const std::string name = folder + language + rest;
        const DataFile* other = root.content.data(name);
        if (!other) {
            root.fault(fmt::format("there is no file \"{}\"", name));
            continue;
        }
        // Compares names, not texts; of several children with one name, the first is taken as the
        // match. A missing element is reported once, without its children. What this file lacks
        // shows when the other language's file is examined in turn.
        const std::function<void(pugi::xml_node, pugi::xml_node)> compare = [&](pugi::xml_node own,
                                                                                pugi::xml_node its) {
            for (const pugi::xml_node& child : own.children()) {
                if (child.type() != pugi::node_element) continue;
                if (const pugi::xml_node match = its.child(child.name())) compare(child, match);
                else
                    Place{root.content, root.file, child}.fault(
                        fmt::format("{} has no \"{}\"", name, child.path('.').substr(1)));
            }
        };
        compare(root.element, other->root());
    }
}

const Format languages{"data/languages/*/*/language.xml", {{"**"}}, sameInAllLanguages};
const Format islandLanguages{"data/languages/*/islands/*/language.xml", {{"**"}}, sameInAllLanguages};

void alignment(const Place& place, const std::string& value) {
    among(place, value, {"left", "center", "right", "justify"});
}

// Besides its colour, a shadow holds numbers; the parts of an effect are left open.
const Format styles{"style/styles.xml",
                    {{"*",
                      nothing,
                      {must("@id"),
                       {"*",
                        nothing,
                        {must("@id"),
                         {"fontfamily"},
                         {"size", number},
                         {"color", colour},
                         {"bold", flag},
                         {"italic", flag},
                         {"underline", flag},
                         {"verticalalign", flag},
                         {"align", alignment},
                         {"leading", number},
                         {"marginleft", number},
                         {"marginright", number},
                         {"indent", number},
                         {"letterspacing", number},
                         {"shadow", nothing, {{"color", colour}, {"*", number}}},
                         {"effect", nothing, {{"**"}}}}}}}}};

// --- the game

void toolTipArt(const Place& place, const std::string& path) { file(place, "assets/" + path); }

// The types given here are those that toolTip() accepts. Art counts from "assets/", not from this
// file's folder.
const Format toolTips{"data/ui/toolTip.xml",
                      {{"*",
                        nothing,
                        {must("type"),
                         must("asset", toolTipArt),
                         {"hotSpot", nothing, xy},
                         {"transparentOnUp", flag},
                         {"nativeCursor", flag},
                         {"dynamic", flag}}}}};

void island(const Place& place, const std::string& name) {
    // Of the texts only the English ones are asked for, as sameInAllLanguages demands the other
    // language from there.
    for (const char* own : {"island.xml", "eventGroups.xml"}) file(place, fmt::format("data/scenes/{}/{}", name, own));
    file(place, fmt::format("data/languages/en/islands/{}/language.xml", name));
}

void sceneRole(const Place& place, const std::string& role) { among(place, role, {"home", "map", "store"}); }

const Format games{"data/game/*/game.xml",
                   {must("islands", each<island>),
                    {"firstScene", scene},
                    must("defaultScene", scene),
                    {"overrideScene", scene},
                    {"autoLoadFirstScene", flag},
                    {"sceneClass", scene, {must("@id", sceneRole)}}}};

void fileState(const Place& place, const std::string& state) {
    among(place, state, {"uncompressed", "localCompressed", "remoteCompressed"});
}

// A package whose check sum nobody lists is never loaded.
void package(const Place& place, const std::string& id) {
    // Only a package marked localCompressed must lie in the content as a zip, at its top.
    if (place.element.attribute("packagedFileState").value() == std::string("localCompressed"))
        file(place, id + ".zip");
    const DataFile* sums = place.content.data("data/dlc/zipCheckSums.xml");
    const auto isIt = [&](const pugi::xml_node& item) { return item.child_value("file") == id; };
    // A missing list counts as one without entries, so each package is then a fault.
    if (!sums || !sums->root().find_child(isIt)) place.fault(fmt::format("zipCheckSums.xml has no \"{}\"", id));
}

// The state and the files are attributes of one element, which is how package() can read the one
// while it checks the other.
const Format packages{
    "data/dlc/islands.xml",
    {{"*",
      nothing,
      {{"@name"}, {"*", nothing, {must("@island"), {"@packagedFileState", fileState}, {"@files", each<package>}}}}}}};

} // namespace

// The formats above are hidden in the unnamed namespace, so a new one must be added here to be
// seen outside.
const std::vector<Format> formats{scenes,          doors,  sounds,   islands, eventGroups, languages,
                                  islandLanguages, styles, toolTips, games,   packages};

} // namespace check

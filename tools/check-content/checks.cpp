#include "check-content/checks.h"

#include "check-content/artLookups.h"
#include "engine/util/DataUtils.h"
#include "platform/data/classes.h"

namespace check {

using platform::TimelineDefinition;

// --- values

void number(const Place& place, const std::string& value) {
    if (std::isnan(platform::toNumber(value))) place.fault(fmt::format("\"{}\" is no number", value));
}

void flag(const Place& place, const std::string& value) {
    if (value != "true" && value != "false") place.fault(fmt::format("\"{}\" is neither true nor false", value));
}

void among(const Place& place, const std::string& value, std::initializer_list<std::string_view> words) {
    if (!std::ranges::count(words, value))
        place.fault(fmt::format("\"{}\" is none of {}", value, fmt::join(words, ", ")));
}

void direction(const Place& place, const std::string& value) { among(place, value, {"left", "right"}); }

void colour(const Place& place, const std::string& value) {
    const size_t begin = value.starts_with("#") ? 1 : value.starts_with("0x") ? 2 : 0;
    if (!begin || value.size() - begin != 6 || value.find_first_not_of("0123456789abcdefABCDEF", begin) != value.npos)
        place.fault(fmt::format("\"{}\" is no colour: write #ffcc00", value));
}

// --- references

void file(const Place& place, const std::string& path) {
    if (!place.content.has(path)) place.fault(fmt::format("there is no file \"{}\"", path));
}

void eachOf(const Place& place, const std::string& list, Check check) {
    for (const std::string& one : engine::DataUtils::getArray(list)) check(place, one);
}

static std::string typeFolder(const std::string& name) { return name.find(".xml") != name.npos ? "data/" : "assets/"; }
void sharedFile(const Place& place, const std::string& path) { file(place, typeFolder(path) + path); }
void ownFile(const Place& place, const std::string& name) { sharedFile(place, place.file.folder() + name); }

void scene(const Place& place, const std::string& name) {
    if (name == "previousScene" || platform::classNamed(name)) return;
    if (!place.content.isUnwritten(name))
        place.fault(fmt::format("\"{}\" is no scene, nor declared \"unwritten\"", name));
}

bool awaitsItsClass(const Place& place) {
    const std::string folder = std::filesystem::path(place.file.path).parent_path().filename();
    return place.content.isUnwritten(fmt::format("game.scenes.{}.{}.{}{}", place.file.island(), folder,
                                                 char(std::toupper(folder[0])), folder.substr(1)));
}

void islandItem(const Place& place, const std::string& island, const std::string& item) {
    const DataFile* file = place.content.data("data/scenes/" + island + "/island.xml");
    if (file && !file->root().child("itemIdMap").find_child_by_attribute("item", "id", item.c_str()))
        place.fault(fmt::format("the itemIdMap in {}/island.xml has no \"{}\"", island, item));
}

void toolTip(const Place& place, const std::string& type) {
    const DataFile* table = place.content.data("data/ui/toolTip.xml");
    if (type == "none" || !table) return;
    for (const pugi::xml_node& record : table->root())
        if (record.child_value("type") == type) return;
    place.fault(fmt::format("toolTip.xml knows no type \"{}\"", type));
}

std::vector<Rule> xy() { return {{"x", number}, {"y", number}}; }

std::vector<Rule> label() {
    return {{"id"}, {"type", toolTip}, {"text"}, {"x", number}, {"y", number}, {"offset", nothing, xy()}};
}

// --- scenes

std::string artOf(const DataFile& file, pugi::xml_node layer) {
    const pugi::xml_node asset = layer.child("asset");
    const bool shared = asset.attribute("absoluteFilePaths").value() == std::string("true");
    return "assets/" + (shared ? "" : file.folder()) + asset.text().get();
}

// A scene without such a layer may add its "interactive.swf" by hand.
static std::string hitLayerPath(const Place& place) {
    const DataFile* scene = place.content.data("data/" + place.file.folder() + "scene.xml");
    if (scene)
        for (const pugi::xml_node& layer : scene->root().child("layers"))
            if (layer.attribute("hit").value() == std::string("true")) return artOf(*scene, layer);
    return "assets/" + place.file.folder() + "interactive.swf";
}

const TimelineDefinition* hitLayer(const Place& place) { return place.content.clip(hitLayerPath(place)); }

platform::Ref<platform::Clip> instantiateHitLayer(const Place& place) {
    const auto found = place.content.clips().find(hitLayerPath(place));
    return found == place.content.clips().end() ? nullptr : platform::make<platform::Clip>(found->second);
}

void hitClip(const Place& place, const std::string& name) {
    const TimelineDefinition* layer = hitLayer(place);
    if (layer && !childNamed(*layer, name)) place.fault(fmt::format("the hit layer has no \"{}\"", name));
}

std::vector<Rule> door(std::vector<Rule> more) {
    std::vector<Rule> rules{{"@event"},
                            {"@triggeredByEvent"},
                            must("scene", scene),
                            {"x", number},
                            {"y", number},
                            {"direction", direction},
                            {"openOnHit", flag},
                            {"minDistance", nothing, xy()},
                            {"label", nothing, label()}};
    rules.insert(rules.end(), more.begin(), more.end());
    return rules;
}

} // namespace check

// A scene's limits, files and layers.

#include "check-content/artLookups.h"
#include "check-content/checks.h"
#include "engine/util/DataUtils.h"

namespace check {
namespace {

// The value itself is not used. The path is worked out from the layer, which is the parent of the
// "asset" element.
void layerArt(const Place& place, const std::string&) { file(place, artOf(place.file, place.element.parent())); }

void layerChild(const Place& place, const std::string& name) {
    const std::string art = artOf(place.file, place.element.parent());
    const TimelineDefinition* clip = place.content.clip(art);
    // Art that does not load raises no fault here, because the layer's "asset" rule already checks
    // the same path. Without this, each listed child would repeat the complaint.
    if (clip && !childNamed(*clip, name)) place.fault(fmt::format("{} has no \"{}\"", art, name));
}

void sceneData(const Place& place, const std::string& name) {
    // Only these two files are excused, and only while the scene awaits its class; anything else
    // in the list has to be there.
    const bool mayFollow = name == "dialog.xml" || name == "sounds.xml";
    if (!mayFollow || !awaitsItsClass(place)) ownFile(place, name);
}

// Every scene reads the shared lines. What lies in its own folder and is not listed is never read.
void examineScene(const Place& scene) {
    file(scene, "data/scenes/shared/dialog.xml");
    // The text of "data" is split into names, against which the folder's files are compared below.
    const auto listed = engine::DataUtils::getArray(scene.element.child("data").text().get());
    const std::string folder = "data/" + scene.file.folder();
    for (const std::string& path : scene.content.files()) {
        // A path outside the scene's folder is given the name "scene.xml", which the next test
        // lets pass. Inside the folder, "npcs.xml" has to be listed, while "quiz/a.xml" is skipped
        // because it lies in a subfolder.
        const std::string name = path.starts_with(folder) ? path.substr(folder.size()) : "scene.xml";
        if (name != "scene.xml" && name.ends_with(".xml") && name.find('/') == name.npos &&
            !std::ranges::count(listed, name))
            scene.fault(fmt::format("\"{}\" is not listed in \"data\"", name));
    }
}

void condition(const Place& place, const std::string& type) {
    among(place, type, {"hide", "merge", "alwaysMerge", "platform"});
}

// All four sides are required wherever a box is given. It has to stand above the format, which
// copies it on initialisation.
const std::vector<Rule> box{must("left", number), must("top", number), must("right", number), must("bottom", number)};

// The rules look at what scene.xml says; examineScene adds what they cannot see, the files that it
// fails to mention.
const Format scenes{
    "data/scenes/*/*/scene.xml",
    {{"cameraLimits", nothing, box},
     {"bounds", nothing, box},
     {"assets", each<ownFile>},
     {"data", each<sceneData>},
     {"absoluteFilePaths", each<sharedFile>, {{"@prependTypePath", flag}}},
     {"saveLocation", flag},
     {"sceneType"},
     {"noCharacters", flag},
     {"act", number},
     {"suppressFollower", flag},
     {"player", nothing, {{"defaultPosition", nothing, xy()}, {"defaultDirection", direction}, {"scale", number}}},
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

} // namespace
} // namespace check

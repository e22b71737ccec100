/*
 * Turns the layer elements of a scene into a table by id and event, while collecting the art files
 * that they need. Each element is first read by itself in layerOf; parse then settles its zIndex,
 * which depends on the layers before it, and files it. The two path lists belong to the caller and
 * are only added to.
 */
#include "game/data/scene/CameraLayerParser.h"

#include "engine/util/ArrayUtils.h"
#include "engine/util/DataUtils.h"
#include "game/data/game/GameEvent.h"

namespace game::CameraLayerParser {

using namespace DataUtils;
using ArrayUtils::addOnce;

namespace {

// Drops the last four characters, so "hills.swf" gives "hills"; a name of four characters or fewer
// gives "".
std::string withoutExtension(std::string_view file) {
    return std::string(file.substr(0, file.size() - std::min<size_t>(file.size(), 4)));
}

CameraLayerData layerOf(const Xml& element) {
    CameraLayerData layer;
    const Xml asset = element.child("asset"), condition = element.child("condition");
    layer.asset = getString(asset);
    layer.absoluteFilePaths = getBoolean(asset.find("absoluteFilePaths"));
    // The id falls back to the asset's name, so the asset must be read first. A variant with
    // different art needs an explicit id to join its layer.
    layer.id = useString(element.find("id"), withoutExtension(layer.asset));
    layer.event = useString(element.find("event"), GameEvent::DEFAULT);

    layer.rate = useNumber(element.child("rate"), 1);
    layer.offsetX = useNumber(element.child("offsetX"), 0);
    layer.offsetY = useNumber(element.child("offsetY"), 0);
    layer.width = getNumber(element.child("width"));
    layer.height = getNumber(element.child("height"));
    layer.wrapX = useNumber(element.child("wrapX"), 0);
    layer.wrapY = useNumber(element.child("wrapY"), 0);
    layer.hit = getBoolean(element.find("hit"));
    layer.autoScale = useBoolean(element.find("autoScale"), true);
    layer.matchViewportSize = getBoolean(element.find("matchViewportSize"));

    // A hit layer is not rasterised unless the file asks for it, so `hit` must be read before this
    // line.
    layer.bitmap = useBoolean(element.find("bitmap"), !layer.hit);
    layer.tileSize = toInt(useNumber(element.child("tileSize"), 512));
    layer.elementsToBitmap = getArray(element.child("elementsToBitmap"));
    layer.condition = getString(condition.find("type"));
    layer.conditionValue = getString(condition);

    layer.autoStart = getBoolean(element.child("autoStart"));
    layer.align = useBoolean(element.child("align"), true);
    layer.subGroup = getString(element.child("subGroup"));
    layer.motionRate = useNumber(element.child("motionRate"), 0);
    return layer;
}

} // namespace

CameraLayers parse(const Xml& element, Paths& assets, Paths& absoluteFilePaths) {
    CameraLayers layers;
    uint32_t next = 0;
    for (const Xml& child : element.children()) {
        CameraLayerData layer = layerOf(child);
        auto& variants = layers[layer.id]; // The variants of a layer share one zIndex.
        const double zIndex = getNumber(child.child("zIndex"));
        // A variant takes the zIndex of its layer and ignores its own. Otherwise a missing value
        // continues from the previous element: none, 10, none gives 0, 10, 11.
        layer.zIndex = !variants.empty() ? variants.begin()->value.zIndex : std::isnan(zIndex) ? next : toUint(zIndex);
        next = layer.zIndex + 1;
        // This has to precede the move below, which empties the layer.
        if (!layer.asset.empty()) addOnce(layer.absoluteFilePaths ? absoluteFilePaths : assets, layer.asset);
        // A repeated id and event replaces the earlier variant, but that variant's art stays in
        // the list.
        variants[layer.event] = std::move(layer);
    }
    return layers;
}

} // namespace game::CameraLayerParser

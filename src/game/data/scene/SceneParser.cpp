#include "game/data/scene/SceneParser.h"

#include "engine/ShellApi.h"
#include "engine/util/DataUtils.h"
#include "game/data/ads/IAdManager.h"
#include "game/data/scene/CameraLayerParser.h"
#include "game/data/scene/SceneType.h"

namespace game::SceneParser {

using namespace DataUtils;

namespace {
std::optional<Rectangle> rectangle(const Xml& element) { // Empty if a side is missing.
    const auto side = [&](const char* name) { return getNumber(element.child(name)); };
    const Rectangle box = Rectangle::ofEdges(side("left"), side("top"), side("right"), side("bottom"));
    return std::isfinite(box.width + box.height) ? std::optional(box) : std::nullopt;
}
} // namespace

Ref<SceneData> parse(const Xml& file, const ShellApi* shellApi) {
    auto scene = make<SceneData>();
    scene->cameraLimits = rectangle(file.child("cameraLimits"));
    scene->bounds = rectangle(file.child("bounds"));
    scene->assets = getArray(file.child("assets"));
    scene->data = getArray(file.child("data"));
    scene->absoluteFilePaths = getArray(file.child("absoluteFilePaths"));
    scene->prependTypePath = useBoolean(file.child("absoluteFilePaths").find("prependTypePath"), true);
    scene->saveLocation = useBoolean(file.child("saveLocation"), true);
    scene->layers = CameraLayerParser::parse(file.child("layers"), scene->assets, scene->absoluteFilePaths);

    const Xml player = file.child("player");
    scene->hasPlayer = bool(player);
    if (const Xml place = player.child("defaultPosition")) scene->startPosition = getPoint(place);
    scene->startDirection = getString(player.child("defaultDirection"));
    scene->playerScale = getNumber(player.child("scale"));

    scene->sceneType = useString(file.child("sceneType"), SceneType::DEFAULT);
    if (const Ref<IAdManager> ads = shellApi ? shellApi->getManager<IAdManager>() : nullptr)
        scene->sceneType = ads->convertSceneType(scene->sceneType);
    scene->noCharacters = getBoolean(file.child("noCharacters"));
    if (const std::string act = getString(file.child("act")); !act.empty()) scene->actId = "act" + act;
    scene->suppressFollower = getBoolean(file.child("suppressFollower"));
    return scene;
}

} // namespace game::SceneParser

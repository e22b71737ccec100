#pragma once
#include "game/data/scene/CameraLayerData.h"
#include "platform/base/Object.h"
#include "platform/base/geometry.h"

#include <optional>

namespace game {

// What a scene's "scene.xml" says.
class SceneData : public Object {
public:
    std::optional<Rectangle> cameraLimits; // what may be seen
    std::optional<Rectangle> bounds;       // where things may be
    CameraLayers layers;

    using Paths = std::vector<std::string>;
    Paths assets, data;          // files of its folder
    Paths absoluteFilePaths;     // others, that scenes share
    bool prependTypePath = true; // and that begin at the content's data or assets

    std::string sceneType = "default"; // SceneType.h
    std::string actId;                 // "act3"
    bool saveLocation = true;          // the player can come back to it
    bool noCharacters = false, suppressFollower = false;

    bool hasPlayer = true;
    std::optional<Point> startPosition;
    std::string startDirection; // "left", "right"
    double playerScale = notGiven;
};

} // namespace game

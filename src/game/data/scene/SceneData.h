#pragma once
#include "game/data/scene/CameraLayerData.h"
#include "platform/base/Object.h"
#include "platform/base/geometry.h"

#include <optional>

namespace game {

// The contents of a scene's "scene.xml".
class SceneData : public Object {
public:
    std::optional<Rectangle> cameraLimits; // The area that the camera may show.
    std::optional<Rectangle> bounds;       // The area in which entities may move.
    CameraLayers layers;

    using Paths = std::vector<std::string>;
    Paths assets, data;          // Files in the scene's own folder.
    Paths absoluteFilePaths;     // Files that are shared between scenes.
    bool prependTypePath = true; // Shared paths are relative to the data or assets folder.

    std::string sceneType = "default"; // One of the constants in SceneType.h.
    std::string actId;                 // For example "act3".
    bool saveLocation = true;          // The profile remembers this scene as the player's location.
    bool noCharacters = false, suppressFollower = false;

    bool hasPlayer = true;
    std::optional<Point> startPosition;
    std::string startDirection; // "left", "right"
    double playerScale = notGiven;
};

} // namespace game

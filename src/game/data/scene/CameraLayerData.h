#pragma once
#include "game/gameNamespace.h"
#include "platform/data/Map.h"
#include "platform/data/numbers.h"

#include <cstdint>
#include <string>
#include <vector>

namespace game {

// One parallax layer of a scene. A layer may have a variant for each event.
class CameraLayerData {
public:
    std::string id;                 // "interactive", "background", "backdrop", …
    std::string event;              // The event that selects this variant.
    std::string asset;              // The file name of its art.
    bool absoluteFilePaths = false; // The asset lies outside the scene's folder.
    uint32_t zIndex = 0;            // Lower values are drawn further back.

    double rate = 1; // The parallax factor: 1 moves with the ground, 0 is fixed like the sky.
    double offsetX = 0, offsetY = 0;
    double width = notGiven, height = notGiven;
    double wrapX = 0, wrapY = 0; // The distance after which the layer repeats.
    bool hit = false;            // The layer holds the scene's hits and interactive clips.
    bool autoScale = true, matchViewportSize = false;

    bool bitmap = true;                        // The layer is rasterised once.
    int tileSize = 512;                        // The size of the rasterised tiles.
    std::vector<std::string> elementsToBitmap; // The names of children that are rasterised separately.

    // When the layer is left out or merged into another: "hide", "merge", "alwaysMerge" or "platform".
    std::string condition, conditionValue;
    // Returns whether the word is an item of `conditionValue`, or a substring if that is not a list.
    bool conditionNames(std::string_view word) const;

    bool autoStart = false, align = true;
    std::string subGroup;
    double motionRate = 0;
};

using CameraLayers = Map<Map<CameraLayerData>>; // Keyed by id, then by event.

} // namespace game

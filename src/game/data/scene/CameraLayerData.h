#pragma once
#include "game/gameNamespace.h"
#include "platform/data/Map.h"
#include "platform/data/numbers.h"

#include <cstdint>
#include <string>
#include <vector>

namespace game {

// One of the pictures of which a scene is made. A layer may look different after an event.
class CameraLayerData {
public:
    std::string id;                 // "interactive", "background", "backdrop", …
    std::string event;              // from which on it looks like this
    std::string asset;              // its art
    bool absoluteFilePaths = false; // which lies outside the scene's folder
    uint32_t zIndex = 0;            // lowest at the back

    double rate = 1; // how far it moves with the camera: 1 like the ground, 0 like the sky
    double offsetX = 0, offsetY = 0;
    double width = notGiven, height = notGiven;
    double wrapX = 0, wrapY = 0; // it repeats after so much
    bool hit = false;            // what can be touched lies in it
    bool autoScale = true, matchViewportSize = false;

    bool bitmap = true;                        // drawn once
    int tileSize = 512;                        // in pieces of that size
    std::vector<std::string> elementsToBitmap; // children that are drawn once, each by itself

    // When it is left out or drawn with another one: "hide", "merge", "alwaysMerge", "platform".
    std::string condition, conditionValue;
    bool conditionNames(std::string_view word) const; // an item of the value, or a piece of one that is no list

    bool autoStart = false, align = true;
    std::string subGroup;
    double motionRate = 0;
};

using CameraLayers = Map<Map<CameraLayerData>>; // by id, then by event

} // namespace game

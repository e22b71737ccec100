#pragma once
#include "engine/engineNamespace.h"
#include "platform/base/geometry.h"
#include "platform/display/DisplayObject.h"
#include "vessa/Entity.h"

#include <string>

namespace engine::CameraLayerCreator {

struct Options {
    double rate = 1; // how far it moves with the camera
    Point size = {}; // in units of the scene
    Point offset = {};
    double cameraScale = 1;
    Point viewport = {};
    Point bounds = {};     // where the camera's area begins
    bool autoScale = true; // so that it covers what is seen, whatever the zoom
    bool matchViewportSize = false;
    int wrapX = 0, wrapY = 0; // a layer without end repeats after so much

    bool bitmap = false; // vector art is drawn once
    double bitmapScale = 1;
    bool allowLayerGrid = true; // on a device, as tiles
    unsigned tileSize = 512, overlap = 0;
};

// An entity for a layer of the scene. Neither it nor its art is added anywhere.
Ref<Entity> create(DisplayObject*, const std::string& id, const Options&);

} // namespace engine::CameraLayerCreator

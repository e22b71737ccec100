#pragma once
#include "engine/engineNamespace.h"
#include "platform/base/geometry.h"
#include "platform/display/DisplayObject.h"
#include "vessa/Entity.h"

#include <string>

namespace engine::CameraLayerCreator {

struct Options {
    double rate = 1; // The parallax rate.
    Point size = {}; // In scene units.
    Point offset = {};
    double cameraScale = 1;
    Point viewport = {};
    Point bounds = {};     // The origin of the camera's area.
    bool autoScale = true; // Scales the layer so that it covers the view at every zoom.
    bool matchViewportSize = false;
    int wrapX = 0, wrapY = 0; // The period of an endlessly repeating layer.

    bool bitmap = false; // Rasterises the vector art once.
    double bitmapScale = 1;
    bool allowLayerGrid = true; // Allows splitting the bitmap into tiles on mobile devices.
    unsigned tileSize = 512, overlap = 0;
};

// Creates the entity for a scene layer. The caller adds it to a group, and its art to a container.
Ref<Entity> create(DisplayObject*, const std::string& id, const Options&);

} // namespace engine::CameraLayerCreator

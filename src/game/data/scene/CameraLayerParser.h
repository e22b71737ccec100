#pragma once
#include "game/data/scene/CameraLayerData.h"
#include "platform/data/Xml.h"

namespace game::CameraLayerParser {

// Parses the layers of a "scene.xml", from back to front, and appends their art to the scene's lists of files.
//
//     <layers>
//         <layer> <asset>hills.swf</asset> <rate>0.4</rate> </layer>
//         <layer hit="true"> <asset>interactive.swf</asset> <rate>1</rate> </layer>
//         <layer id="hills" event="winter"> <asset>snow.swf</asset> <rate>0.4</rate> </layer>
//     </layers>
using Paths = std::vector<std::string>;
CameraLayers parse(const Xml&, Paths& assets, Paths& absoluteFilePaths);

} // namespace game::CameraLayerParser

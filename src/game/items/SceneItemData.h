#pragma once
#include "game/data/scene/labels/LabelData.h"
#include "platform/data/Map.h"
#include "platform/data/Xml.h"

namespace game {

// An item that lies in a scene, as "items.xml" describes it:
//
//     <item event="storm_over"><id>shell</id><asset>shell.swf</asset><x>900</x><y>560</y></item>
struct SceneItemData {
    std::string id;
    std::string asset; // Its art, in the island's folder "items".
    double x = notGiven, y = notGiven;
    Ref<LabelData> label = {};
    std::string event = "default";     // It lies there once this event is stored.
    std::string triggeredByEvent = {}; // It appears when this event is announced.
    std::string collection = {};       // A user field. The item lies there while that holds a text without its id.
};

namespace SceneItemParser {
// Returns the items by id.
Map<SceneItemData> parse(const Xml& items);
} // namespace SceneItemParser

} // namespace game

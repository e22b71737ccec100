/*
 * Reads each item element into a SceneItemData, filling in defaults for what is left out, and
 * files it by its id.
 */
#include "game/items/SceneItemData.h"

#include "engine/util/DataUtils.h"
#include "game/data/scene/labels/LabelParser.h"

namespace game {

Map<SceneItemData> SceneItemParser::parse(const Xml& items) {
    Map<SceneItemData> table;
    for (const Xml& element : items.children()) {
        SceneItemData item{.id = DataUtils::getString(element.child("id")),
                           .asset = DataUtils::getString(element.child("asset")),
                           .x = DataUtils::getNumber(element.child("x")),
                           .y = DataUtils::getNumber(element.child("y")),
                           .event = DataUtils::useString(element.find("event"), "default"),
                           .triggeredByEvent = DataUtils::getString(element.find("triggeredByEvent")),
                           .collection = DataUtils::getString(element.child("collection"))};
        if (const Xml label = element.child("label")) {
            item.label = LabelParser::parse(label);
            // The text is emptied here, so such an item gets a tooltip without words rather than
            // SceneItemCreator's default.
            if (item.label->text == "Examine") item.label->text.clear();
        }
        // Of two elements with the same id, the later one stays.
        table[item.id] = item;
    }
    return table;
}

} // namespace game

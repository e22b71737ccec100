/*
 * Reads a variant's scale, balloon position and edge boxes, turning four sides into a rectangle.
 */
#include "game/data/character/SizeData.h"

#include "engine/util/DataUtils.h"

namespace game {

SizeData::SizeData(const Xml& file) : scale(DataUtils::getNumber(file.child("scale"))) {
    const auto number = [](const Xml& element, std::string_view name) {
        return DataUtils::useNumber(element.find(name), 0);
    };
    const Xml balloon = file.child("dialogPosition");
    dialogPositionPercent = {number(balloon, "xPercent"), number(balloon, "yPercent")};
    for (const Xml& edge : file.child("edges").children()) {
        // A rectangle takes a width and a height: left -30, top -170, right 30 and bottom 100
        // become -30, -170, 60 and 270. A missing side counts as 0.
        const double left = number(edge, "left"), top = number(edge, "top");
        edgeDatas[DataUtils::useString(edge.find("id"), "default")] = {left, top, number(edge, "right") - left,
                                                                       number(edge, "bottom") - top};
    }
}

Rectangle SizeData::defaultEdge() const {
    // An empty map must take the first branch, since std::prev() needs an entry before the end.
    return edgeDatas.has("default") || edgeDatas.empty() ? edgeDatas["default"] : std::prev(edgeDatas.end())->value;
}

} // namespace game

#include "game/data/scene/labels/LabelParser.h"

#include "engine/util/DataUtils.h"

namespace game::LabelParser {

using namespace DataUtils;

Ref<LabelData> parse(const Xml& element) {
    auto label = make<LabelData>(useString(element.child("type"), "click"), getString(element.child("text")));
    label->id = getString(element.child("id"));
    label->x = getNumber(element.child("x"));
    label->y = getNumber(element.child("y"));
    if (const Xml offset = element.child("offset")) label->offset = getPoint(offset);
    return label;
}

} // namespace game::LabelParser

#include "game/data/ui/ButtonData.h"

#include "engine/util/DataUtils.h"

namespace game {

ButtonData ButtonData::create(Value value, std::string label, int unitWidth, int unitHeight) {
    ButtonData data;
    data.labelText = label.empty() ? value.text() : std::move(label);
    data.value = std::move(value);
    data.unitWidth = unitWidth;
    data.unitHeight = unitHeight;
    return data;
}

void ButtonData::parseXML(const Xml& xml) {
    id = DataUtils::getString(xml.attribute("id"));
    if (const Xml x = xml.child("x")) position.x = DataUtils::getNumber(x);
    if (const Xml y = xml.child("y")) position.y = DataUtils::getNumber(y);
    const auto read = [&](const char* name, std::string& text) {
        if (const Xml child = xml.child(name)) text = DataUtils::getString(child);
    };
    read("label", labelText);
    read("styleFamily", styleFamily);
    read("styleId", styleId);
    read("asset", assetPath);
    if (const Xml effect = xml.child("effect")) effectData.emplace(effect);
}

} // namespace game

#pragma once
#include "game/data/display/EffectData.h"
#include "platform/base/geometry.h"
#include "platform/data/Value.h"
#include "platform/data/Xml.h"

namespace game {

// The description of one button, on an item card or on the on-screen keyboard.
//
//     <button id="use"> <x>0</x> <y>120</y> <label>Use</label> <asset>ui/card/card_btn.swf</asset> </button>
struct ButtonData {
    ButtonData() = default;
    explicit ButtonData(const Xml& xml) { parseXML(xml); }
    // Describes a key. Without a label it shows its value.
    static ButtonData create(Value value, std::string label = "", int unitWidth = 1, int unitHeight = 1);
    void parseXML(const Xml& xml); // Overwrites the fields for which the element has children.

    std::string id;
    Point position;
    std::string labelText, styleFamily, styleId, assetPath;
    std::optional<EffectData> effectData;
    Value value;
    int row = 0, column = 0;           // The key's cell on the keyboard.
    int unitWidth = 1, unitHeight = 1; // The key's size in cells.
};

} // namespace game

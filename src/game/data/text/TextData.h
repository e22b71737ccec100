#pragma once
#include "game/data/ConditionalData.h"
#include "game/data/display/EffectData.h"
#include "platform/data/numbers.h"
#include "platform/paint/color.h"

#include <optional>

namespace game {

// One text of an item card.
//
//     <text id="title"> <value>A net</value> <y>40</y> <styleFamily>card</styleFamily> </text>
struct TextData {
    std::string id; // what it is on the card: "title", "instructions" …
    std::string value, styleFamily, styleId;
    double size = notGiven, width = notGiven, height = notGiven, xPos = notGiven, yPos = notGiven;
    Color textColor = 0;
    EffectData effectData;
    std::optional<ConditionalData> conditional; // it is shown when that holds

    TextData() = default;
    explicit TextData(const Xml&);
};

} // namespace game

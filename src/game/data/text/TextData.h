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
    std::string id; // Its role on the card, such as "title" or "instructions".
    std::string value, styleFamily, styleId;
    double size = notGiven, width = notGiven, height = notGiven, xPos = notGiven, yPos = notGiven;
    Color textColor = 0;
    EffectData effectData;
    // The text is shown only if this condition holds.
    std::optional<ConditionalData> conditional;

    TextData() = default;
    explicit TextData(const Xml&);
};

} // namespace game

#pragma once
#include "game/data/display/EffectData.h"
#include "platform/base/Object.h"
#include "platform/data/numbers.h"
#include "platform/text/TextFormat.h"

#include <optional>

namespace game {

// A text style from "style/styles.xml". Unset properties leave the text field unchanged, except for the colour.
class TextStyleData : public Object {
public:
    std::string fontFamily;
    double size = notGiven;
    Color color = 0;
    bool bold = false, italic = false, underline = false;
    std::optional<Align> alignment;
    double leading = notGiven, letterSpacing = notGiven, indent = notGiven;
    double marginLeft = notGiven, marginRight = notGiven;
    bool verticalAlign = false; // Centres the text vertically in its field.

    struct Shadow { // An offset copy behind the text.
        double alpha = 0.15;
        Color color = 0;
        double offsetX = -1, offsetY = 2;
    };
    bool hasShadow = false;
    Shadow shadow;
    EffectData effectData;
};

} // namespace game

/*
 * Converts style documents into style objects and finds them by family and id. Parsing walks
 * through the families and their styles, and moves each property element into a field of a new
 * TextStyleData. That one object is entered under each id the style lists, so "title, adtitle"
 * gives two entries that share an instance, and changing one changes the other.
 */
#include "game/managers/TextManager.h"

#include "engine/util/DataUtils.h"

#include <algorithm>

namespace game {

namespace {
Color colorOf(const Xml& element) { // "#FF0000"
    std::string text = element.text();
    // The prefix makes the digits read as hexadecimal: "#FF0000" becomes "0xFF0000", which is
    // 16711680. Text without "#" is passed on unchanged.
    if (text.starts_with('#')) text.replace(0, 1, "0x");
    return DataUtils::getUint(text);
}

// Names are compared exactly, so "Left" or an unknown name gives an empty result rather than a
// default.
std::optional<Align> alignOf(const std::string& name) {
    if (name == "left") return Align::Left;
    if (name == "center") return Align::Center;
    if (name == "right") return Align::Right;
    if (name == "justify") return Align::Justify;
    return {};
}

// A shadow that gives only an offsetX of 2 gets alpha 1 and offsetY 0.
TextStyleData::Shadow shadowOf(const Xml& element) {
    const auto number = [&](const char* name) { return DataUtils::useNumber(element.child(name), 0); };
    return {DataUtils::useNumber(element.child("alpha"), 1), colorOf(element.child("color")), number("offsetX"),
            number("offsetY")};
}

void addAttribute(TextStyleData& style, const Xml& property) {
    const std::string_view name = property.name();
    // Both conversions are made before the name is known, and only a matching branch uses them. A
    // property with an unknown name changes nothing.
    const double number = DataUtils::getNumber(property);
    const bool flag = DataUtils::getBoolean(property);
    if (name == "fontfamily") style.fontFamily = property.text();
    else if (name == "size") style.size = number;
    else if (name == "color") style.color = colorOf(property);
    else if (name == "bold") style.bold = flag;
    else if (name == "italic") style.italic = flag;
    else if (name == "underline") style.underline = flag;
    else if (name == "align") style.alignment = alignOf(property.text());
    else if (name == "leading") style.leading = number;
    else if (name == "marginleft") style.marginLeft = number;
    else if (name == "marginright") style.marginRight = number;
    else if (name == "indent") style.indent = number;
    else if (name == "letterspacing") style.letterSpacing = number;
    else if (name == "verticalalign") style.verticalAlign = flag;
    else if (name == "shadow") style.hasShadow = true, style.shadow = shadowOf(property);
    else if (name == "effect") style.effectData = EffectData(property);
}
} // namespace

void TextManager::parse(const Xml& document) {
    for (const Xml& family : document.children())
        for (const Xml& element : family.children()) {
            // Styles are replaced whole, not merged: if a later document defines "title" with only
            // a size, the earlier colour no longer applies.
            auto style = make<TextStyleData>();
            for (const Xml& property : element.children()) addAttribute(*style, property);
            for (const std::string& id : DataUtils::getArray(element.find("id")))
                styles_[family.attribute("id")][id] = style;
        }
}

Ref<TextStyleData> TextManager::getStyleData(std::string_view family, std::string_view id) const {
    return styles_[family][id];
}

} // namespace game

/*
 * Turns a skin element into a LookData. parseChar() runs parseAspects() for the aspects that all
 * looks share and then adds the body parts to the same look.
 */
#include "game/data/character/LookParser.h"

#include "engine/util/DataUtils.h"
#include "game/data/character/aspects.h"

namespace game::LookParser {

using namespace SkinUtils;

namespace {
// An absent element gives an empty Value, which setValue() ignores. The aspect then stays missing,
// so that LookData::fill() can still supply it.
Value given(const Xml& element) { return DataUtils::isNull(element) ? Value() : element.text(); }
} // namespace

void parseAspects(const Xml& element, LookData& look) {
    for (const std::string_view aspect : {SKIN_COLOR, HAIR_COLOR})
        look.setValue(aspect, DataUtils::getNumber(element.child(aspect)));
    for (const std::string_view aspect :
         {GENDER, EYE_STATE, EYES, MARKS, MOUTH, FACIAL, HAIR, PANTS, SHIRT, OVERPANTS, OVERSHIRT, ITEM, ITEM2, PACK})
        look.setValue(aspect, given(element.child(aspect)));
}

LookData parseChar(const Xml& skin) {
    LookData look;
    parseAspects(skin, look);
    for (const std::string_view part : {BODY, HEAD}) look.setValue(part, given(skin.child(part)));
    // The shared element wins over the separate ones: if hands is "creature", hand1 and hand2 both
    // become "creature", even where the skin also has a hand1.
    const auto pair = [&](const char* both, std::string_view first, std::string_view second) {
        const Xml together = skin.child(both);
        look.setValue(first, given(together ? together : skin.child(first)));
        look.setValue(second, given(together ? together : skin.child(second)));
    };
    pair("hands", HAND1, HAND2);
    pair("feet", FOOT1, FOOT2);
    return look;
}

} // namespace game::LookParser

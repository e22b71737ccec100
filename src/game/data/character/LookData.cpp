/*
 * Keeps a look as a map from aspect to value and combines looks. An absent aspect can be filled
 * later, while "empty" is a real value that blocks filling. `merge` lets the other look win, and
 * the filling methods let this one win.
 */
#include "game/data/character/LookData.h"

#include "engine/util/DataUtils.h"
#include "game/data/character/LookParser.h"
#include "game/data/character/aspects.h"

#include <fmt/format.h>

namespace game {

using namespace SkinUtils;

LookData::LookData(const Xml& look) : id(DataUtils::getString(look.find("id"))) {
    LookParser::parseAspects(look, *this);
}

void LookData::setValue(std::string_view aspect, const Value& value) {
    if (DataUtils::isValidStringOrNumber(value)) aspects_[aspect] = value;
}
void LookData::fillValue(std::string_view aspect, const Value& value) {
    if (!aspects_.has(aspect)) setValue(aspect, value);
}

LookData LookData::duplicate() const {
    LookData copy = *this;
    // The copy is a look of its own, so it does not keep the source's id.
    copy.id.clear();
    return copy;
}

LookData& LookData::merge(const LookData& other) {
    for (const auto& [aspect, value] : other.aspects_) aspects_[aspect] = value;
    return *this;
}

void LookData::fill(const LookData& other) {
    for (const auto& [aspect, value] : other.aspects_) fillValue(aspect, value);
}

void LookData::fillWithEmpty() {
    for (const std::string_view aspect : LOOK_ASPECTS) fillValue(aspect, "empty");
}

void LookData::applyBaseLook(const LookData& body) {
    // Gender goes through `setValue` because the body's replaces the look's own; the other aspects
    // only fill gaps.
    setValue(GENDER, body.getValue(GENDER));
    for (const std::string_view aspect : {SKIN_COLOR, HAIR_COLOR, MOUTH, SHIRT, PANTS, HAIR, EYES})
        fillValue(aspect, body.getValue(aspect));
}

void LookData::remove(const LookData& other) {
    // Any value of a shared aspect is cleared, even if the two looks differ in it. Writing "empty"
    // instead of erasing keeps a later fill from restoring the part.
    for (const auto& [aspect, value] : other.aspects_)
        if (Value* own = aspects_.find(aspect)) *own = "empty";
}

bool LookData::removeLookAspect(std::string_view aspect, const Value& value, bool toDefault) {
    Value* own = aspects_.find(aspect);
    // Clears the part only if it still has the given value, so a part changed since then survives.
    if (!own || !own->equals(value)) return false;
    *own = toDefault ? getDefaultPart(aspect) : "empty";
    return true;
}

std::string LookData::toString() const {
    std::string text = "\n";
    for (const auto& [aspect, value] : aspects_) text += fmt::format("{}: {}\n", aspect, value.text());
    return text;
}

} // namespace game

/*
 * Keeps the worn and the permanent value of one aspect, and flags what is left to do. Reverting
 * and removing end in setValue(), so its checks for a lock or a lent part hold for them, too. It
 * sets invalidate if there is something to show, and saveValue if the permanent value changed.
 */
#include "game/components/skin/SkinPart.h"

#include "engine/util/DataUtils.h"
#include "game/data/character/aspects.h"
#include "platform/base/trace.h"

namespace game {

SkinPart::SkinPart(std::string id, const Value& value) : id(std::move(id)) { setValue(value); }

void SkinPart::setValue(const Value& value, bool permanent) {
    if (lock || !DataUtils::isValidStringOrNumber(value) || value == Value(PREVIOUS_VALUE)) return;
    if (lent && (!permanent || value == Value(DEFAULT_VALUE))) return;
    if (value == Value(DEFAULT_VALUE)) {
        revertValue();
        return;
    }
    const Value next = value.kind() == Value::Kind::Text ? Value(StringUtil::lowerCase(value.text())) : value;
    if (!lent) {
        const bool wasEmpty = isEmpty();
        value_ = next;
        // A part that was empty and stays empty has nothing to show. Setting any other worn value
        // again does mark it.
        if (!wasEmpty || !isEmpty()) invalidate = true;
    }
    if (permanent && !next.equals(permanent_)) {
        permanent_ = next;
        saveValue = true;
    }
}

bool SkinPart::revertValue() {
    if (isPermanent()) return false;
    // Without a permanent value there is nothing to return to, so the part is taken off.
    if (permanent_.none()) remove();
    else setValue(permanent_);
    return true;
}

void SkinPart::remove(bool permanent) {
    if (!SkinUtils::isRequired(id)) return setValue(EMPTY, permanent);
    trace(
        "SkinSystem :: onDataLoaded : attempting to revert to 'empty' for a require part, reload with a default part.");
    setValue(SkinUtils::getDefaultPart(id), permanent);
}

void SkinPart::restorePermanent() {
    if (permanent_.equals(appliedPermanent_)) return;
    permanent_ = appliedPermanent_;
    saveValue = true; // Another part may have saved the whole look meanwhile.
}

} // namespace game

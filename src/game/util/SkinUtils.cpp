/*
 * Reads and changes a character's appearance through its Skin component, either as a whole look or
 * one aspect at a time. Whole looks are handed to the Skin itself, while single aspects go through
 * getSkinPart to a SkinPart, which holds a worn and a permanent value. Look-ups on a character
 * without a Skin give null, none or an empty optional, and the setters build on that to do
 * nothing. Art may load later, so applyLook and setSkinPart return a Done to wait for.
 */
#include "game/util/SkinUtils.h"

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/group/Group.h"
#include "engine/util/ArrayUtils.h"
#include "engine/util/DataUtils.h"
#include "game/components/character/Profile.h"
#include "game/components/skin/Eyes.h"
#include "game/components/skin/Skin.h"
#include "game/data/character/LookConverter.h"
#include "game/data/character/PartDefaults.h"
#include "game/data/profile/ProfileData.h"
#include "game/util/EntityUtils.h"
#include "platform/base/trace.h"

#include <algorithm>

namespace game::SkinUtils {

namespace {

Ref<Skin> skinOf(const Ref<Entity>& character) { return character ? character->get<Skin>() : nullptr; }

// Reaches the defaults through the shellApi of the character's group, so the character must
// already be in a group, even if it has no Skin.
Ref<PartDefaults> partDefaultsFor(const Ref<Entity>& character) {
    return PartDefaults::of(*EntityUtils::getOwningGroup(character)->shellApi.get());
}

// Turns one value into legacy parameter text. A missing gender or colour becomes "a." plus the
// aspect, a missing eye state "a.eyesFrame", and any other missing aspect 1.
std::string legacyParameter(std::string_view aspect, const Value& value) {
    if (value.none()) {
        if (aspect == GENDER || aspect == SKIN_COLOR || aspect == HAIR_COLOR) return "a." + std::string(aspect);
        return aspect == EYE_STATE ? "a.eyesFrame" : "1";
    }
    const std::string text = value.text();
    // Only numbers other than zero go out bare: 5 stays 5, but zero fails this test and is quoted
    // like a word. The two genders become bare digits below.
    if (const double number = value.number(); number != 0 && !std::isnan(number)) return text;
    return text == GENDER_FEMALE ? "0" : text == GENDER_MALE ? "1" : '"' + text + '"';
}

} // namespace

// --- Whole looks

Done applyLook(const Ref<Entity>& character, const LookData& look, bool permanent) {
    const Ref<Skin> skin = skinOf(character);
    if (!skin) return Done::already();
    skin->applyLook(look, permanent);
    // Asked for only after the look is applied, so that it covers the loading which that starts.
    return skin->whenLoaded();
}

void removeLook(const Ref<Entity>& character, const LookData& look, bool permanent) {
    if (const Ref<Skin> skin = skinOf(character)) skin->revertRemoveLook(look, permanent);
}

std::optional<LookData> getLook(const Ref<Entity>& character, bool permanent) {
    const Ref<Skin> skin = skinOf(character);
    if (!skin) return {};
    LookData look;
    applySkin(look, *skin, permanent);
    return look;
}

// The flag chooses between worn and permanent values only for the entity; the saved look of the
// profile has no such choice.
std::optional<LookData> getPlayerLook(const ShellApi& shellApi, bool permanent) {
    if (auto look = getLook(shellApi.player, permanent)) return look;
    const Ref<PlayerLook> saved = shellApi.currentProfile()->look;
    return saved ? std::optional(LookConverter::lookDataFromPlayerLook(*saved)) : std::nullopt;
}

void saveLook(const Ref<Entity>& character) {
    // The look is fetched with the default flag, so temporary clothes are not saved. Dereferencing
    // it is valid because skinOf has just found a Skin.
    if (skinOf(character) && character->has<Profile>()) character->get<Profile>()->saveLook(*getLook(character));
}

// Returns the drawn look even if there is no Skin to put it on.
LookData setRandomSkin(const Ref<Entity>& character, std::string_view gender) {
    LookData look = partDefaultsFor(character)->randomLookData(gender);
    if (const Ref<Skin> skin = skinOf(character)) skin->applyLook(look);
    return look;
}

void setRandomSkinColors(const Ref<Entity>& character) {
    const Ref<PartDefaults> defaults = partDefaultsFor(character);
    setSkinPart(character, HAIR_COLOR, ArrayUtils::getRandomElement(defaults->hairColors));
    setSkinPart(character, SKIN_COLOR, ArrayUtils::getRandomElement(defaults->skinColors));
}

std::string lookToString(const LookData& look) {
    std::string text = "0,0,0,0, \"specific\"";
    for (const std::string_view aspect : LOOK_ASPECTS) {
        text += ", " + legacyParameter(aspect, look.getValue(aspect));
        // The list is positional: the extra null fills the slot after the gender, and the order of
        // LOOK_ASPECTS decides all that follows.
        if (aspect == GENDER) text += ", null";
    }
    return text;
}

// --- Single aspects

Done setSkinPart(const Ref<Entity>& character, std::string_view aspect, const Value& value,
                 const WearOptions& options) {
    const Ref<SkinPart> part = getSkinPart(character, aspect);
    if (!part) {
        warning("Error :: SkinUtils :: setSkinPart :: No SkinPart with id: {} has been defined.", aspect);
        return Done::already();
    }
    // The value must be set before the lock, because a locked part would refuse it.
    part->setValue(value, options.permanent);
    if (options.lock) part->lock = true;
    return part->isLoading() ? skinOf(character)->whenLoaded() : Done::already();
}

void emptySkinPart(const Ref<Entity>& character, std::string_view aspect, bool permanent) {
    // A part counts as optional if its default is EMPTY; the other aspects are only traced and
    // keep their value.
    if (getDefaultPart(aspect) == SkinPart::EMPTY)
        setSkinPart(character, aspect, SkinPart::EMPTY, {.permanent = permanent});
    else trace("SkinUtils :: emptySkinPart :: cannot empty skin part of type: {}.", aspect);
}

// Changes only the visibility of the displays. The worn values stay, so showing the parts again
// needs no loading.
void hideSkinParts(const Ref<Entity>& character, const std::vector<std::string_view>& aspects, bool hide) {
    for (const std::string_view aspect : aspects)
        if (const Ref<Entity> part = getSkinPartEntity(character, aspect); part && part->has<Display>())
            part->get<Display>()->visible = !hide;
}

Ref<SkinPart> getSkinPart(const Ref<Entity>& character, std::string_view aspect) {
    const Ref<Skin> skin = skinOf(character);
    return skin ? skin->getSkinPart(aspect) : nullptr;
}

Ref<Entity> getSkinPartEntity(const Ref<Entity>& character, std::string_view aspect) {
    const Ref<Skin> skin = skinOf(character);
    return skin ? skin->getSkinPartEntity(aspect) : nullptr;
}

Value getLookAspect(const Ref<Entity>& character, std::string_view aspect, bool permanent) {
    const Ref<SkinPart> part = getSkinPart(character, aspect);
    return !part ? Value() : permanent ? part->permanent() : part->value();
}

// Looks at the worn value, which may be temporary, and not at the permanent one.
bool hasSkinValue(const Ref<Entity>& character, std::string_view aspect, const Value& value) {
    return getLookAspect(character, aspect, false).equals(value);
}

bool setEyeStates(const Ref<Entity>& character, std::string_view state, const Value& pupilState) {
    const Ref<Entity> part = getSkinPartEntity(character, EYES);
    const Ref<Eyes> eyes = part ? part->get<Eyes>() : nullptr;
    if (!eyes) return false;
    const bool hasState = DataUtils::validString(state), hasPupils = DataUtils::isValidStringOrNumber(pupilState);
    const bool keeps = state == SkinPart::PREVIOUS_VALUE;
    // "default" reads the permanent eye state of the look, so a temporary one does not count.
    if (state == SkinPart::DEFAULT_VALUE) eyes->setState(getLookAspect(character, EYE_STATE).text());
    else if (hasState) eyes->setState(keeps ? std::string_view(eyes->state()) : state);
    const Value pupils = keeps ? eyes->pupilState() : pupilState;
    if (hasPupils && !pupils.none()) eyes->setPupilState(pupils);
    return hasState || hasPupils;
}

} // namespace game::SkinUtils

/*
 * Translates a character's look between the runtime `LookData`, the saved `PlayerLook`, the
 * comma-separated look string and the legacy avatar record. The saved format is walked through its
 * described fields, whose names serve as aspect names. The string and the legacy record share one
 * table of parts and one pair of helpers, `encodePart` and `decodePart`, so a change to a part's
 * coding affects both directions. Reading a legacy string for a profile also changes that
 * profile's follower abilities.
 */
#include "game/data/character/LookConverter.h"

#include "engine/ShellApi.h"
#include "engine/util/DataUtils.h"
#include "engine/util/StringUtil.h"
#include "game/data/character/PartKeyLibrary.h"
#include "game/data/character/aspects.h"
#include "game/data/profile/ProfileData.h"
#include "platform/base/trace.h"
#include "platform/data/ascii.h"
#include "platform/files/Content.h"

#include <charconv>
#include <fmt/ranges.h>

namespace game::LookConverter {

using namespace SkinUtils;

// --- The saved format, whose fields are named after the aspects

Ref<PlayerLook> playerLookFromLookData(const LookData& look) {
    auto saved = make<PlayerLook>();
    // Copies every field by name first. Gender and the colours are then set again in their saved
    // form, so those assignments must stay after this loop.
    for (const Field* field : fieldsOf(classOf<PlayerLook>)) field->setValue(saved, look.getValue(field->name));
    const auto color = [&](std::string_view aspect) {
        // A missing colour is saved as 0.
        return look.getValue(aspect).none() ? 0 : look.getValue(aspect).number();
    };
    saved->gender = look.getValue(GENDER) == Value(GENDER_MALE) ? PlayerLook::MALE : PlayerLook::FEMALE;
    saved->skinColor = color(SKIN_COLOR);
    saved->hairColor = color(HAIR_COLOR);
    return saved;
}

LookData lookDataFromPlayerLook(const PlayerLook& saved) {
    LookData look;
    for (const Field* field : fieldsOf(classOf<PlayerLook>)) {
        const Value value = field->value(&saved);
        // Null fields are left out, so the aspect stays absent and can still be filled from
        // another look.
        if (!DataUtils::isNull(value)) look.setValue(field->name, value);
    }
    // Replaces the numeric gender that the loop has just copied with the name that runtime looks
    // use.
    look.setValue(GENDER, saved.gender == PlayerLook::MALE ? GENDER_MALE : GENDER_FEMALE);
    return look;
}

// --- The look string

namespace {
// Positions in the look string. `FieldCount` follows `Abilities` and is therefore 18; positions 4
// and 8 have no name because readers ignore them.
enum : size_t { Gender, SkinColor, HairColor, LineColor, EyeFrame = 5, Abilities = 17, FieldCount };

struct PartField {
    std::string_view aspect;
    size_t index;
    std::string_view emptyCode; // How "empty" is encoded.
};
// The indexes are part of the string format, so they must match what the other side reads. An
// empty third value means that the part has no special code, and "empty" is then written as it is.
constexpr PartField partFields[] = {{MARKS, 6, "1"},      {PANTS, 7, ""},      {SHIRT, 9, ""},  {HAIR, 10, "bald"},
                                    {MOUTH, 11, ""},      {ITEM, 12, "1"},     {PACK, 13, "1"}, {FACIAL, 14, "1"},
                                    {OVERSHIRT, 15, "1"}, {OVERPANTS, 16, "1"}};

std::string textOf(const Value& value) { return value.none() ? "null" : value.text(); }
// A look without a gender is written as "1", the same as a male one.
std::string genderOf(const LookData& look) { return look.getValue(GENDER) == Value(GENDER_FEMALE) ? "0" : "1"; }
std::string encodePart(const PartField& part, const LookData& look) {
    const std::string text = textOf(look.getValue(part.aspect));
    // Empty hair becomes "bald" and empty marks become "1", while empty pants stay "empty".
    // `decodePart` reverses this.
    return text == "empty" && !part.emptyCode.empty() ? std::string(part.emptyCode) : text;
}

// Parses the leading integer, or returns none.
Value leadingInteger(std::string_view text) {
    // `from_chars` accepts neither leading blanks nor a "0x" prefix, so both are removed first.
    // "0xFF" gives 255 and "12abc" gives 12, while text without digits or a number too large for
    // 64 bits gives none.
    text = trimmed(text);
    const bool hexadecimal = text.starts_with("0x") || text.starts_with("0X");
    if (hexadecimal) text.remove_prefix(2);
    int64_t number = 0;
    const auto read = std::from_chars(text.data(), text.data() + text.size(), number, hexadecimal ? 16 : 10);
    return read.ec == std::errc() ? Value(number) : Value();
}
// Only frame 3 counts as open. As the writer knows just 3 and 1, any other eye state comes back
// from a look string as "squint".
const char* eyeState(std::string_view frame) { return toInt(toNumber(frame)) == 3 ? "open" : "squint"; }
std::string decodePart(const PartField& part, std::string_view field) {
    const std::string text = StringUtil::lowerCase(field);
    if (part.aspect == MOUTH && text == "closed") return "2";
    return !part.emptyCode.empty() && text == part.emptyCode ? "empty" : text;
}
} // namespace

std::string getLookStringFromLookData(const LookData& look, const Value& lineColor) {
    std::vector<std::string> fields(FieldCount);
    fields[Gender] = genderOf(look);
    fields[SkinColor] = textOf(look.getValue(SKIN_COLOR));
    fields[HairColor] = textOf(look.getValue(HAIR_COLOR));
    // Uses the skin colour's text, so this must come after the skin field is set.
    fields[LineColor] = lineColor.none() ? fields[SkinColor] : lineColor.text();
    fields[4] = "100";
    fields[EyeFrame] = look.getValue(EYE_STATE) == Value("open") ? "3" : "1";
    fields[8] = "4";
    for (const PartField& part : partFields) fields[part.index] = encodePart(part, look);
    fields[Abilities] = "none:";
    return fmt::format("{}", fmt::join(fields, ","));
}

LookData lookDataFromLookString(std::string_view text) {
    const auto fields = StringUtil::split(text, ',');
    LookData look;
    // Seventeen fields are enough, because the highest index read below is 16 and the abilities
    // are not used here.
    if (fields.size() < Abilities) return trace("LookConverter :: malformed look string : {}", text), look;
    look.setValue(GENDER, fields[Gender] == "1" ? GENDER_MALE : GENDER_FEMALE);
    look.setValue(SKIN_COLOR, leadingInteger(fields[SkinColor]));
    look.setValue(HAIR_COLOR, leadingInteger(fields[HairColor]));
    look.setValue(EYE_STATE, eyeState(fields[EyeFrame]));
    for (const PartField& part : partFields) look.setValue(part.aspect, decodePart(part, fields[part.index]));
    return look;
}

// --- The legacy game

namespace {
void replaceFollowers(ShellApi& shellApi, std::string_view abilities, const Ref<ProfileData>& profile) {
    std::string follower, moxFollower;
    for (const std::string_view ability : StringUtil::split(abilities, '^')) {
        if (ability.starts_with("followed:")) follower = ability.substr(9);
        if (ability.starts_with("moxFollowed:")) moxFollower = ability.substr(12);
    }
    // Old followers go even if the string names no new one, so a string without followers leaves
    // the profile with none.
    std::erase_if(profile->specialAbilityDatas, [](const Xml& ability) {
        const std::string id = ability.attribute("id");
        return id == "Follower" || id == "Mox Follower";
    });
    if (!follower.empty())
        shellApi.loadFile(shellApi.dataPrefix() + "limited/followers/" + follower + ".xml",
                          {profile.get(),
                           [](const Content& file, Ref<ProfileData>& profile) {
                               // The ability is added when this callback runs, so callers should
                               // not expect it in the profile on return. A file without usable XML
                               // adds nothing.
                               if (file.xml()) profile->specialAbilityDatas.push_back(file.xml());
                           },
                           profile});
    if (!moxFollower.empty()) {
        Xml ability = Xml::make("specialAbility");
        ability.setAttribute("id", "Mox Follower");
        ability.append("className").setText("game.data.specialAbility.character.AddMoxFollower");
        Xml look = ability.append("parameters").append("param");
        look.setAttribute("id", "look");
        // The follower's own look travels as the text after "moxFollowed:" and becomes the
        // ability's `look` parameter.
        look.setText(moxFollower);
        ability.append("triggerable").setText("false");
        profile->specialAbilityDatas.push_back(ability);
    }
}
} // namespace

Ref<PlayerLook> playerLookFromLookString(ShellApi& shellApi, std::string_view text, const Ref<ProfileData>& profile,
                                         const PartKeyLibrary* partKeys) {
    auto fields = StringUtil::split(text, ',');
    // Short strings are padded instead of refused, so every index below exists. A padded abilities
    // field names no follower, but the profile's old followers are still removed.
    fields.resize(std::max<size_t>(fields.size(), FieldCount), "undefined");
    auto look = make<PlayerLook>();
    look->gender = toInt(leadingInteger(fields[Gender]).number());
    look->skinColor = leadingInteger(fields[SkinColor]).number();
    look->hairColor = leadingInteger(fields[HairColor]).number();
    look->eyeState = eyeState(fields[EyeFrame]);
    look->eyes = "";
    for (const PartField& part : partFields) {
        const auto label = [&](const std::string& value) {
            return partKeys ? partKeys->checkForLabel(part.aspect, value) : value;
        };
        // The code for an empty part is not a frame number.
        const std::string field(fields[part.index]);
        // For marks, "1" must become "empty" before the label lookup, or it would be looked up as
        // frame 1. Parts without such a code are looked up first, so that a mouth label "closed"
        // can still turn into "2".
        fieldNamed(classOf<PlayerLook>, part.aspect)
            ->setValue(look, part.emptyCode.empty() ? decodePart(part, label(field)) : label(decodePart(part, field)));
    }
    replaceFollowers(shellApi, fields[Abilities], profile);
    return look;
}

void applyLookDataToLegacyRecord(const LookData& look, const Value& lineColor, ValueMap& record) {
    record["gender"] = genderOf(look);
    record["skinColor"] = look.getValue(SKIN_COLOR);
    record["hairColor"] = look.getValue(HAIR_COLOR);
    // Without a line colour the record keeps the one it has, unlike the look string, which falls
    // back to the skin colour.
    if (!lineColor.none()) record["lineColor"] = lineColor;
    // Each key is the aspect's name followed by "Frame", and the value uses the same codes as the
    // look string.
    for (const PartField& part : partFields) record[std::string(part.aspect) + "Frame"] = encodePart(part, look);
}

} // namespace game::LookConverter

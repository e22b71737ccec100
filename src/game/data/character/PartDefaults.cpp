/*
 * Holds the colour palettes and each gender's part lists, and draws from them to build random
 * looks. The constructor reads the lists once and puts a fallback in place of each missing one, so
 * that randomLookData() has something to pick from for each aspect.
 */
#include "game/data/character/PartDefaults.h"

#include "engine/ShellApi.h"
#include "engine/util/ArrayUtils.h"
#include "engine/util/DataUtils.h"
#include "game/data/character/aspects.h"
#include "platform/base/Error.h"

namespace game {

namespace {

// Each name plus "Boy" or "Girl" is an element of the file, such as hairGirl, and the bare name is
// the key in both part maps. An aspect added here needs a default part too, or its fallback is an
// empty id.
constexpr std::string_view randomAspects[] = {SkinUtils::MARKS, SkinUtils::MOUTH, SkinUtils::FACIAL,
                                              SkinUtils::HAIR,  SkinUtils::PANTS, SkinUtils::SHIRT};

// A list without entries yields the fallback, so the result is empty only if the fallback is.
std::vector<double> parsePalette(const Xml& list, std::vector<double> fallback) {
    std::vector<double> colors;
    for (const std::string& entry : DataUtils::getArray(list)) colors.push_back(DataUtils::getNumber(entry));
    return colors.empty() ? fallback : colors;
}

} // namespace

PartDefaults::PartDefaults(const Xml& file)
    : skinColors(parsePalette(file.child("skinColors"), {0xFFCC99, 0xF5CD70, 0xD89210, 0x8E3D06, 0xFFDFD5})),
      hairColors(parsePalette(file.child("hairColors"), {0xFFCC99, 0xF5CD70, 0xD89210, 0x8E3D06, 0xFFFF00, 0xFFCC33,
                                                         0xFF3300, 0xCCCCCC, 0x522303, 0x351602})) {
    for (const std::string_view aspect : randomAspects) {
        // The fallback is a list of one. Without hairBoy, boys get hair "1", and without hairGirl,
        // girls get "2"; marks and facial fall back to "empty" for both.
        const auto list = [&](const char* suffix, std::string_view gender) {
            return DataUtils::useArray(file.child(std::string(aspect) + suffix),
                                       {std::string(SkinUtils::getDefaultPart(aspect, gender))});
        };
        boyParts_[aspect] = list("Boy", SkinUtils::GENDER_MALE);
        girlParts_[aspect] = list("Girl", SkinUtils::GENDER_FEMALE);
    }
}

Ref<PartDefaults> PartDefaults::of(const ShellApi& shellApi) {
    const Ref<PartDefaults> registered = shellApi.getManager<PartDefaults>();
    // Without a registered manager, each call builds another object, which has the fallback lists
    // only.
    return registered ? registered : make<PartDefaults>();
}

LookData PartDefaults::randomLookData(std::string_view gender) const {
    using namespace SkinUtils;
    using ArrayUtils::getRandomElement;
    if (!DataUtils::validString(gender)) gender = getRandomElement<std::string_view>({GENDER_MALE, GENDER_FEMALE});
    // Past this check the gender is one of the two, so the choice of map below can take anything
    // but male as female.
    if (gender != GENDER_MALE && gender != GENDER_FEMALE)
        throw Error("PartDefaults :: randomLookData() :: A gender of " + std::string(gender) + " is invalid");

    LookData look;
    look.setValue(GENDER, gender);
    look.setValue(SKIN_COLOR, getRandomElement(skinColors));
    look.setValue(HAIR_COLOR, getRandomElement(hairColors));
    look.setValue(EYE_STATE, getRandomElement<std::string_view>({"open", "squint"}));
    // If hairGirl is "2, 2, braids", "2" comes up two times in three.
    for (const auto& [aspect, ids] : gender == GENDER_MALE ? boyParts_ : girlParts_)
        look.setValue(aspect, getRandomElement(ids));
    return look;
}

} // namespace game

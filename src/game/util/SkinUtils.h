#pragma once
// Reads and changes what a character wears. For an entity without a Skin, nothing happens.
//
//     await(SkinUtils::setSkinPart(rita, SkinUtils::ITEM, "umbrella", {.permanent = false}));
//     SkinUtils::applyLook(twin, *SkinUtils::getLook(rita));

#include "game/data/character/LookData.h"
#include "platform/base/Done.h"
#include "vessa/Entity.h"

#include <array>
#include <optional>

namespace engine {
class Group;
class ShellApi;
} // namespace engine
namespace game {
class SkinPart;
}

namespace game::SkinUtils {

// --- The ids of the aspects of a look
constexpr std::string_view GENDER = "gender", SKIN_COLOR = "skinColor", HAIR_COLOR = "hairColor",
                           EYE_STATE = "eyeState", EYES = "eyes", MARKS = "marks", MOUTH = "mouth", FACIAL = "facial",
                           HAIR = "hair", PANTS = "pants", SHIRT = "shirt", OVERPANTS = "overpants",
                           OVERSHIRT = "overshirt", ITEM = "item", ITEM2 = "item2", PACK = "pack";
constexpr std::string_view BODY = "body", HEAD = "head", FOOT1 = "foot1", FOOT2 = "foot2", HAND1 = "hand1",
                           HAND2 = "hand2";
constexpr std::string_view GENDER_MALE = "male", GENDER_FEMALE = "female";

// The aspects that are read from a skin and saved.
inline constexpr std::array LOOK_ASPECTS = {GENDER, SKIN_COLOR, HAIR_COLOR, EYE_STATE, EYES,      MARKS, MOUTH, FACIAL,
                                            HAIR,   PANTS,      SHIRT,      OVERPANTS, OVERSHIRT, ITEM,  PACK};
inline constexpr std::array PARTS = {EYES, MARKS, MOUTH, FACIAL, HAIR, PANTS, SHIRT, OVERPANTS, OVERSHIRT, ITEM, PACK};
// The parts that every character must wear.
inline constexpr std::array PARTS_REQUIRED = {EYES, MOUTH, HAIR, PANTS, SHIRT};

[[nodiscard]] bool isRequired(std::string_view aspect);
// Returns the default part for an aspect, or "" if the aspect is not a part.
[[nodiscard]] std::string_view getDefaultPart(std::string_view aspect, std::string_view gender = "");

// --- Whole looks. Permanent values are saved with the player; temporary ones can be reverted.
// Completes when the look is shown.
Done applyLook(const Ref<Entity>& character, const LookData& look, bool permanent = true);
// Takes a look off again: temporary values are reverted, and permanent ones are removed.
void removeLook(const Ref<Entity>& character, const LookData& look, bool permanent = true);
[[nodiscard]] std::optional<LookData> getLook(const Ref<Entity>& character, bool permanent = true);
// Returns the look of the player's entity, or else that of the active profile.
[[nodiscard]] std::optional<LookData> getPlayerLook(const ShellApi& shellApi, bool permanent = true);
// Saves the permanent look, if the character has a Profile.
void saveLook(const Ref<Entity>& character);
// An empty gender is drawn at random.
LookData setRandomSkin(const Ref<Entity>& character, std::string_view gender = "");
void setRandomSkinColors(const Ref<Entity>& character);
// Writes a look as the parameter list of the legacy game.
[[nodiscard]] std::string lookToString(const LookData& look);

// --- Single aspects
struct WearOptions {
    bool permanent = true;
    bool lock = false; // Later values are refused until SkinPart::lock is cleared.
};
// Completes when the value is shown or has been given up.
Done setSkinPart(const Ref<Entity>& character, std::string_view aspect, const Value& value,
                 const WearOptions& options = {});
// Refuses required parts and aspects that are not parts.
void emptySkinPart(const Ref<Entity>& character, std::string_view aspect, bool permanent = true);
void hideSkinParts(const Ref<Entity>& character, const std::vector<std::string_view>& aspects, bool hide = true);

[[nodiscard]] Ref<SkinPart> getSkinPart(const Ref<Entity>& character, std::string_view aspect);
[[nodiscard]] Ref<Entity> getSkinPartEntity(const Ref<Entity>& character, std::string_view aspect);
// Returns none if the character lacks the aspect.
[[nodiscard]] Value getLookAspect(const Ref<Entity>& character, std::string_view aspect, bool permanent = true);
// Compares loosely with the worn value, so 2 equals "2".
[[nodiscard]] bool hasSkinValue(const Ref<Entity>& character, std::string_view aspect, const Value& value);

// Sets an EyeState, a PupilState or both. The state "default" is that of the look, and "previous" applies the present
// ones again. Returns false if the character has no eyes or nothing is given.
bool setEyeStates(const Ref<Entity>& character, std::string_view state, const Value& pupilState = {});

} // namespace game::SkinUtils

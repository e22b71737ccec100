#pragma once
// The aspects of a look, by the ids that data use.

#include <array>
#include <string_view>

namespace game::SkinUtils {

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

} // namespace game::SkinUtils

#pragma once
// Reads and changes what a character wears. For an entity without a Skin, nothing happens.
//
//     await(SkinUtils::setSkinPart(rita, SkinUtils::ITEM, "book", {.permanent = false}));
//     SkinUtils::applyLook(twin, *SkinUtils::getLook(rita));

#include "game/data/character/LookData.h"
#include "game/data/character/aspects.h"
#include "platform/base/Done.h"
#include "vessa/Entity.h"

#include <optional>

namespace engine {
class Group;
class ShellApi;
} // namespace engine
namespace game {
class SkinPart;
}

namespace game::SkinUtils {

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

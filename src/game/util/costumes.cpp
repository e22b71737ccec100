/*
 * Puts costumes on the player and takes them off, and keeps in the profile's coveredParts, by
 * aspect, what he wore below ("own") and what hides it ("cover"). Putting on compares the looks
 * before and after to fill these records; taking off uses them up through uncoverPart. Both then
 * save the resulting look.
 */
#include "game/util/costumes.h"

#include "engine/ShellApi.h"
#include "game/data/profile/ProfileData.h"
#include "game/util/SkinUtils.h"

namespace game {

namespace {

// Of two costumes worn one over the other, neither counts as the player's own.
void coverPart(ProfileData& profile, std::string_view aspect, const Value& own, const Value& cover) {
    if (own.equals(cover)) return;
    // If hair 3 is covered by 7, the record is own 3, cover 7. If 9 then covers 7, the 7 is
    // recognised as a cover, so own stays 3 and only the cover becomes 9.
    Value& covered = profile.coveredParts[aspect];
    if (!covered["cover"].equals(own)) covered["own"] = own;
    covered["cover"] = cover;
}

} // namespace

LookData costumeOf(std::initializer_list<std::pair<std::string_view, Value>> parts) {
    LookData look;
    for (const auto& [aspect, part] : parts) look.setValue(aspect, part);
    return look;
}

Done putOnCostume(ShellApi& shellApi, const LookData& costume) {
    const std::optional<LookData> before = SkinUtils::getLook(shellApi.player);
    if (!before) return Done::nextFrame();
    const Done shown = SkinUtils::applyLook(shellApi.player, costume);
    // The look is read back because uncoverPart later compares the cover with what is really worn,
    // not with what was asked for.
    const LookData after = *SkinUtils::getLook(shellApi.player);
    for (const auto& [aspect, part] : costume.lookAspects())
        coverPart(*shellApi.currentProfile(), aspect, before->getValue(aspect), after.getValue(aspect));
    shellApi.saveLook(after);
    return shown;
}

void takeOffCostume(ShellApi& shellApi, const LookData& costume) {
    // This must be read before removeLook, since uncoverPart needs the parts still worn.
    const std::optional<LookData> before = SkinUtils::getLook(shellApi.player);
    if (!before) return;
    SkinUtils::removeLook(shellApi.player, costume);
    LookData own;
    for (const auto& [aspect, part] : costume.lookAspects())
        own.setValue(aspect, uncoverPart(*shellApi.currentProfile(), aspect, before->getValue(aspect)));
    SkinUtils::applyLook(shellApi.player, own);
    shellApi.saveLook(*SkinUtils::getLook(shellApi.player));
}

Value uncoverPart(ProfileData& profile, std::string_view aspect, const Value& worn) {
    // A copy, because the next line erases the entry.
    const Value parts = std::as_const(profile.coveredParts)[aspect];
    profile.coveredParts.erase(aspect);
    return !parts.none() && parts["cover"].equals(worn) ? parts["own"] : Value();
}

} // namespace game

/*
 * Fills in a centred popup with the player's name, island, stars and figure. Each star clip and
 * the stored values that decide its colour share a number from 1 to STAR_COUNT, so the art and the
 * saved data must use the same numbering.
 */
#include "game/ui/hud/ReportCard.h"

#include "engine/ShellApi.h"
#include "game/data/profile/ProfileData.h"
#include "game/group/CharacterGroup.h"
#include "game/managers/LanguageManager.h"
#include "game/util/SkinUtils.h"
#include "game/util/TextUtils.h"

namespace game {

ReportCard::ReportCard(Container* container) : Popup({.art = "ui/popups/reportCard", .layout = CENTER}, container) {
    id = "reportCard";
}

void ReportCard::build() {
    std::string island = shellApi->languageManager()->get("island.islandName", shellApi->islandName);
    // "Moon" becomes "Moon Island", while "Moon Island" stays as it is. The search is
    // case-sensitive.
    if (island.find("Island") == std::string::npos) island += " Island";
    write("charName", "GhostKid AOE", shellApi->currentProfile()->avatarName());
    write("island", "Anime Ace", island);

    for (int n = 1; n <= STAR_COUNT; ++n) {
        const std::string number = std::to_string(n);
        const Thing star = clip("star" + number);
        // Gold is asked first and so wins if both values are stored. With neither, the star is
        // left on the frame that it had.
        if (stored("got_gold_star_" + number)) star.stop("gold");
        else if (stored("got_silver_star_" + number)) star.stop("silver");
    }

    loadCloseButton({.inset = {content->x() + 0.05 * content->width(), content->y() + 25}});
    addAvatar();
}

void ReportCard::write(std::string_view fieldName, const std::string& font, const std::string& text) {
    const Ref<TextField> label = TextUtils::refreshText(field(fieldName), font);
    label->setMultiline(true);
    label->setAutoSize(AutoSize::Center);
    label->setText(text);
}

void ReportCard::addAvatar() {
    const Ref<CharacterGroup> characters = CharacterGroup::of(*this);
    const std::optional<LookData> look = SkinUtils::getPlayerLook(*shellApi);
    const Ref<Container> place = content->child<Container>("playerPos");
    // The figure is optional: if the group, the look or the place is missing, the card appears
    // without it.
    if (characters && look && place)
        characters->createDummy("player", *look, {.scale = 0.5, .container = place, .group = this});
}

} // namespace game

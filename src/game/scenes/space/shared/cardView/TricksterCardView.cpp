/*
 * Shows eight tricksters on two pages of four and marks those whose capture is stored. Building
 * connects both arrows to the same method that draws a page, then opens the second page if
 * somebody on it has been caught.
 */
#include "game/scenes/space/shared/cardView/TricksterCardView.h"

#include "platform/display/Clip.h"

#include <algorithm>
#include <span>

namespace game::space {

namespace {
// The position is also the number of the picture, tr0 to tr7, so the order must match the artwork.
constexpr std::string_view tricksters[] = {SpaceNames::PURPLE_TRICKSTER,      SpaceNames::YELLOW_TRICKSTER,
                                           SpaceNames::LIGHT_GREEN_TRICKSTER, SpaceNames::ORANGE_TRICKSTER,
                                           SpaceNames::PINK_TRICKSTER,        SpaceNames::RED_TRICKSTER,
                                           SpaceNames::BLUE_TRICKSTER,        SpaceNames::DARK_GREEN_TRICKSTER};
constexpr int slots = 4; // On each page.
} // namespace

void TricksterCardView::build(CardItem&) {
    button("content.left", &TricksterCardView::showPage, 0);
    button("content.right", &TricksterCardView::showPage, 1);
    const auto isCaught = [this](std::string_view id) { return stored(caught(id)); };
    showPage(std::ranges::any_of(std::span(tricksters).last(slots), isCaught) ? 1 : 0);
}

void TricksterCardView::showPage(int page) {
    art->child<Clip>("content")->gotoAndStop(page + 1);
    // Page 1 covers the slots 4 to 7. A slot without a picture is skipped.
    for (int slot = page * slots; slot < (page + 1) * slots; ++slot)
        if (const Ref<Clip> picture = art->child<Clip>("content.tr" + std::to_string(slot)))
            picture->gotoAndStop(stored(caught(tricksters[slot])) ? 2 : 1);
    art->child<Clip>("content.left")->setVisible(page == 1);
    art->child<Clip>("content.right")->setVisible(page == 0);
}

} // namespace game::space

/*
 * Goes through eight numbered charms and hands each one to burst(); a charm whose event is not
 * stored is then turned into an outline.
 */
#include "game/scenes/film/shared/BraceletContentView.h"

#include "platform/display/Container.h"

namespace game::film {

void BraceletContentView::build(CardItem& card) {
    for (int act = 1; act <= 8; ++act) {
        const std::string charm = GOT_CHARM + std::to_string(act);
        burst(card, "content", charm, 1, false);
        if (!stored(charm)) showOutline(*art->child<Container>("content." + charm));
    }
}

void BraceletContentView::showOutline(Container& charm) {
    // The knockout leaves out the charm itself and keeps just the glow around it.
    charm.setFilters(
        {{.kind = Filter::Glow, .color = 0xFFF5F501, .blurX = 6, .blurY = 6, .strength = 20, .knockout = true}});
}

} // namespace game::film

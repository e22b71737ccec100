/*
 * Loads the art named by a card's parameter, swaps it for the previous art and has build() set it
 * up, in one story that create() returns as its Done.
 */
#include "game/cards/CardContentView.h"

#include "engine/util/DataUtils.h"
#include "game/cards/CardItem.h"
#include "platform/display/Clip.h"

namespace game {

Done CardContentView::create(CardItem& card) { return showArt(&card); }

Story CardContentView::showArt(Ref<CardItem> card) {
    const std::vector<std::string> file{DataUtils::getString(card->cardData->cardClassParams.byId("asset"))};
    if (file.front().empty()) co_return;
    await(loadFiles(file));
    const Ref<Clip> loaded = getAsset(file.front()).clip();
    if (!loaded) co_return;
    // The old art goes only now, so it stays on screen during the load and also if the new file is
    // missing.
    if (art) art->removeFromParent();
    art = groupContainer->add(loaded);
    build(*card);
}

// Until some art has been loaded, names are looked up in the group's own container.
Ref<Container> CardContentView::artHolding(std::string_view) const { return art ? art : groupContainer; }

} // namespace game

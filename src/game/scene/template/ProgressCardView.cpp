/*
 * Finds the marks in a card's art and decides from stored events whether each is missing, new or
 * already seen. Stars are left to MoxRoredorScene, while clips that draw themselves are handled
 * here.
 */
#include "game/scene/template/ProgressCardView.h"

#include "game/cards/CardItem.h"
#include "game/scene/template/MoxRoredorScene.h"
#include "platform/base/trace.h"

#include <fmt/core.h>

namespace game {

void ProgressCardView::burst(CardItem& card, std::string_view holder, std::string_view event, double delay, bool hide) {
    // Holder "charms" and event "lion" give the path "charms.lion".
    const std::string path = fmt::format("{}.{}", holder, event);
    const Ref<Container> mark = art->child<Container>(path);
    if (!mark) return warning("no mark \"{}\" in the art of {}", path, card.itemId);
    MoxRoredorScene::createStarExplosion(*this, mark, &card, delay, hide);
}

bool ProgressCardView::draw(CardItem& card, std::string_view clip, const std::string& event,
                            const std::string& shownEvent) {
    const Thing mark = this->clip(clip);
    if (!stored(event)) {
        remove(mark);
        return false;
    }
    // Frames count from 0, so a clip of 10 rests on 9. The max() keeps an empty clip from asking
    // for frame -1.
    if (stored(shownEvent)) mark.stop(std::max(mark.frameCount() - 1, 0));
    else {
        card.cardData->dontBitmap = true; // Its card flies as it is, so that the mark can move.
        mark.play();
        store(shownEvent);
    }
    return true;
}

} // namespace game

/*
 * Shows what was delivered here earlier when the scene loads, and accepts further things when the
 * player uses them. A thing without a clip here is refused, and stays with the player.
 */
#include "game/scenes/film/shared/StarTrailer.h"

namespace game::film {

void StarTrailer::loaded() {
    FilmScene::loaded();
    for (const std::string item : DELIVERIES)
        if (hasClip(item)) clip(item).show(stored(DELIVERED + item));
}

Story StarTrailer::useDelivery(std::string item) {
    if (!hasClip(item)) {
        await(inventoryClosed());
        await(player().say("wrong"));
        co_return;
    }
    // Everything is recorded before the card begins to fly, so leaving during the flight does not
    // undo the delivery.
    store(DELIVERED + item);
    store(ITEM_DELIVERED);
    take(item);
    forget(HAVE_ITEM + item);
    const Thing place = clip(item);
    const auto locked = lockControls() + lockCamera(place);
    await(flyCard(item, place));
    place.show();
    await(sound("effects/ping01.mp3"));
}

} // namespace game::film

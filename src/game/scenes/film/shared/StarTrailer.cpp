#include "game/scenes/film/shared/StarTrailer.h"

namespace game::film {

void StarTrailer::loaded() {
    FilmScene::loaded();
    for (const std::string item : DELIVERIES) {
        if (!hasClip(item)) {
            on(item, &StarTrailer::refuse);
            continue;
        }
        clip(item).show(stored(DELIVERED + item));
        on(item, &StarTrailer::deliver);
    }
}

// The card's button announces the item's name.
Story StarTrailer::deliver(std::string item) {
    if (!has(item)) co_return;
    store(DELIVERED + item);
    take(item);
    const Thing place = clip(item);
    const auto locked = lockControls() + lockCamera(place);
    await(flyCard(item, place));
    place.show();
    await(sound("effects/ping01.mp3"));
}

Story StarTrailer::refuse() {
    await(inventoryClosed());
    player().say("wrong");
}

} // namespace game::film

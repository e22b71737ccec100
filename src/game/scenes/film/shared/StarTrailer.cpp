#include "game/scenes/film/shared/StarTrailer.h"

#include "game/scene/tapping.h"

namespace game::film {

void StarTrailer::loaded() {
    FilmScene::loaded();
    for (const std::string item : DELIVERIES) {
        if (!hasClip(item)) continue;
        clip(item).show(stored(DELIVERED + item));
        if (has(item)) showPlace(item);
    }
}

void StarTrailer::showPlace(const std::string& item) {
    constexpr double faint = 0.4;
    const Thing place = clip(item);
    place.show();
    place.setAlpha(faint);
    setTappable(place);
    place.onClick(this, &StarTrailer::announce, item);
}

Story StarTrailer::useDelivery(std::string item) {
    if (!hasClip(item)) {
        await(inventoryClosed());
        await(player().say("wrong"));
        co_return;
    }
    store(DELIVERED + item);
    take(item);
    const Thing place = clip(item);
    setTappable(place, false);
    const auto locked = lockControls() + lockCamera(place);
    await(flyCard(item, place));
    place.setAlpha(1);
    await(sound("effects/ping01.mp3"));
}

} // namespace game::film

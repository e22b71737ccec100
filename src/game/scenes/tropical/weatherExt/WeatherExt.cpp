#include "game/scenes/tropical/weatherExt/WeatherExt.h"

namespace game::tropical {

static constexpr const char* cronies[] = {"lucy", "dave", "kat"};

void WeatherExt::loaded() {
    TropicalScene::loaded();
    if (stored(STOPPED_BOB_A_JOB)) {
        remove(character("princessEmily")); // She celebrates on the beach.
        removePippin();
    }
    if (!stored(INSIDE_HIDEOUT)) on(INSIDE_HIDEOUT, &WeatherExt::goInside);
    else
        for (const char* crony : cronies) remove(character(crony));
}

Story WeatherExt::goInside() {
    const auto locked = lockControls();
    std::vector<Done> inside;
    for (const char* crony : cronies)
        if (character(crony)) inside.push_back(enter(character(crony)));
    await(all(inside));
}

Story WeatherExt::enter(Character crony) {
    constexpr Point entrance{1670, 505};
    await(crony.walkTo(entrance));
    remove(crony);
}

} // namespace game::tropical

#include "game/scenes/film/shared/weatherButton.h"

namespace game::film {

Story weatherButton(ScriptedGroup& scene, std::string item, std::string found) {
    constexpr char SEARCH[] = "began_finding_buttons";
    const Thing button = scene.thing(item);
    if (!button || scene.stored(found)) co_return; // Whoever has it does not see it again.
    if (!scene.stored(SEARCH)) {
        button.setPresent(false);
        await(scene.event(SEARCH));
        button.setPresent(true);
    }
    await(scene.event("gotItem_" + item));
    scene.store(found);
}

} // namespace game::film

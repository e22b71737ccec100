/*
 * Keeps a button out of the scene until the search has begun, waits for its gotItem_ event, and
 * then stores the event that the caller has named.
 */
#include "game/scenes/film/shared/weatherButton.h"

#include "game/scenes/film/FilmEvents.h"

namespace game::film {

Story weatherButton(ScriptedGroup& scene, std::string item, std::string found) {
    const Thing button = scene.thing(item);
    if (!button || scene.stored(found)) co_return; // Whoever has it does not see it again.
    if (!scene.stored(FilmNames::BEGAN_BUTTONS)) {
        button.setPresent(false);
        await(scene.event(FilmNames::BEGAN_BUTTONS));
        button.setPresent(true);
    }
    await(scene.event("gotItem_" + item));
    scene.store(found);
}

} // namespace game::film

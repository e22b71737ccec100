/*
 * Plays the farewell with the controls locked throughout, paced by the events "walk_off" and
 * "end_outro". When the island has been completed and the end popup is gone, it goes on to the
 * caves.
 */
#include "game/scenes/ice/outro/Outro.h"

#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/scenes/ice/caves/Caves.h"

namespace game::ice {

namespace {
constexpr Point home{0, 1250};
constexpr double trudging = 200;
} // namespace

void Outro::loaded() {
    IceScene::loaded();
    for (const char* friendly : {"char4", "finn", "dylan", "pink", "otto"}) setTappable(character(friendly), false);
    sayGoodbye();
}

Story Outro::sayGoodbye() {
    const auto locked = lockControls();
    {
        const Character professor = character("char2");
        const auto watched = lockCamera(professor);
        professor.say("grrr");
        await(event("walk_off"));
        for (const char* loser : {"char1", "char2", "char3"}) walkOff(character(loser), home, {.speed = trudging});
        // The three walk off together and aren't awaited; the camera stays with the professor for
        // 2 seconds.
        await(wait(2));
    }
    character("char4").say("thanks");
    await(event("end_outro"));
    // Must be stored before the caves load, as they show their "summer" clip by it.
    store(SAW_SUMMER);
    await(completeIsland());
}

void Outro::endPopupRemoved() { goTo<Caves>(); }

} // namespace game::ice

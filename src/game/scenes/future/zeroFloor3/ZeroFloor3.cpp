/*
 * Adds the player's own case to the exhibition once PLAYER_OPEN is stored, and hides its play
 * button until then. With the case open, meetSerena() hands over the time lock.
 */
#include "game/scenes/future/zeroFloor3/ZeroFloor3.h"

#include "engine/ShellApi.h"
#include "game/scene/staging.h"
#include "game/util/costumes.h"

namespace game::future {

void ZeroFloor3::loaded() {
    ExhibitionFloor::loaded();
    std::vector<std::string> people{ZARAVA, NATALIE};
    if (stored(PLAYER_OPEN)) people.push_back(PLAYER);
    else clip("playerPlayBtn").hide();
    setupExhibition(people);
    if (stored(std::string(SAVED) + PLAYER)) nestedClip(clip("playerCurtain"), "hiding").hide(); // Zendell is sorry.
    // Comes again on each visit until the player has the card.
    if (stored(PLAYER_OPEN) && !has(TIME_LOCK)) meetSerena();
}

Story ZeroFloor3::meetSerena() {
    const auto locked = lockControls();
    const Character serena = character("serena");
    await(player().walkTo({serena.x() - 130, player().y()}, {.face = Facing::Right}));
    await(serena.sayCurrent());
    // Card and costume run side by side; the card is awaited last, so the controls stay locked
    // until both are done.
    const Done card = give(TIME_LOCK);
    await(putOnCostume(*shellApi, costumeOf({{"overshirt", "recycling"}})));
    await(card);
}

} // namespace game::future

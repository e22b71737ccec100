/*
 * Lets stored progress decide what the cliff offers. Until the player has the glow stick, the
 * binoculars open a quiz that earns it. Once CAVE_DOOR_OPEN is stored, reaching the chair leads to
 * the guard, and the RIDE_GONDOLA event starts the lift. The ride ends by changing to
 * ParkEntrance, which plays the rest of the descent.
 */
#include "game/scenes/family/parkCaveExt/ParkCaveExt.h"

#include "game/scene/giving.h"
#include "game/scene/reminding.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/scenes/family/parkCaveExt/Binoculars.h"
#include "game/scenes/family/parkEntrance/ParkEntrance.h"

namespace game::family {

namespace {

constexpr char binocularsId[] = "binocularsInteraction";
constexpr Point END_TARGET{-50, 1540}; // Where the chair leaves the scene.

} // namespace

void ParkCaveExt::loaded() {
    FamilyScene::loaded();
    setUpBinoculars();
    clip("cascade").play();
    if (stored(CAVE_DOOR_OPEN)) {
        clip("chair").onReached(this, &ParkCaveExt::askForRide);
        if (!stored(RODE_GONDOLA)) findGuard();
    }
    // Both handlers must be in place before the announcement below, which restarts a ride.
    on(LOOK_IN_BINOCULARS, &ParkCaveExt::enableBinoculars);
    on(RIDE_GONDOLA, &ParkCaveExt::rideGondola);

    if (stored(RIDE_GONDOLA)) { // The last ride was broken off.
        player().put(clip("chair"));
        announce(RIDE_GONDOLA);
    }
}

void ParkCaveExt::setUpBinoculars() {
    const Thing binoculars = thing(binocularsId);
    const bool worksLift = stored(CAVE_DOOR_OPEN); // Then the guard works the lift, but her light can still be won.
    if (worksLift) character("guard").setCurrent(CAVE_DOOR_OPEN);
    if (has(GLOW_STICK)) return remove(binoculars);

    if (!worksLift) character("guard").setCurrent("quest");
    binoculars.onReached(this, &ParkCaveExt::lookInBinoculars);
    const bool isAsked = stored(LOOK_IN_BINOCULARS) || comesBack(*this); // Whoever comes back hears her from afar.
    setTappable(binoculars, worksLift || isAsked);
}

void ParkCaveExt::enableBinoculars() {
    // The binoculars are removed once the light is won, so the lookup may find nothing.
    if (const Thing binoculars = thing(binocularsId)) setTappable(binoculars);
}

Story ParkCaveExt::lookInBinoculars() {
    player().face(Facing::Left);
    const auto view = open<Binoculars>();
    const Done removed = awaited(view->removed);
    // `won` comes while the view is still open, `removed` alone if it closes early. `complete`
    // tells the two apart.
    await(any(view->won, removed));
    if (!view->complete) {
        character("guard").say("try again");
        co_return;
    }
    remove(thing(binocularsId));
    await(thankWith(*this, GLOW_STICK, character("guard"), "well done", removed));
    if (stored(CAVE_DOOR_OPEN)) character("guard").setCurrent(CAVE_DOOR_OPEN);
    else character("guard").say("cave");
}

// She waits by the lift, above the cave. A player who has quit meanwhile starts at its foot.
void ParkCaveExt::findGuard() {
    const Character guard = character("guard");
    // Y grows downwards: a player more than 100 below her is told the way up, any other is called
    // over.
    if (player().y() > guard.y() + 100) player().say("way up");
    else invite(guard, "up here");
}

void ParkCaveExt::askForRide() { approach(character("guard")); }

Story ParkCaveExt::rideGondola() {
    // Stored before the ride, so that the entrance counts it even if the player leaves halfway.
    store(RODE_GONDOLA);
    const auto locked = lockControls();
    const Thing chair = clip("chair");
    const std::vector<Point> leap{{chair.x() + 100, chair.y() - 200}, {chair.x(), chair.y()}};
    // The path rises over the chair and comes down into it. The four-second limit keeps a blocked
    // path from holding up the ride.
    await(any(player().walkPath(leap, {.minTargetDelta = Point{100, 100}}), wait(4)));
    player().face(Facing::Left);
    await(rideOn(player(), chair));
    sound("effects/chair_lift.mp3");
    await(chair.move(5, {.x = END_TARGET.x, .y = END_TARGET.y, .ease = Ease::Linear}));
    // RIDE_GONDOLA is not forgotten here, since ParkEntrance does that after its own part of the
    // ride.
    goTo<ParkEntrance>({.x = 2750, .y = 300});
}

} // namespace game::family

/*
 * Sets up the place before the door according to what has been stored. While the dinosaur has not
 * been moved, two stories run side by side: wakeDinosaur waits for a touch on the head, and snore
 * repeats its sound. Both depend on the same stored flag, which wakeDinosaur sets and which ends
 * the snoring.
 */
#include "game/scenes/film/costume/Costume.h"

namespace game::film {

namespace {
constexpr char DINOSAUR_MOVED[] = "costume_dino_moved";
}

void Costume::loaded() {
    FilmScene::loaded();
    setUpArcade("L4S5_matchcard_Ainteraction");
    clip("busStop").stop(stored("bus_2") ? 1 : 0);
    if (!stored("bus_2")) clip("busStop").leadsTo(character("gus"));
    if (stored(DINOSAUR_MOVED)) {
        clip("dinosaur").stop("End");
        thing("headPlatformUp").setPresent(false);
    } else {
        wakeDinosaur();
        snore();
    }
}

Story Costume::snore() {
    constexpr double breath = 6, earshot = 900;
    const Thing dinosaur = clip("dinosaur");
    // The flag is tested before each breath, so no snore begins after the dinosaur has been woken.
    while (!stored(DINOSAUR_MOVED)) {
        if (std::abs(dinosaur.x() - player().x()) < earshot) sound("effects/snore_01.mp3");
        await(wait(breath));
    }
}

Story Costume::wakeDinosaur() {
    const Thing head = thing("headPlatformUp"), headOnGround = thing("headPlatformDown"), dinosaur = clip("dinosaur");
    // The head has two platforms, and one at a time is present: the upper one until the touch, the
    // lower one after it.
    headOnGround.setPresent(false);
    await(head.touched());
    // Stored before the animation, so whoever leaves in the middle of it finds the dinosaur moved
    // when he returns.
    store(DINOSAUR_MOVED); // Opens the door.
    hush();                // Cleo may still be asking for it.
    head.setPresent(false);
    headOnGround.setPresent(true);
    sound("effects/balloon_pop_02.mp3");
    sound("effects/steam.mp3");
    dinosaur.play();
    await(dinosaur.reaches("End"));
    dinosaur.stop("End");
    sayInTurn(character("director"));
}

} // namespace game::film

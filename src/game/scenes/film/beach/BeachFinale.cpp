/*
 * Plays the ending as one chain, in which fishForBattery awaits each step: the film about
 * Lobzilla, the ride home on the wave, and the opening of the battery. The steps hand over on a
 * dark screen, so whatever fades out relies on the next step to fade in again. The controls stay
 * locked from the first step to the last.
 */
#include "engine/ShellApi.h"
#include "game/scene/staging.h"
#include "game/scenes/film/beach/Beach.h"
#include "platform/display/Clip.h"

// The fifth stunt stops Lobzilla. Then the player comes home on a wave, and Vidodovo gets his last charm.

namespace game::film {

namespace {
constexpr Point filmSize{640, 480}, shore{7550, 900};
} // namespace

// Whoever leaves from here on finds Vidodovo waiting for his bracelet.
Story Beach::fishForBattery() {
    winCharm();
    const auto watching = lockControls();
    await(fadeOut());
    announce("go_fishing");
    // No stunt has the number -1, so all three groups of props are hidden.
    layOutProps(-1);
    player().hide();
    player().put({7500, 1040});
    const Ref<Clip> file = getAsset("StopLobzilla.swf").clip();
    // Without the file or its "content" the film is left out, and surfHome fades in from the same
    // darkness.
    if (const Ref<Clip> art = file ? file->child<Clip>("content") : nullptr) await(stopLobzilla(art));
    await(surfHome());
    await(openBattery());
}

Story Beach::stopLobzilla(Ref<Clip> art) {
    const Thing film = addArt(art, overlayContainer);
    const Point screen = shellApi->viewport();
    // The smaller ratio keeps the whole film in view, and the rest becomes an even margin. A
    // viewport of 960 by 640 gives min(1.5, 1.33) = 1.33, so the film is 853 wide with about 53
    // free on either side.
    const double scale = std::min(screen.x / filmSize.x, screen.y / filmSize.y);
    film.setScale(scale);
    film.put((screen - filmSize * scale) * 0.5);
    await(castDouble(film, "char_mc"));
    await(fadeIn());

    film.play();
    await(film.reaches("cast"));
    sound("effects/gust.mp3");
    await(film.reaches("caught"));
    sound("effects/boing.mp3");
    await(film.reaches("asleep"));
    sound("effects/snore_01.mp3");
    await(film.reaches("ending"));
    film.stop();
    await(fadeOut(0.5));
    remove(film);
}

Story Beach::surfHome() {
    const Character you = player(), zarava = character("zarava");
    const Thing sea = clip("cutSceneAnimation"), wave = clip("cutSceneAnimation.surf_player");
    await(castDouble(sea, "surf_player.char"));
    placeInside(zarava, sea, "surf_zarava.char");
    zarava.stayAwake(); // Her position no longer tells whether she is on screen.
    for (const Thing& shown : {sea, clip("battery")}) shown.show();
    thing("distance").hide(); // Lobzilla is asleep.
    panSlowlyTo(shore);
    await(fadeIn(0.5));
    sound("effects/activity_splash.mp3");
    wave.play();
    await(wave.reaches("ending"));

    // Zarava sits inside the sea's clip, so she moves back among the others before the sea is
    // removed.
    placeInside(zarava, thing("interactive"), "", {7450, 1050});
    remove(stuntDouble);
    remove(sea);
    you.show();
    lookAt(you);
    // Both walk at once, and the story goes on when the slower one has arrived.
    await(all(zarava.walkTo({7150, 1050}), you.walkTo({7250, 1050}, {.face = Facing::Left})));
    const Character cleo = character(CLEO);
    const auto watched = lockCamera(cleo);
    await(cleo.say("well_done"));
}

Story Beach::openBattery() {
    const Character vidodovo = character("vidodovo");
    await(vidodovo.walkTo({7000, 1050}, {.face = Facing::Right}));
    const Thing battery = clip("battery");
    sound("effects/balloon_pop_02.mp3");
    battery.play();
    await(battery.reaches("ending"));
    remove(battery);
    await(showBracelet());
    // Not awaited, so the chain ends here, and with it the lock that fishForBattery holds.
    vidodovo.say("bracelet"); // Then he gives the star.
}

} // namespace game::film

/*
 * Three independent strands run in this scene, each a story that waits for the player or for an
 * event of the dialogue: the meeting that ends with the security pass, the comic book that is
 * traded for a cap, and the gate. They join at the guard, who looks for the red cap when the pass
 * is used. Stored events and collected items decide in loaded() which strands still have to start.
 */
#include "game/scenes/film/outside/Outside.h"

#include "engine/ShellApi.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/ui/popup/HowToPlay.h"
#include "game/util/SceneUtil.h"
#include "game/util/SkinUtils.h"

namespace game::film {

namespace {
constexpr char COMIC_LOST[] = "comic_book_lost", COMIC_RETURNED[] = "comic_book_returned", RED_CAP[] = "redcap";
}

void Outside::init(Container* parentContainer) {
    if (!stored(PASSED_GUARD)) SceneUtil::removeIslandParts(this); // Nobody passes the gate in last time's cap.
    FilmScene::init(parentContainer);
}

void Outside::loaded() {
    FilmScene::loaded();
    clip("rope").toFront();
    character("seller").toBack();       // The player passes before her counter.
    speakFromAfar(character("seller")); // Whoever stood before her would hide her.

    // The pass is the last gift of the meeting. Whoever leaves before getting it sees the whole
    // meeting again.
    if (stored("gotItem_security_pass"))
        for (const char* gone : {"pa", "vidodovo"}) remove(character(gone));
    else meetTheStar();

    clip("comicAnimation").hide();
    if (!stored("gotItem_comic_book")) loseComic();
    on("got_cap", &Outside::swapComicForCap);

    // The barrier stands at the guard himself and puts the player back 130 to his left, until the
    // same event that opens the door.
    keepOut({.line = {.rightOf = character("security").x()},
             .backTo = {character("security").x() - 130, player().y()},
             .guard = "security",
             .until = PASSED_GUARD});
    if (!stored(PASSED_GUARD)) door("door1").block();
    door("door1").opensAfter(PASSED_GUARD, this, &Outside::askGuard);
    on("used_pass", &Outside::showPass);
}

// --- The bracelet

// Each line announces that it has been said.
Story Outside::meetTheStar() {
    const Character pat = character("pa"), star = character("vidodovo");
    const double wayOut = character("stacey").x();
    {
        // The lock ends with this block, so the player can move again when teachToPlay begins.
        const auto locked = lockControls();
        await(pat.walkTo({player().x() + 115, pat.y()}, {.face = Facing::Left}));
        pat.say("welcome");
        await(event("welcomed"));
        await(star.walkTo({player().x() + 230, star.y()}, {.face = Facing::Left}));
        star.say("ohno");
        await(event("vidodovo_done"));
        // Not awaited: the star is still on her way when the next line comes a second later.
        walkOff(star, {wayOut, star.y()});
        await(wait(1));
        pat.say("ohno");
        await(event("got_bracelet"));
        await(giveAll({BRACELET, PICTURE_DICTIONARY}));
        pat.say("pass");
        await(event("got_pass"));
        await(give(SECURITY_PASS));
        walkOff(pat, {wayOut, pat.y()});
    }
    teachToPlay(*this);
}

// --- The red cap

// It flies off like a bird when the player comes near, again and again until he has caught it.
Story Outside::loseComic() {
    const Thing comic = thing(COMIC_BOOK), bird = clip("comicAnimation");
    const Character cody = character("capGuy");
    comic.setPresent(false);
    // The controls are locked after this wait, not before, or the player could not come near.
    await(player().passes({.rightOf = cody.x() - 500}));
    const auto locked = lockControls();
    store(COMIC_LOST);
    cody.say(COMIC_LOST);
    sound("effects/cloth_flap_02.mp3");
    bird.show();
    await(bird.play());
    bird.hide();
    // The comic book appears once the flight is over, so it can't be picked up in the air.
    comic.setPresent(true);
}

Story Outside::swapComicForCap() {
    // The event may come without the comic book, and then nothing is traded.
    if (!has(COMIC_BOOK)) co_return;
    {
        const auto locked = lockControls();
        await(flyCard(COMIC_BOOK, character("capGuy")));
        take(COMIC_BOOK);
        store(COMIC_RETURNED);
        await(give(CAP));
    }
    character("capGuy").sayCurrent(); // What to do with it.
}

// --- The gate

void Outside::askGuard() { approach(character("security")); }

Story Outside::showPass() {
    if (stored(PASSED_GUARD)) co_return;
    constexpr double reach = 400, beside = 130;
    const Character guard = character("security");
    // The pass is used from the inventory, which has to close before anyone walks.
    await(inventoryClosed());
    // The distance has a sign. With the guard at 1000, a player at 590 is far and walks to 870;
    // one at 650, or to the right of the guard, stays. It is measured again after the walk, which
    // the player may interrupt.
    const auto isFar = [&] { return guard.x() - player().x() > reach; };
    if (isFar()) await(player().walkTo({guard.x() - beside, player().y()}, {.interruptible = true}));
    if (isFar()) co_return; // He has gone elsewhere.
    player().face(guard);
    if (SkinUtils::hasSkinValue(player(), SkinUtils::FACIAL, RED_CAP)) {
        // This event lifts the barrier and opens the door. With the wrong look nothing is stored,
        // so the player can try again.
        store(PASSED_GUARD);
        sound("effects/door_open.mp3");
        await(guard.sayCurrent());
    } else await(guard.say("wrong"));
}

} // namespace game::film

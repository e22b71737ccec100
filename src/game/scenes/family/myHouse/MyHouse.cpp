/*
 * Runs a house scene that leads from a sticker book to Zak being scared out of hiding. loaded()
 * puts the characters where the stored events say they belong and connects the story events.
 * placeStickers() opens the sticker popup and stores its success, and scareZak() plays the mouse
 * scene and starts Zak's run to the door. Other stories move the father to the mother's side and
 * hand Rita her book.
 */
#include "game/scenes/family/myHouse/MyHouse.h"

#include "game/scene/afterwards.h"
#include "game/scene/staging.h"
#include "game/scene/stars.h"
#include "game/scene/tapping.h"
#include "game/scenes/family/myHouse/MyHouseStickers.h"

namespace game::family {

void MyHouse::loaded() {
    FamilyScene::loaded();
    on("open_popup", &MyHouse::placeStickers);
    on("scare_zak", &MyHouse::scareZak);
    setupAnimalCard("item128", VICTOR_THE_VULTURE);
    clip("mouse").hide();
    clip("pendulum").play();

    if (stored(FOUND_ZAK)) remove(character("zak"));
    else hideZak();
    // With the book already received, he starts where dadJoinsMom() would have taken him, 100 to
    // the left of her. Otherwise that story waits for the event.
    if (stored("gotItem_sticker_book")) {
        character("dad").put({character("mom").x() - 100, notGiven});
        character("dad").face(Facing::Right);
    } else dadJoinsMom();
    const bool ritaHasGone = stored("got_silver_star_1") && stored(FOUND_ROB) && !stored(FOUND_RITA);
    if (ritaHasGone) remove(character("rita")); // She hides at school.
}

void MyHouse::hideZak() {
    const Character zak = character("zak");
    zak.toBack();
    zak.animate(Anim::DuckDown);
    passThrough(zak, {"bounce", "ledge"}); // His jump must end on the floor, not on the sofa or upstairs.
}

Story MyHouse::placeStickers() {
    const auto stickers = open<MyHouseStickers>();
    await(stickers->removed);
    const Character rita = character("rita");
    // Nothing is stored after a failed game, so Rita can offer it again.
    if (!stickers->complete) {
        invite(rita, "again");
        co_return;
    }
    store(HOUSE_LOCATIONS);
    rita.say("great");
}

Story MyHouse::dadJoinsMom() {
    // This story starts with the scene and may wait here for the whole visit.
    await(event("gotItem_sticker_book"));
    const Character mom = character("mom"), dad = character("dad");
    await(silence(*this, dad)); // He says whom it is for.
    dad.walkTo({mom.x() - 100, mom.y()}, {.face = Facing::Right});
}

Story MyHouse::giveStickerBook() {
    hush(); // She may still be asking for it.
    take(STICKER_BOOK);
    store(GAVE_STICKER_BOOK);
    // Awaited, so that the player goes to her when the card has arrived.
    await(flyCard(STICKER_BOOK, character("rita")));
    approach(character("rita"));
}

Story MyHouse::scareZak() {
    // The event may come again after Zak has been found, when there is nobody left to scare.
    if (stored(FOUND_ZAK)) co_return;
    const Character rita = character("rita");
    const Thing mouse = clip("mouse");
    ScopedLock locked = lockControls() + lockCamera(rita);
    rita.face(Facing::Right);
    rita.animate(Anim::Place);
    // The mouse must not show before this point of her animation, where she sets it down.
    await(rita.reaches("trigger"));
    mouse.show();
    sound("effects/mouse_squeak.mp3");
    await(mouse.play());

    // Released by hand, since the lock would otherwise last to the end of the story and keep the
    // camera on Rita while Zak runs.
    locked.release();
    await(lookForKid("zak", {.runTo = door("door1"), .line = "eek"}));
    await(silence(*this));
    if (hasStar(rita)) rita.sayCurrent();
}

// Her line would cover the star.
Story MyHouse::getStar(bool gold, int number) {
    await(FamilyScene::getStar(gold, number));
    // Rita adds a line after a silver star but not after a gold one.
    if (!gold) character("rita").say(stored("gotItem_fish") ? "fish_is_taken" : "next");
}

} // namespace game::family

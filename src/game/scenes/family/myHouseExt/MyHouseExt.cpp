/*
 * Runs the scene outside a house, where Rita guards the door until her quiz is passed. loaded()
 * leaves out what the stored events have made obsolete or not yet opened. quiz() opens the popup
 * and stores a success, after which Rita's line leads to meetFamily().
 */
#include "game/scenes/family/myHouseExt/MyHouseExt.h"

#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/scenes/family/myHouseExt/MyHouseQuiz.h"

namespace game::family {

void MyHouseExt::loaded() {
    FamilyScene::loaded();
    on("start_house_quiz", &MyHouseExt::quiz);
    on("meet_family", &MyHouseExt::meetFamily);
    clip("bees").play();
    clip("smoke").play();
    clip("patch").play();

    if (stored(HOUSE_TRUE_FALSE)) remove(character("rita"));
    else {
        character("rita").turnsToSpeaker(false);
        // Until the quiz is passed, trying this door calls atFrontDoor() instead, which sends the
        // player to Rita.
        door("door2").opensAfter(HOUSE_TRUE_FALSE, this, &MyHouseExt::atFrontDoor);
    }
    const bool shortCutOpen = stored("got_silver_star_4") && stored("got_silver_star_5") && stored("got_silver_star_6");
    // One missing star of the three is enough to remove both the door and its picture.
    if (!shortCutOpen) {
        remove(door("door3"));
        remove(clip("shortCut"));
    }
}

void MyHouseExt::atFrontDoor() {
    const Character rita = character("rita");
    rita.setCurrent("help");
    approach(rita);
}

Story MyHouseExt::quiz() {
    const auto quiz = open<MyHouseQuiz>();
    await(quiz->removed);
    const Character rita = character("rita");
    // A failed or closed quiz stores nothing, and Rita invites the player to try again.
    if (!quiz->complete) {
        invite(rita, "again");
        co_return;
    }
    store(HOUSE_TRUE_FALSE);
    rita.say("thanks"); // The line raises "meet_family".
    celebrate(false);
}

Story MyHouseExt::meetFamily() {
    await(walkOff(character("rita"), door("door2")));
    // Comes after the walk, so the player cannot act until Rita has gone through the door.
    returnControls();
}

} // namespace game::family

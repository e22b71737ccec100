/*
 * Sends a player who falls off to the park, and keeps the studio door shut until the quiz is
 * passed. Shirley explains the closed door, comments on the quiz result, and walks off when
 * go_inside comes.
 */
#include "game/scenes/space/appearanceExt/AppearanceExt.h"

#include "game/scene/reminding.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/scenes/space/nature/Nature.h"

namespace game::space {

static constexpr char PASSED_TEST[] = "passed_L3S2_quizgame";

void AppearanceExt::loaded() {
    SpaceScene::loaded();
    for (const char* poser : {"strongGranny", "dancer"})
        character(poser).toBack(); // They look through the photo board.
    speakFromAfar(character("hairdresser"));
    fallIntoPark();
    door("door2").opensAfter(PASSED_TEST, this, &AppearanceExt::explainDoor);
    if (stored(PASSED_TEST) && !comesBack(*this)) remove(character("shirley")); // Otherwise she shows him in again.
    on("go_inside", &AppearanceExt::goInside);
    remind(*this, "shirley", stored(PASSED_TEST) ? "" : "closed");
}

Story AppearanceExt::fallIntoPark() {
    // Falling past 1800 leaves the scene. The player enters Nature at y = 0, so the fall goes on
    // from there.
    await(player().passes({.below = 1800}));
    goTo<Nature>({.x = 2000, .y = 0, .direction = "left"});
}

void AppearanceExt::explainDoor() {
    const Character shirley = character("shirley");
    if (!shirley.isSpeaking()) shirley.say("closed"); // What she is saying may start the quiz.
}

void AppearanceExt::finishedActivity(const ActivityResult& result) {
    const Character shirley = character("shirley");
    // Shirley may have been removed in loaded. Passing outranks completing: a finished but failed
    // quiz gives "try again", a broken-off one "finish".
    if (!shirley || result.activityId != "quizgame") return;
    shirley.say(result.passed ? "well done" : result.complete ? "try again" : "finish");
}

Story AppearanceExt::goInside() { await(walkOff(character("shirley"), {2700, 1500})); }

} // namespace game::space

#include "game/scenes/ice/survivalInt/SurvivalInt.h"

#include "game/scene/afterwards.h"
#include "game/scene/asking.h"

namespace game::ice {

static constexpr const char* days[] = {"dayMonday", "dayTuesday", "dayWednesday", "dayThursday", "dayFriday"};

void SurvivalInt::loaded() {
    IceScene::loaded();
    if (stored("passed_L5S2_quizgame")) {
        for (const char* day : days) clip(day).stop(clip(day).frameCount() - 1);
        // Whoever has quit at the quiz's end gets his reward now.
        if (!stored("gotItem_ear_muffs")) character("major").say("completed_test");
    }
    setUpItems({WARM_JACKET, LONG_SCARF}, FIND_MISSING_CLOTHES);
    on("show_days", &SurvivalInt::showDays);
    task("gotItem_ear_muffs", SURVIVAL_SKILLS, &SurvivalInt::report);
}

// Each day shows its number until the major tells what he does on it.
Story SurvivalInt::showDays() {
    for (const char* day : days) clip(day).stop(0);
    const Thing calendar = clip("calendar");
    keepInSight(calendar);
    const Character major = character("major");
    {
        const auto locked = lockControls();
        await(player().walkTo({clip("listenSpot").x(), notGiven}, {.face = Facing::Right}));
        await(silence(*this));
        for (const char* day : days) {
            clip(day).play();
            await(major.say(day));
        }
    }
    letBeCovered(calendar);
    announce("L5S2_quizgame");
}

void SurvivalInt::finishedActivity(const ActivityResult& result) {
    if (result.activityId == "quizgame") character("major").say(result.passed ? "completed_test" : "failed_test");
}

// The major's thanks are long, so nobody has to stay for them. Al then calls when the player comes back.
Story SurvivalInt::report() {
    await(allSaid());
    await(praise());
}

} // namespace game::ice

#include "game/scenes/ice/survivalInt/SurvivalInt.h"

namespace game::ice {

void SurvivalInt::loaded() {
    IceScene::loaded();
    setUpItems({WARM_JACKET, LONG_SCARF}, FIND_MISSING_CLOTHES);
    on("show_days", &SurvivalInt::showDays);
    on("getItem_ear_muffs", &SurvivalInt::report);
}

Story SurvivalInt::showDays() {
    const Character major = character("major");
    {
        const auto locked = lockControls();
        await(player().walkTo({clip("listenSpot").x(), notGiven}, {.face = Facing::Right}));
        for (const char* day : {"dayMonday", "dayTuesday", "dayWednesday", "dayThursday", "dayFriday"}) {
            clip(day).play();
            await(major.say(day));
        }
    }
    announce("L5S2_quizgame");
}

void SurvivalInt::finishedActivity(const ActivityResult& result) {
    if (result.activityId == "quizgame") character("major").say(result.passed ? "completed_test" : "failed_test");
}

Story SurvivalInt::report() {
    await(cardsLanded());
    announce("pda_good_work");
}

} // namespace game::ice

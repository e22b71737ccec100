/*
 * Leads from Lisa's request to the studio door: editVideo() opens the cutting popup and, if the
 * film is complete, unblocks the door and sends Lisa ahead. Two stored events, EDITED_VIDEO and
 * ANSWERED_ANIMALS, decide in loaded() whether the door is blocked and whether Lisa stands here.
 */
#include "game/scenes/future/wildExt/WildExt.h"

#include "game/scene/reminding.h"
#include "game/scene/staging.h"
#include "game/scenes/future/wildExt/AnimalVideo.h"

namespace game::future {

namespace {

constexpr Point tent{2800, 990}, wayToStudio[] = {{3275, 990}, {3375, 840}, {4129, 870}};

} // namespace

void WildExt::loaded() {
    FutureScene::loaded();
    lisa_ = character(LISA);
    setUpFriend(LISA, BINOCULARS, "timeMachine");
    on("video_editing", &WildExt::editVideo);
    alertAfter(ANSWERED_ANIMALS);
    if (!stored(ANSWERED_ANIMALS)) remind(*this, "kit");

    // Before the film is edited the door is blocked; between film and quiz Lisa is gone; after
    // both she is here again.
    if (!stored(EDITED_VIDEO)) door("door1").block();
    else if (!stored(ANSWERED_ANIMALS)) remove(lisa_); // She is in the studio.
}

Story WildExt::editVideo() {
    const auto video = open<AnimalVideo>();
    // The popup goes away after failure and success alike, so only its flag tells them apart.
    await(video->removed);
    if (!video->complete) {
        player().animate(Anim::Angry);
        lisa_.say("fail");
        co_return;
    }
    door("door1").restore(); // Whoever runs ahead of her finds her inside.
    celebrate();
    await(lisa_.say("follow_me"));
    walkOff(lisa_, {std::begin(wayToStudio), std::end(wayToStudio)}, {.speed = 250});
}

// She is back on the next visit.
Story WildExt::goHome() {
    // Held until the coroutine ends, so the player can't act before Lisa has reached the tent.
    const auto locked = lockControls();
    await(walkOff(lisa_, tent));
}

} // namespace game::future

/*
 * Runs the skateboard ride and what follows from it. During the ride a stunt double sits on the
 * animated board in place of the hidden player, while the quiz is open and its score is copied to
 * the scoreboard. When the quiz is removed, ride() puts the scene back in order, keeps the score
 * in film, and leads to win() or to another try. Which of Zarava and Sam is there at the start
 * depends on SKATEPARK_FINISHED.
 */
#include "game/scenes/film/skatepark/Skatepark.h"

#include "engine/components/Camera.h"
#include "game/group/CameraGroup.h"
#include "game/scene/afterwards.h"
#include "game/scene/mechanics.h"
#include "game/scene/tapping.h"
#include "game/scenes/film/skatepark/SkateQuiz.h"
#include "game/util/SkinUtils.h"
#include "platform/display/TextField.h"

#include <fmt/core.h>

namespace game::film {

namespace {
constexpr char RECORD[] = "Zarava Zori 450 points";
constexpr Point middleOfPark{918, 460};
} // namespace

void Skatepark::loaded() {
    FilmScene::loaded();
    zarava_ = character("zarava");
    sam_ = character("sam");
    skateboard_ = clip("skateAnimation");
    skateboard_.setPresent(false);
    speakFromAfar(character("dreamer")); // He sits up on the ramp.
    lift(clip("up"), clip("down"), {.reach = {20, 100}, .above = 50});
    showRecord();

    const bool beaten = stored(SKATEPARK_FINISHED);
    zarava_.setPresent(!beaten);
    sam_.setPresent(beaten);
    if (!beaten) zarava_.setCurrent("begin");
    // Checked first, since whoever has received the board needs no call from Sam, but must see him
    // without it.
    if (stored("gotItem_skateboard_ride")) giveBoardAway();
    else if (beaten) callOut(sam_); // The player has left while Zarava spoke.
    on("got_skateboard", &Skatepark::getBoard);
    on("begin_skateboarding", &Skatepark::ride);
}

Story Skatepark::ride() {
    Ref<SkateQuiz> quiz;
    {
        // The locks last until the end of this block, so the player is free again before the
        // result is spoken; win() takes a lock of its own.
        const auto riding = lockAvatar() + blockApproaches() + lockCamera(middleOfPark);
        // The scale from before the ride, which is set again when it is over.
        const double closeUp = zoom(0.6);
        await(seatDouble());
        const Story jumps = jump();
        await(wait(1.5));
        quiz = open<SkateQuiz>();
        announce("began_skateboarding");
        const Story counting = countAlong(quiz);
        await(quiz->removed);
        // Neither story ends by itself: without this the board would go on jumping, and the
        // counting would overwrite the result on the scoreboard.
        counting.cancel();
        jumps.cancel();
        remove(stuntDouble);
        skateboard_.setPresent(false);
        player().show();
        zoom(closeUp);
    }
    // Must come before win(), whose showRecord() reads the score from here.
    film->skateparkHighScore = quiz->score;
    if (quiz->complete) await(win());
    else {
        showScore(fmt::format("{}\n\nTRY AGAIN", RECORD));
        zarava_.say("failure");
    }
}

// Begins on the ramp, and then jumps from ear to ear.
Story Skatepark::jump() {
    skateboard_.setPresent(true);
    // The start label is played once; each later round plays right_jump.
    for (const char* label = "start";; label = "right_jump") {
        skateboard_.play(label);
        await(skateboard_.reaches("end"));
    }
}

Story Skatepark::seatDouble() {
    await(castDouble(skateboard_, "skater.ride"));
    stuntDouble.put({55, 0});
    stuntDouble.setRotation(90);
    player().hide();
}

Story Skatepark::win() {
    // Stored before the long talk, so that whoever leaves during it finds Sam here on the next
    // visit.
    store(SKATEPARK_FINISHED);
    winCharm();
    showRecord();
    sam_.setPresent(true);
    const auto locked = lockControls();
    await(zarava_.say("victory"));
    await(showBracelet());
    await(sam_.sayCurrent()); // He gives his board away.
}

Story Skatepark::getBoard() {
    giveBoardAway();
    await(award(*this, SKATEBOARD_RIDE));
    sam_.sayCurrent(); // He knows who waits for the player.
}

double Skatepark::zoom(double scale) {
    Camera& camera = *thing(CameraGroup::CAMERA_ID)->get<Camera>();
    // The smallest scale at which the view still lies within the park. With a view 960 wide and
    // 640 high and an area of 1200 by 1000, this is the larger of 0.8 and 0.64, so a wish for 0.6
    // becomes 0.8.
    const double smallest =
        std::max(camera.viewport.width / camera.area.width, camera.viewport.height / camera.area.height);
    return std::exchange(camera.scaleTarget, std::max(scale, smallest));
}

// --- The scoreboard

void Skatepark::showScore(const std::string& text) { field("score_txt")->setText(text); }

void Skatepark::showRecord() {
    const int score = film->skateparkHighScore;
    showScore(score > SkateQuiz::record ? fmt::format("NEW HIGH SCORE!!\n{}\n\n{}", score, RECORD) : RECORD);
}

Story Skatepark::countAlong(Ref<SkateQuiz> quiz) {
    for (int shown = -1;;) {
        if (std::exchange(shown, quiz->score) != shown) showScore(fmt::format("{} points\n\n{}", shown, RECORD));
        await(Done::nextFrame());
    }
}

// Sam's own skateboard.
void Skatepark::giveBoardAway() { SkinUtils::emptySkinPart(sam_, SkinUtils::ITEM); }

} // namespace game::film

#include "game/scenes/tropical/prisonInt/PrisonInt.h"

#include "game/scene/afterwards.h"
#include "game/scene/asking.h"
#include "game/scene/tapping.h"
#include "game/scene/taskSteps.h"
#include "game/scenes/tropical/prisonInt/Email.h"
#include "game/util/hearing.h"

namespace game::tropical {

namespace {
constexpr char SEEN_SHAPE[] = "seen_shape";
constexpr Point machine{1340, 430}, besideTheBoard{900, 575};

// The right buttons. The first words are read on the board, the others are heard.
struct Question {
    int answer;
    const char* heard = "";
};
constexpr Question questions[] = {{3}, {2}, {3}, {1}, {1, "triangle"}, {2, "square"}, {2, "circle"}, {3, "rectangle"}};
} // namespace

void PrisonInt::loaded() {
    TropicalScene::loaded();
    setupFoodCard("item221", TOAST_CARD);
    setupFoodCard("item222", CAKE_CARD);
    stopSortingByDepth();
    character("disguiso").toBack();
    player().toFront();
    for (const Thing& cloud : clips("dust", 1, 3)) cloud.play();
    clip("questBoard").stop(stepsDone(*this, SEEN_SHAPE));
    for (const char* needed : {"questBoard", "btn1", "btn2", "btn3"}) keepInSight(clip(needed));
    on("take_eye_exam", &PrisonInt::testEyes);
    on("open_email_popup", &PrisonInt::identifyCronies);
}

Story PrisonInt::testEyes() {
    const Character you = player(), doctor = character("doctor");
    ScopedLock seated = lockAvatar() + blockApproaches();
    {
        const auto walking = blockInput();
        you.toBack();
        await(all(you.walkTo(machine, {.face = Facing::Left}), doctor.walkTo(besideTheBoard, {.face = Facing::Right})));
        you.put(machine);
    }
    seated = std::move(seated) + lockCamera((machine + besideTheBoard) * 0.5);
    await(answerQuestions());
    seated.release(); // She sends him to the man at the desk.
    you.toFront();
    const auto view = lockCamera(doctor); // Else her balloon covers him.
    await(doctor.say("well_done"));
}

// Whoever taps the loudspeaker on the board, or the doctor, hears the word again.
Story PrisonInt::answerQuestions() {
    const Character doctor = character("doctor");
    const Thing board = clip("questBoard");
    std::vector<Thing> tappable = clips("btn", 1, 3);
    const int buttons = static_cast<int>(tappable.size());
    tappable.insert(tappable.end(), {board, doctor});
    for (int number = stepsDone(*this, SEEN_SHAPE); number < std::ssize(questions);) {
        const auto& [right, heard] = questions[number];
        board.stop(number);
        const bool hears = *heard && canHear(*shellApi);
        if (*heard) await(spoken(*this, doctor)); // She may still be telling what to do.
        if (hears) speak(std::string(heard) + ".mp3");
        else if (*heard) ask(doctor, heard);
        const Race tap = anyTapped(tappable);
        await(tap);
        const int pushed = tap.winner() + 1;
        const bool isRight = pushed == right;
        if (isRight) {
            if (++number == std::ssize(questions)) break;
            store(SEEN_SHAPE + std::to_string(number));
        }
        if (pushed <= buttons) await(doctor.say(isRight ? "right" : "wrong")); // Until then, no button counts.
        if (!isRight && hears) await(doctor.say(heard));                       // Now the word can be read, too.
    }
}

Story PrisonInt::identifyCronies() {
    const Character governor = character("governor");
    const auto email = open<Email>();
    await(email->removed);
    if (!email->complete) {
        governor.say("again");
        co_return;
    }
    store(IDENTIFIED_CRONIES);
    const auto locked = lockControls();
    await(governor.say("well_done"));
    await(showKey());
    await(governor.say("star"));
}

} // namespace game::tropical

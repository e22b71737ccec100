#include "game/scenes/space/spaceship/Spaceship.h"

#include "game/scene/afterwards.h"
#include "game/scene/reminding.h"
#include "game/scene/tapping.h"
#include "game/scene/taskSteps.h"
#include "game/scenes/space/outro/Outro.h"

namespace game::space {

namespace {

struct Call {
    const char *robot, *line; // With that line Hop asks for it.
};
constexpr Call ROBOT_ORDER[] = {{"robotD", "tallest"}, {"robotF", "smallest"}, {"robotE", "arms"}};

constexpr char FIND_ROBOTS[] = "find_robots", OPENED_EYE[] = "opened_eye";

constexpr Point atComputer{560, 865}, outsideCage{1290, 865};

} // namespace

void Spaceship::loaded() {
    SpaceScene::loaded();
    const Character hop = character("hop");
    if (stored(caught(MEGA_TRICKSTER))) {
        remind(*this, "hop");
        clip("computer").stop(int(std::size(ROBOT_ORDER)));
        hop.put({1285, notGiven});
        return remove(clip("cage"));
    }
    remind(*this, "hip"); // He sends the player to Hop, whom the robots obey.
    stopSortingByDepth(); // Hip and Hop stay behind the bars, and the player before them.
    hop.toBack();
    character("hip").toBack();
    player().toFront();
    clip("computer").stop(stepsDone(*this, OPENED_EYE)); // At first it sleeps.
    sendToHop();
    task(FIND_ROBOTS, caught(MEGA_TRICKSTER), &Spaceship::wakeComputer);
    on("follow_*", &Spaceship::follow);
}

void Spaceship::follow(const std::string& robot) { companion_.bring(character(robot)); }

void Spaceship::goHome(const Character& robot, Point home) {
    setTappable(robot);
    if (robot.name() == "robotF") robot.put(home); // Its legs are too short for the way.
    else robot.walkTo(home);
}

// Whoever tries the computer first is led to Hop, who knows what it needs.
Story Spaceship::sendToHop() {
    for (const Done asked = event(FIND_ROBOTS); !asked.isOver();) {
        await(any(asked, clip("computer").clicked()));
        if (!asked.isOver()) approach(character("hop"));
    }
}

Story Spaceship::wakeComputer() {
    const Thing computer = clip("computer");
    const Character hop = character("hop");
    Done reached = computer.reached();
    int awake = stepsDone(*this, OPENED_EYE);
    if (awake > 0) hop.setCurrent(ROBOT_ORDER[awake].line);
    while (awake < std::ssize(ROBOT_ORDER)) {
        await(reached);
        reached = computer.reached();
        player().face(Facing::Left);
        const Character robot = companion_.stay();
        if (!robot) {
            askInView(hop, ROBOT_ORDER[awake].line);
            continue;
        }

        ScopedLock locked = lockControls();
        await(robot.walkTo(atComputer, {.face = Facing::Right, .minTargetDelta = Point{20, 50}}));
        const bool right = robot.name() == ROBOT_ORDER[awake].robot;
        if (right) {
            computer.stop(awake + 1);
            if (awake + 1 < std::ssize(ROBOT_ORDER)) store(OPENED_EYE + std::to_string(awake + 1));
        }
        sound(right ? "effects/ping01.mp3" : "effects/buzzer_02.mp3");
        await(wait(0.5));
        await(silence(*this, robot)); // On a short way it still says that it is coming.

        const auto view = lockCamera(hop);
        companion_.sendHome(robot);
        std::string answer = "correct" + std::to_string(awake);
        if (!right) {
            answer = awake ? "wrong_computer" : "wrong_robot";
            forgetSteps(*this, OPENED_EYE);
        }
        awake = right ? awake + 1 : 0;
        computer.stop(awake);
        if (awake == std::ssize(ROBOT_ORDER)) await(freeEverybody());
        else {
            hop.setCurrent(ROBOT_ORDER[awake].line);
            const Done told = hop.say(answer);
            await(any(hop.lineEnds(), told));
            locked.release(); // The robot that he now asks for may stand in view.
            await(any(told, reached));
        }
    }
}

Story Spaceship::freeEverybody() {
    const Character hip = character("hip"), hop = character("hop");
    sound("effects/cage_door.mp3");
    const Thing cage = clip("cage");
    cage.move(1.5, {.y = cage.y() - 450, .ease = Ease::QuadIn});
    hop.toFront();
    hip.toFront();
    hop.walkTo(outsideCage);
    await(hip.say("completed")); // Hop ends the sentence.
    goTo<Outro>({.x = 865, .y = 865, .direction = "right"});
}

} // namespace game::space

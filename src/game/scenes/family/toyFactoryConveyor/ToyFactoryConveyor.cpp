#include "game/scenes/family/toyFactoryConveyor/ToyFactoryConveyor.h"

#include "game/scene/asking.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/scenes/family/toyFactoryEntrance/ToyFactoryEntrance.h"
#include "platform/display/TextField.h"

namespace game::family {

namespace {
constexpr std::array beltToys{"robot", "doll", "bird"}; // In the order of the toy clip's frames.
} // namespace

void ToyFactoryConveyor::loaded() {
    FamilyScene::loaded();
    belt_ = clip("conveyor");
    toy_ = nestedClip(belt_, "toy");
    on("play_conveyor_game", &ToyFactoryConveyor::playGame);
}

Story ToyFactoryConveyor::playGame() {
    constexpr int fatalMistake = 3;
    constexpr Point view{810, 520}; // The belt, and room for what Paloma says beside the toy.
    const Character paloma = character("paloma_blanca");
    keepInSight(toy_); // Before, it is hidden in the machine.
    ScopedLock locked = lockAvatar() + lockCamera(view);
    setTappable(paloma, false);
    // The answers appear beside the avatar, which may have walked on while she spoke.
    await(player().walkTo(paloma, {.minTargetDelta = Point{150, 100}}));

    for (int toy = 0, mistakes = 0; toy < std::ssize(beltToys);) {
        await(bringToy(toy));
        const Done right = event("game_right");
        await(askAbout(toy, any(right, event("game_wrong"))));
        if (right.isOver()) {
            if (++toy < std::ssize(beltToys)) await(paloma.say("right"));
        } else if (++mistakes < fatalMistake) {
            toy = 0;
            await(paloma.say("wrong"));
        } else {
            const auto blocked = blockInput();
            await(paloma.say("failed"));
            goTo<ToyFactoryEntrance>({.x = 2000, .y = 375, .direction = "right"});
            co_return;
        }
    }
    locked.release();
    setTappable(paloma);
    store(WON_CONVEYOR_GAME);
    paloma.say("complete");
}

Story ToyFactoryConveyor::bringToy(int toy) {
    const auto blocked = blockInput();
    if (std::exchange(toyIsOut_, true)) {
        belt_.play();
        await(belt_.reaches("changeToy"));
    } else {
        belt_.play("start");
    }
    toy_.stop(toy);
    await(belt_.reaches("middle"));
}

// The choices can close without an answer, and the game must not end there.
Story ToyFactoryConveyor::askAbout(int toy, Done answered) {
    const Character paloma = character("paloma_blanca");
    const char* question = beltToys.at(static_cast<size_t>(toy));
    writeOnSign(paloma.lineText(question));
    while (!answered.isOver()) {
        await(paloma.say(question));
        await(any(answered, wait(1)));
    }
}

// Her balloon has gone by the time the player chooses an answer.
void ToyFactoryConveyor::writeOnSign(std::string question) {
    if (const size_t end = question.find(". "); end != std::string::npos) question[end + 1] = '\n';
    field("sign.question")->setText(question);
}

} // namespace game::family

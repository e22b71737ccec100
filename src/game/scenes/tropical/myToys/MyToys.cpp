#include "game/scenes/tropical/myToys/MyToys.h"

#include "engine/ShellApi.h"
#include "game/scene/asking.h"
#include "game/scene/giving.h"
#include "game/util/costumes.h"

namespace game::tropical {

namespace {
constexpr char FIND_SHIELDS[] = "find_shields", COSTUME[] = "knight_costume";
const std::vector<std::string> shields{"shield_1", "shield_2"};
} // namespace

void MyToys::loaded() {
    TropicalScene::loaded();
    setupFoodCard("item208", CHOCOLATE_CARD);
    setupFoodCard("item207", BREAD_CARD);
    const Thing train = clip("train");
    train.play();
    train.toFront();
    clip("front").toFront();
    keepInSight(clip("front")); // The tower of which its builder is so proud

    const bool returned = stored(RETURNED_SHIELDS);
    for (const Thing& shield : clips("kingsShield", 1, 2)) shield.show(returned);
    if (returned) clip("door").stop("open");
    else {
        door("door2").opensAfter(RETURNED_SHIELDS, this, &MyToys::askForWay);
        setUpItems(shields, FIND_SHIELDS);
        on(FIND_SHIELDS, &MyToys::setUpItems, shields, FIND_SHIELDS, false);
        on("return_shields", &MyToys::returnShields);
    }
    if (!stored("gotItem_rainbow_key")) arrive();
}

Story MyToys::arrive() {
    const Character emily = character("princessEmily");
    const auto locked = lockControls();
    player().face(Facing::Right);
    await(player().say("where")); // Emily answers.
    const Done dictionary = give("picture_dictionary");
    await(give(RAINBOW_KEY));
    await(dictionary);
    await(emily.sayCurrent());
}

void MyToys::askForWay() { player().say("locked"); }

Story MyToys::returnShields() {
    if (stored(RETURNED_SHIELDS)) co_return;
    const Character king = character("king");
    const auto locked = lockControls();
    await(handOver(shields, king, "thanks"));
    store(RETURNED_SHIELDS);
    for (const std::string& shield : shields) take(shield);
    for (const Thing& shield : clips("kingsShield", 1, 2)) shield.show();
    clip("door").play();
    const Done key = showKey();
    const Done dressed = give(COSTUME);
    putOnCostume(*shellApi,
                 costumeOf({{"facial", "greenknight"}, {"shirt", "astroguard1"}, {"overshirt", "astroguard1"}}));
    await(key);
    await(dressed);
    await(king.say("star"));
}

void MyToys::finishedActivity(const ActivityResult& result) {
    // The toy box can be tapped from so far away that he is out of view.
    if (result.lesson == "L2S1_quizgame_BG") sayInView(character("prince"), result.passed ? "right" : "wrong");
}

} // namespace game::tropical

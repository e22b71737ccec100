#include "game/scenes/tropical/myToys/MyToys.h"

#include "engine/ShellApi.h"
#include "game/dialog/TalkingEntityUtils.h"
#include "game/scene/afterwards.h"
#include "game/scene/asking.h"
#include "game/scene/giving.h"
#include "game/scene/reminding.h"
#include "game/scene/tapping.h"
#include "game/util/costumes.h"

namespace game::tropical {

namespace {
using N = TropicalNames;

const std::vector<std::string> shields{"shield_1", "shield_2"};

// What each of them gives the player when his line says so.
const std::map<std::string, std::vector<std::string>> gifts{{"princessEmily", {N::PICTURE_DICTIONARY, N::RAINBOW_KEY}},
                                                            {"king", {N::RAINBOW_KEY, N::KNIGHT_COSTUME}}};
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
        if (comesBack(*this) && stored("gotItem_rainbow_key")) store(FIND_SHIELDS); // He hears at once what is missing.
        door("door2").opensAfter(RETURNED_SHIELDS, this, &MyToys::askForWay);
        setUpItems(shields, FIND_SHIELDS);
        on(FIND_SHIELDS, &MyToys::setUpItems, shields, FIND_SHIELDS, false);
        on("set_id_*", &MyToys::letKingSay);
        on("return_shields", &MyToys::returnShields);
        on("getItem_knight_costume", &MyToys::becomeKnight);
    }
    on("giveItems_*", &MyToys::giveItems);
    if (!stored("gotItem_rainbow_key")) arrive();
}

Story MyToys::arrive() {
    const auto locked = lockControls();
    player().face(Facing::Right);
    player().say("where"); // Emily answers.
    await(event("giveItems_princessEmily"));
}

// The key's card is shown again when it has a new color.
Story MyToys::giveItems(std::string giver) {
    const auto row = gifts.find(giver);
    if (row == gifts.end()) co_return;
    ScopedLock locked = lockControls();
    Done shown = Done::already();
    for (const std::string& item : row->second) {
        shellApi->getItem(item);
        shown = showCard(item);
    }
    await(shown);
    locked.release(); // "Talk to him!"
    address(character(giver));
}

void MyToys::letKingSay(const std::string& line) {
    if (!stored("found_shields")) character("king").setCurrent(line);
}

void MyToys::askForWay() {
    TalkingEntityUtils::interruptOthers(*player().operator->()); // Emily may still be telling where to start.
    player().say("locked");
}

Story MyToys::returnShields() {
    if (stored(RETURNED_SHIELDS)) co_return;
    const auto locked = lockControls();
    await(silence(*this, character("king")));
    handOver(shields, character("king"), "thanks");
    await(event("giveItems_king"));
}

void MyToys::becomeKnight() {
    if (stored(RETURNED_SHIELDS)) return;
    store(RETURNED_SHIELDS);
    for (const std::string& shield : shields) take(shield);
    for (const Thing& shield : clips("kingsShield", 1, 2)) shield.show();
    clip("door").play();
    putOnCostume(*shellApi,
                 costumeOf({{"facial", "greenknight"}, {"shirt", "astroguard1"}, {"overshirt", "astroguard1"}}));
}

void MyToys::finishedActivity(const ActivityResult& result) {
    // The toy box can be tapped from so far away that he is out of view. "Talk to me!"
    if (result.lesson == "L2S1_quizgame_BG") askInView(character("prince"), result.passed ? "right" : "wrong");
}

} // namespace game::tropical

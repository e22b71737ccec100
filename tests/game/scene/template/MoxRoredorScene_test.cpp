/*
 * Plays the common story steps of a level in a small scene: stars, lessons, celebrations, items,
 * sound images, card pieces and the use of cards. StoryGame registers StoryLevel, writes a
 * character's place and lines if a test gives any, and enters the scene with the test's clips in
 * it. The tests then trigger events or call scene methods, let time run, and look at stored
 * events, the input lock or the components of a clip. Waiting with within or ends moves the game
 * on, so the order of the waits matters.
 */
#include "game/scene/template/MoxRoredorScene.h"

#include "engine/components/Children.h"
#include "engine/components/Display.h"
#include "game/cards/CardItem.h"
#include "game/components/hit/hits.h"
#include "game/components/input/Input.h"
#include "game/dialog/Dialog.h"
#include "game/dialog/WordBalloon.h"
#include "game/managers/QVActivityManager.h"
#include "game/scene/asking.h"
#include "game/scene/giving.h"
#include "game/scene/stars.h"
#include "game/scene/tapping.h"
#include "game/ui/inventory/Inventory.h"
#include "game/util/SceneUtil.h"
#include "support/avatarLevel.h"
#include "support/traces.h"

#include <algorithm>

using namespace game;

namespace {

class StoryLevel : public MoxRoredorScene {
public:
    using MoxRoredorScene::celebrate, MoxRoredorScene::clip, MoxRoredorScene::lockControls,
        MoxRoredorScene::returnControls, MoxRoredorScene::setUpItems, MoxRoredorScene::showSoundImage;
    int starsShown = 0;

private:
    void addUI(Container*) override {}
    // Counts the star and then hands it on, so that the scene goes on as usual after it.
    void gotStar(const Thing& star) override {
        ++starsShown;
        MoxRoredorScene::gotStar(star);
    }
};

struct StoryGame : AvatarLevel {
    explicit StoryGame(const std::string& hitClips = "", const std::string& ritasLines = "") {
        sceneClass = "game.scenes.test.level.StoryLevel";
        if (!classOf<StoryLevel>.data)
            ClassOf<StoryLevel>().named("game.scenes.test.level.StoryLevel").kind(Kind::Scene);
        // The files have to be there before enter loads the scene.
        if (!ritasLines.empty()) {
            file("npcs.xml", "<npcs><npc id='rita'><position><x>800</x><y>600</y></position><skin/></npc></npcs>");
            file("dialog.xml", "<dialogs><npc id='rita'>" + ritasLines + "</npc></dialogs>");
        }
        enter(hitClips);
    }
    StoryLevel& level() const { return static_cast<StoryLevel&>(*shell->currentScene()); }
    bool locked() const { return SceneUtil::getInput(&level())->lockInput; }
    // An empty group under the inventory's id, enough for the level to take the inventory as open.
    // The caller removes it again to close it.
    Ref<Group> openInventory() const {
        const auto inventory = make<Group>();
        inventory->id = Inventory::GROUP_ID;
        return level().addChildGroup(inventory);
    }
};

} // namespace

TEST_CASE("a star is awarded once, with or without its art, and the controls come back") {
    StoryGame game;
    SUBCASE("with art") {}
    SUBCASE("without art") { std::filesystem::remove(game.content / "assets/ui/general/star.swf"); }
    for (const char* event : {"get_gold_star_2", "get_gold_star_2", "get_silver_star_11"})
        game.shell->triggerEvent(event);
    // Early in the show both stars are stored already, though the controls are still locked. The
    // gold star is asked for twice but counts once: three events, two stars.
    game.play(0.8);
    CHECK(game.shell->checkEvent("got_gold_star_2"));
    CHECK(game.shell->checkEvent("got_silver_star_11"));
    CHECK(game.locked());
    game.play(4);
    CHECK(game.level().starsShown == 2);
    CHECK_FALSE(game.locked());
}

TEST_CASE("a star that is won before the thanks is reported once, and shown with them") {
    StoryGame game;
    game.shell->addManager(make<QVActivityManager>());
    const Traces log;
    winStar(game.level(), false, 3);
    CHECK(log.count("/silver_star") == 1);
    // The report was made by winStar; this event brings the star itself, and the count must stay
    // at 1.
    game.shell->triggerEvent("get_silver_star_3");
    CHECK(game.within(8, [&] { return game.level().starsShown == 1; }));
    CHECK(log.count("/silver_star") == 1);
}

TEST_CASE("whoever has a star offers it before his news, until the player has it") {
    StoryGame game("", R"(<statement>Help!</statement><statement event="sun">The sun is out!</statement>
        <statement event="helped" triggerEvent="triggerEvent" triggerEventArgs="get_gold_star_1">For you!</statement>)");
    const Character rita = game.character("rita");
    const auto says = [&] { return static_cast<DialogData&>(*rita->get<Dialog>()->current).dialog; };
    CHECK_FALSE(hasStar(rita));
    game.shell->triggerEvent("helped", true);
    CHECK(hasStar(rita));
    game.shell->triggerEvent("sun", true);
    CHECK(says() == "For you!");
    winStar(game.level(), true, 1);
    CHECK_FALSE(hasStar(rita));
    // The same event again makes her choose anew, now that the star's line no longer comes first.
    game.shell->triggerEvent("sun", true);
    CHECK(says() == "The sun is out!");
}

TEST_CASE("the story goes on after a lesson whose file is missing, which is not stored as passed") {
    StoryGame game;
    // Taken before the trigger, so that the event cannot pass unnoticed.
    const Done passed = game.level().event("passed_L1_lost_quizgame");
    game.shell->triggerEvent("L1_lost_quizgame");
    CHECK(game.ends(passed));
    // The event is sent, so that whoever waits for it goes on, but it leaves nothing behind in the
    // stored events.
    CHECK_FALSE(game.shell->checkEvent("passed_L1_lost_quizgame"));
    CHECK_FALSE(game.locked());
}

TEST_CASE("a celebration leaves the input as the scene wants it") {
    StoryGame game;
    SUBCASE("locked until the scene returns the controls") {
        REQUIRE(game.ends(game.level().celebrate(false)));
        CHECK(game.locked());
        game.level().returnControls();
    }
    SUBCASE("free if the scene was quicker than the animation") {
        const Done done = game.level().celebrate(false);
        game.play(0.2);
        // Comes 0.2 seconds into the animation, whose end must then not lock the input again.
        game.level().returnControls();
        REQUIRE(game.ends(done));
    }
    SUBCASE("locked while a story holds it") {
        // The lock lasts as long as this local, so it ends with the block, and the check after the
        // subcases finds the input free.
        const auto locked = game.level().lockControls();
        REQUIRE(game.ends(game.level().celebrate()));
        CHECK(game.locked());
    }
    CHECK_FALSE(game.locked());
}

TEST_CASE("scenery becomes an item by an event, unless the player holds it") {
    StoryGame game("<g id='key'><circle r='9'/></g><g id='coin'><circle r='9'/></g>");
    const Thing key = game.level().clip("key"), coin = game.level().clip("coin");
    // No clip is called absent, and the call passes over it. With true, the key is hidden while
    // the event has not come.
    game.level().setUpItems({"key", "coin", "absent"}, "asked", true);
    CHECK_FALSE(key->has<hit::Item>());
    CHECK_FALSE(key->get<Display>()->visible);

    game.shell->completeEvent("asked");
    // From here on the coin is held, so the second call must leave it as scenery.
    game.shell->getItem("coin");
    game.level().setUpItems({"key", "coin"}, "asked");
    CHECK(key->has<hit::Item>());
    CHECK(key->get<Display>()->visible);
    CHECK_FALSE(coin->has<hit::Item>());

    key.put(Thing(game.shell->player));
    game.play(0.5);
    CHECK(game.shell->checkHasItem("key"));
}

TEST_CASE("a sound image ends after its four beats, even if its picture is missing") {
    StoryGame game;
    for (const char* file : {"pow.swf", "missing.swf"}) {
        const Done shown = game.level().showSoundImage(file, {500, 400});
        // The two waits add up: not over after 1.1 seconds, over by 1.5.
        CHECK_FALSE(game.ends(shown, 1.1));
        CHECK(game.ends(shown, 0.4));
    }
}

TEST_CASE("a card's piece is revealed once it is earned, after its delay") {
    StoryGame game;
    const auto piece = make<Container>();
    // The piece's name is the event that earns it; with _shown added, it is the event stored once
    // the piece has been revealed.
    piece->setName("got_wing");
    const auto card = make<CardItem>();
    MoxRoredorScene::createStarExplosion(game.level(), piece, card);
    CHECK_FALSE(piece->visible());

    game.shell->completeEvent("got_wing");
    MoxRoredorScene::createStarExplosion(game.level(), piece, card, 1);
    // With a delay of 1 the piece is still hidden at 0.5 seconds and visible at 1.5.
    game.play(0.5);
    CHECK_FALSE(piece->visible());
    game.play(1);
    CHECK(piece->visible());
    CHECK(game.shell->checkEvent("got_wing_shown"));
}

TEST_CASE("a card used far from what needs it is taken there, and the inventory decides when it flies") {
    StoryGame game("<g id='stove' transform='translate(1500 560)'><circle r='20'/></g>");
    const Thing stove = game.level().clip("stove");
    const Gift lit = wishes(stove, {.item = "matches", .stores = "lit_stove"});
    for (const char* item : {"matches", "spoon"}) game.shell->getItem(item);
    // Uses a card as from the open inventory. Nothing may come of it while the group is there, so
    // lit_stove is checked before the group is removed.
    const auto use = [&](const std::string& item) {
        const Ref<Group> inventory = game.openInventory();
        game.shell->triggerEvent(item);
        game.play(0.2);
        CHECK_FALSE(game.shell->checkEvent("lit_stove"));
        game.level().removeGroup(inventory);
    };
    SUBCASE("at once") {
        use("matches");
        CHECK_FALSE(lit.offered.isOver());
    }
    SUBCASE("after a wrong one") {
        use("spoon");
        // The wrong card also brings the player to the stove, which goes on waiting for the
        // matches. As he is near by then, the next use is accepted as soon as the inventory
        // closes.
        CHECK(game.within(8, [&] { return game.position().x > 1350; }));
        game.play(1);
        CHECK_FALSE(lit.offered.isOver());
        use("matches");
        CHECK(lit.offered.isOver());
    }
    CHECK(game.ends(lit));
    CHECK(game.shell->checkEvent("lit_stove"));
    CHECK_FALSE(game.shell->checkHasItem("matches"));
    // With lit_stove stored, a new wish for the same thing is over at once.
    CHECK(wishes(stove, {.item = "matches", .stores = "lit_stove"}).isOver());
}

TEST_CASE("using a card ends what somebody is saying, but neither what he is to set off nor his question") {
    StoryGame game("", R"(<statement id="story">This is a long story about my cat and my dog.</statement>
        <statement id="task" triggerEvent="triggerEvent" triggerEventArgs="told,true">Find my cat and my dog!</statement>
        <statement id="question">Who is it?</statement>)");
    answerEachGift(game.level(), {"spoon"});
    game.shell->getItem("spoon");
    const Character rita = game.character("rita");
    const auto hasBalloon = [&] {
        const Ref<Children> children = rita->get<Children>();
        return children &&
               std::ranges::any_of(children->children, [](auto& child) { return child->template has<WordBalloon>(); });
    };
    const auto useSpoon = [&] {
        const Ref<Group> inventory = game.openInventory();
        game.shell->triggerEvent("spoon");
        game.level().removeGroup(inventory);
        game.play(0.5);
    };
    SUBCASE("a story") {
        rita.say("story");
        game.play(1);
        useSpoon();
        CHECK_FALSE(hasBalloon());
    }
    SUBCASE("a line that sets something off") {
        rita.say("task");
        game.play(1);
        useSpoon();
        // What counts here is the event that the line sets off, which must come although a card
        // was used one second into it.
        CHECK(game.within(10, [&] { return game.shell->checkEvent("told"); }));
    }
    SUBCASE("a question") {
        const Done answered;
        askUntil(answered, rita, "question");
        game.play(1);
        // Waits for the end of the speech. The question then stays in its balloon until answered
        // is finished, and the card must not take it away.
        REQUIRE(game.within(10, [&] { return !rita.isSpeaking(); }));
        useSpoon();
        CHECK(hasBalloon());
        answered.finish();
        game.play(0.5);
        CHECK_FALSE(hasBalloon());
    }
}

TEST_CASE("nobody can be walked up to while approaches are blocked") {
    StoryGame game("<g id='lamp' transform='translate(800 560)'><circle r='20'/></g>");
    const Thing lamp = game.level().clip("lamp");
    // One Done serves all three waits. The last approach is given 4 seconds, the same as the
    // blocked one, so the blocked one had time enough to arrive.
    const Done reached = lamp.reached();
    ScopedLock blocked = game.level().blockApproaches();
    approach(lamp);
    CHECK_FALSE(game.ends(reached, 4));
    blocked.release();
    CHECK_FALSE(game.ends(reached, 2)); // The old tap is forgotten.
    approach(lamp);
    CHECK(game.ends(reached, 4));
}

/*
 * Plays the HUD's inventory inside a simulated level: cards are handed out, the inventory is
 * opened, taps and pointer moves are given, and the grid, the scroll ratio and the shell's events
 * are compared with what a player should get. Each level has to be entered before it is given
 * cards. Sliding, scrolling and closing take time, so most input is followed by play(), and the
 * number of seconds is part of what is checked.
 */
#include "game/cards/CardView.h"
#include "game/components/ui/GridControlScrollable.h"
#include "game/components/ui/Ratio.h"
#include "game/data/profile/ProfileData.h"
#include "game/ui/popup/OneShotPopup.h"
#include "game/ui/tabs/TabView.h"
#include "game/util/SkinUtils.h"
#include "support/hudLevel.h"

#include <fmt/core.h>

using namespace game;

namespace {

// The lookups go through inventory() anew on each call and keep nothing, so they need an inventory
// that is open at that moment.
struct InventoryLevel : HudLevel {
    using HudLevel::HudLevel;

    Ref<Entity> tableau() const { return inventory()->getEntityById(Inventory::TABLEAU_ID); }
    int rows() const { return tableau()->get<GridControlScrollable>()->rows(); }
    double scrolled() const { return tableau()->get<Ratio>()->decimal(); }
    Ref<DisplayObject> part(std::string_view path) const { return inventory()->content->child<DisplayObject>(path); }

    // gridCards() is looked up by id and tells nothing about places, so each id is written to the
    // index of its slot. at() throws when an index is not below the number of cards, and two cards
    // in one slot would leave an empty text elsewhere, which the comparison with the expected list
    // reveals.
    std::vector<std::string> cardOrder() const {
        std::vector<std::string> ids(gridCards().size());
        for (const auto& [id, entity] : gridCards()) ids.at(entity->get<GridSlot>()->index) = id;
        return ids;
    }
};

} // namespace

TEST_CASE("the inventory's layout follows the number of cards") {
    struct Case {
        int cards, rows;
        bool scrolls;
        Point window;
    };
    // 3 and 4 cards stand on both sides of the step from one row to two, and 4 and 15 on both
    // sides of the step to a slider. The windows range from 4:3 to 21:9, so the row count must
    // hold for each of these shapes.
    for (const Case& c : {Case{0, 1, false, {960, 640}}, Case{3, 1, false, {1024, 768}}, Case{4, 2, false, {960, 640}},
                          Case{15, 2, true, {1280, 720}}, Case{30, 2, true, {1680, 720}}}) {
        CAPTURE(c.cards);
        InventoryLevel level(HudLevel::TOUCH, c.window);
        level.enter();
        level.shell->islandName = "Family Island";
        level.giveCards(c.cards);
        level.openInventory();
        level.picture(fmt::format("inventory-{}", c.cards));
        CHECK(level.rows() == c.rows);
        CHECK(level.part("sliderContainer")->visible() == c.scrolls);
        // The message has to be there exactly when there are no cards, so a text left over beside
        // cards fails as well.
        CHECK(level.inventory()->content->child<TextField>("tfMessage")->text().empty() == (c.cards > 0));
        // The number of cards in the grid is compared only where no slider is needed and all of
        // them have to be there together.
        if (!c.scrolls) CHECK(level.gridCards().size() == c.cards);
        if (c.cards == 0) continue;
        level.tapOn(level.part("layoutBtn"));
        level.play(0.2);
        level.picture(fmt::format("inventory-{}-switched", c.cards));
        // Switching swaps one row and two: 3 cards go from 1 to 3 - 1 = 2, and 15 cards from 2 to
        // 3 - 2 = 1.
        CHECK(level.rows() == 3 - c.rows);
    }
}

TEST_CASE("the inventory scrolls by knob, bar and edge, and each page keeps its place") {
    InventoryLevel level(HudLevel::MOUSE);
    level.enter();
    level.giveCards(30);
    level.openInventory();

    const Point knob = level.part("sliderContainer.slider")->toStage({});
    level.pointer.press(knob);
    level.play(0.1);
    // A drag of 136 makes half the way, so the knob's whole way is about 272. The tolerance is
    // relative: 0.02 * (1 + 0.5) lets roughly 0.47 to 0.53 pass.
    level.pointer.move(knob + Point{136, 0});
    level.play(0.2);
    level.pointer.release();
    level.play(0.1);
    CHECK(level.scrolled() == doctest::Approx(0.5).epsilon(0.02));

    // This tap takes the cards to the far end. card29 is the last of the 30, and the ratio of 1
    // read after the change of page below confirms the place.
    level.tapScreen(level.part("sliderContainer.bar")->toStage({136, 0}));
    level.play(0.2);
    CHECK(level.gridCards().at("card29")->get<CardItem>()->spriteHolder->stage());

    level.tapTab("games");
    CHECK(level.gridCards().empty());
    level.tapTab("island");
    CHECK(level.scrolled() == 1);

    // Resting 5 from the left edge is enough to scroll all the way back, without a press.
    level.pointer.move({5, 300});
    level.play(1.5);
    CHECK(level.scrolled() == 0);
    // After the trips to both ends and to another page, each card must still have its own sprite
    // holder within its own art. The cast to a reference throws if the art is no Container.
    for (const auto& [id, entity] : level.gridCards())
        CHECK(dynamic_cast<Container&>(*level.artOf(entity)).holds(entity->get<CardItem>()->spriteHolder));
}

TEST_CASE("a card's button acts at once, in the grid as on the enlarged card, and closes the inventory") {
    for (const bool enlarged : {false, true}) {
        CAPTURE(enlarged);
        InventoryLevel level(HudLevel::TOUCH, {1280, 720});
        level.enter();
        level.giveCards(15);
        level.openMenu();
        level.tapButton("Inventory");
        level.play(1.3);

        Ref<CardItem> card = level.gridCards().at("card1")->get<CardItem>();
        if (enlarged) {
            level.enlarge("card1");
            level.picture("inventory-enlarged");
            // The enlarged card stands in the middle of the view: 1280 / 2 = 640, give or take
            // about 0.64.
            CHECK(card->spriteHolder->toStage({}).x == doctest::Approx(640).epsilon(0.001));
            level.tapScreen({200, 400}); // The dark puts it back.
            level.play(0.5);
            // The card is enlarged a second time and taken from that call, so the tap below goes
            // to a button of the card as it stands now.
            card = level.enlarge("card1");
        }
        level.tapOn(card->buttons[0]);
        // Asked before the closing is played, so the event may not wait until the inventory has
        // gone.
        CHECK(level.shell->checkEvent("use_card1"));
        level.play(1.2);
        // Using the card ends everything that was opened on the way to it: the inventory, the menu
        // under it and the scene's pause.
        CHECK_FALSE(level.inventory());
        CHECK_FALSE(level.hud()->isOpen());
        CHECK_FALSE(level.scene()->paused());
    }
}

TEST_CASE("a tap near the inventory's edge reaches the card there, and a held finger scrolls") {
    InventoryLevel level(HudLevel::TOUCH);
    level.enter();
    level.giveCards(30);
    level.openInventory();
    // The same point serves for both halves: a short tap there must leave the ratio at 0, while a
    // press of one second must move it.
    const Point edge{level.shell->viewportWidth - 40, 250};
    level.tapScreen(edge);
    level.play(0.5);
    CHECK(level.scrolled() == 0);
    level.tapScreen({20, 620}); // Puts the card back.
    level.play(0.5);
    level.pointer.press(edge);
    level.play(1);
    level.pointer.release();
    const double reached = level.scrolled();
    CHECK(reached > 0);
    level.play(0.5);
    // Compared exactly, since scrolling has to stop with the release and not run on.
    CHECK(level.scrolled() == reached);
}

TEST_CASE("a mouse that rests near the inventory's edge scrolls, and clicks the card that it sees") {
    for (const double rest : {1., 12.}) { // While the cards are moving, and when they can't go any further.
        CAPTURE(rest);
        InventoryLevel level(HudLevel::MOUSE);
        level.enter();
        level.giveCards(30);
        level.openInventory();
        const Point edge{level.shell->viewportWidth - 40, 250};
        level.pointer.move(edge);
        level.play(rest);
        CHECK(level.scrolled() > 0);
        std::string seen;
        // The cards have moved under the pointer, so the one to be clicked is found by its bounds
        // on the stage and not by a fixed id.
        for (const auto& [id, card] : level.gridCards())
            if (card->get<Display>()->displayObject->stageBounds().contains(edge)) seen = id;
        // Without a card under the pointer the last check would succeed for nothing, so the case
        // stops here.
        REQUIRE(!seen.empty());
        level.pointer.press(edge);
        level.play(0.1);
        level.pointer.release();
        level.play(0.5);
        CHECK_FALSE(level.gridCards().contains(seen)); // It is enlarged.
    }
}

TEST_CASE("the inventory's cards follow a finger that sweeps over them, and none is enlarged or used") {
    InventoryLevel level(HudLevel::TOUCH);
    level.enter();
    level.giveCards(30);
    level.openInventory();
    const Ref<Entity> card = level.gridCards().at("card6");
    // The sweep starts on a button on purpose, where a press taken for a tap would use the card.
    const Point button = card->get<CardItem>()->buttons[0]->toStage({});
    level.pointer.press(button);
    level.play(0.1);
    level.pointer.move(button - Point{200, 0});
    level.play(0.1);
    CHECK(card->get<CardItem>()->buttons[0]->toStage({}).x == doctest::Approx(button.x - 200).epsilon(0.01));
    level.pointer.release();
    level.play(0.5);
    CHECK_FALSE(level.shell->checkEvent("use_card6"));
    CHECK(level.gridCards().contains("card6"));
    // The counter-check: an enlarged card leaves gridCards(), so its presence above does show that
    // the sweep had not enlarged it.
    level.enlarge("card6");
    CHECK_FALSE(level.gridCards().contains("card6"));
}

TEST_CASE("a card may keep the inventory open, show a dressed dummy, and hand over to a popup") {
    InventoryLevel level;
    registerPopups();
    level.enter();
    // The text is split to insert the popup's class name. No radio button is tapped, so Wear
    // applies look 0 with the pirate shirt, and its blockClose keeps the inventory open. Look has
    // no such attribute and gives way to the popup.
    level.writeCard("test", "Costume", "none",
                    R"(
        <contentClass><className>game.ui.card.CharacterContentView</className></contentClass>
        <looks><look id="0"><shirt>pirate</shirt></look><look id="1"><shirt>overall</shirt></look></looks>
        <radiobuttons><btn><color>0x006699</color><val>0</val></btn><btn><color>0xCC3300</color><val>1</val></btn></radiobuttons>
        <buttons><btn><label>Wear</label><index>1</index><actions><action type="applyLook" blockClose="true"/></actions></btn>
          <btn><label>Look</label><actions><action type="openPopup"><parameters>
            <param id="className">)" +
                        qualifiedName(classOf<OneShotPopup>) + R"(</param>
            <param id="groupPrefix">popups/endScene/</param><param id="screenAsset">endScene.swf</param>
          </parameters></action></actions></btn></buttons>)");
    level.shell->getItem("Costume");
    level.shell->getItem("lost"); // It has no file.
    level.openInventory();
    level.picture("inventory-costume");
    // A card without a file can still be enlarged, but reports that its display never loaded.
    CHECK_FALSE(level.enlarge("lost")->displayLoaded);

    const Ref<CardItem> card = level.enlarge("Costume");
    level.picture("inventory-costume-enlarged");
    level.tapOn(card->buttons[0]);
    level.play(1);
    REQUIRE(level.inventory());
    CHECK(SkinUtils::hasSkinValue(level.shell->player, SkinUtils::SHIRT, "pirate"));

    level.tapOn(level.enlarge("Costume")->buttons[1]);
    level.play(1.5);
    CHECK_FALSE(level.inventory());
    CHECK(level.scene()->paused());
    // The popup was added last and so is the last child. Closing it must end the pause without
    // bringing the menu back.
    dynamic_cast<Popup&>(*level.scene()->children().back()).close();
    level.play(1.5);
    CHECK_FALSE(level.hud()->isOpen());
    CHECK_FALSE(level.scene()->paused());
}

TEST_CASE("the inventory opens on the page of the newest card, or the one last seen") {
    InventoryLevel level;
    level.enter();
    for (const char* game : {"quiz", "match"}) level.shell->getItem(game, "games");
    level.openInventory();
    // match was received after quiz and comes first, so the newest card decides both the page and
    // the order.
    CHECK(level.cardOrder() == std::vector<std::string>{"match", "quiz"});
    level.tapTab("island");
    level.tapOn(level.artOf(level.inventory()->getEntityById("closeButton")));
    level.play(1);
    level.openInventory();
    // No card has come in since, so the page that was open at closing wins over the one with the
    // newest card.
    CHECK(level.inventory()->currentType() == "island");
}

TEST_CASE("the general inventory lists prizes before the island's cards") {
    InventoryLevel level;
    level.enter();
    level.giveCards(2);
    for (const char* prize : {"1", "2"}) level.shell->getItem(prize, "custom");
    level.scene()->open<Inventory>();
    level.play(1.3);
    CHECK(level.inventory()->currentType() == "custom");
    level.tapTab("island");
    // The prizes appear with the newest first, ahead of the island's own cards, which keep
    // ascending order.
    CHECK(level.cardOrder() == std::vector<std::string>{"item2", "item1", "card0", "card1"});

    app::AppConfig::mobile = false;
    level.tapTab("store");
    level.picture("inventory-store");
    CHECK(level.cardOrder() == std::vector<std::string>{"item_under_construction"});
}

TEST_CASE("a scene change at any moment of the inventory's life leaves the next scene running, with every card") {
    InventoryLevel level;
    level.enter();
    level.giveCards(15);
    // The moments are right after the call, just after it, half a second in, and fully open with a
    // card enlarged. The same level is used throughout, so a card lost or doubled in one round
    // would also show in the count of the next.
    for (const double seconds : {0.0, 0.04, 0.5, 1.3}) {
        CAPTURE(seconds);
        level.hud()->openInventory();
        level.play(seconds);
        if (seconds > 1) level.enlarge("card2");
        level.enter();
        CHECK_FALSE(level.scene()->paused());
        CHECK(level.shell->getCardSet().cardIds.size() == 15);
    }
}

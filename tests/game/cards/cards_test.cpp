/*
 * Tests item cards from their XML to their effect on the game: buttons, looks, conditions,
 * flights, photos and editing. Tests of a single card write its data, build its view and click its
 * buttons, then read the shell or the player's skin. Tests of flights go through the scene's
 * ItemGroup, whose calls return a Done to wait for, and watch whether the scene is paused. Game
 * time passes just when a test plays it, so an order such as one card after another can be checked
 * by what holds at a given moment.
 */
#include "engine/components/Display.h"
#include "game/cards/CardGroup.h"
#include "game/cards/CardItemDataEditable.h"
#include "game/components/skin/SkinPart.h"
#include "game/items/ItemGroup.h"
#include "game/managers/PhotoManager.h"
#include "game/ui/elements/buttons.h"
#include "game/ui/popup/Popup.h"
#include "game/util/SkinUtils.h"
#include "support/avatarLevel.h"

#include <fmt/core.h>

using namespace game;

namespace {

// The constructor does not enter a scene, so that a test can first write files which the scene
// reads, such as items.xml.
struct CardTable : AvatarLevel {
    // Listens to the card group and notes, in the order of the presses, whether the inventory must
    // stay open.
    struct Presses : Object {
        std::vector<bool> blocked;
        void activated(const std::vector<CardAction>&, bool blockClose) { blocked.push_back(blockClose); }
    };

    CardTable() : AvatarLevel(TOUCH, 30) {
        draw("items/test/background.swf", "<rect width='280' height='400'/>");
        for (const char* id : {"key", "shell"}) card(id, "");
    }
    // The second argument is put into the item as raw XML. Writing an id again replaces the
    // earlier card.
    void card(const std::string& id, const std::string& inside) {
        put(content / "data/items/test" / (id + ".xml"),
            "<item id='" + id + "'><subType>test</subType><assets><asset id='cardBack'/></assets>" + inside +
                "</item>");
    }
    // Builds the card in a new group and returns it ready for clicks. The scene is entered here if
    // the test has not done so, which means that a test needing the player beforehand must call
    // enter itself.
    Ref<CardItem> show(const std::string& inside) {
        card("shown", inside);
        if (!scene()) enter();
        // The listener is the same object for successive cards, so its record runs on from one
        // card to the next.
        scene()->addChildGroup(cards = make<CardGroup>())->cardActivated.add(presses.get(), &Presses::activated);
        view = cards->createCardViewByItem(scene(), scene()->overlayContainer, "shown", "test");
        // The view has to be complete before its entity is moved and its card item is used.
        REQUIRE(ends(cards->complete(view)));
        view->cardEntity()->get<Spatial>()->setPosition({480, 320});
        view->displayCardItem();
        // Passing false to hide makes the view visible.
        view->hide(false);
        step();
        return view->cardItem();
    }
    void click(const DisplayObject& button) {
        // An empty point is the button's own origin, converted to the stage. The time that follows
        // lets the button's actions run.
        pointer.tap(button.toStage({}));
        play(0.2);
    }
    static std::string action(std::string_view type, std::string_view parameters = "",
                              std::string_view attributes = "") {
        return fmt::format("<action type='{}' {}><parameters>{}</parameters></action>", type, attributes, parameters);
    }
    static std::string button(const std::string& actions, const std::string& more = "") {
        return "<btn><label>Use</label><actions>" + actions + "</actions>" + more + "</btn>";
    }

    Ref<CardGroup> cards;
    Ref<CardView> view;
    Ref<Presses> presses = make<Presses>();
};

} // namespace

TEST_CASE("a card's button runs its actions, by parameter id or position, and tells whether the inventory may close") {
    CardTable table;
    // The first button mixes parameters with an id and parameters known by their position. Its
    // gotoUrl has no parameters at all, and must not stop the action after it. The second button's
    // action depends on a condition that the card does not define.
    const auto card = table.show(
        "<buttons>" +
        CardTable::button(
            CardTable::action("triggerEvent", "<param id='event'>rang</param><param>true</param>") +
            CardTable::action("getItem", "<param>key</param><param>false</param>") + CardTable::action("gotoUrl") +
            CardTable::action("setUserField", "<param id='userField'>pet</param><param id='value'>cat</param>")) +
        CardTable::button("<action type='removeItem' blockClose='true'><parameters><param>key</param></parameters>"
                          "<conditional id='unknown'/></action>",
                          "<index>1</index>") +
        "</buttons>");
    CHECK(card->buttons[0]->y() == doctest::Approx(138));
    // Index 1 is placed higher than index 0, by more than 44.
    CHECK(card->buttons[1]->y() < 138 - 44);

    table.click(*card->buttons[0]);
    table.click(*card->buttons[1]);
    CHECK(table.shell->checkEvent("rang"));
    // The second button would have taken the key away. It is still there because the undefined
    // condition does not hold.
    CHECK(table.shell->checkHasItem("key"));
    CHECK(table.shell->getUserField("pet", "test").text() == "cat");
    // The blockClose of the second button is reported although its action was held back.
    CHECK(table.presses->blocked == std::vector{false, true});
}

TEST_CASE("a radio button changes the card's value, the look that it gives and the buttons that show") {
    CardTable table;
    const auto card =
        table.show("<contentClass>game.ui.card.CharacterContentView</contentClass>"
                   "<looks><look><shirt>5</shirt></look><look><shirt>6</shirt></look></looks>"
                   "<radiobuttons><btn><val>0</val></btn><btn><val>1</val></btn></radiobuttons>"
                   "<conditionals><conditional id='worn' type='hasLook'/></conditionals><buttons>" +
                   CardTable::button("<action type='applyLook'/>", "<conditional id='worn' decide='visible'/>") +
                   CardTable::button("", "<index>1</index><conditional id='worn' isTrue='true'/>") + "</buttons>");
    // The condition "worn" is false at first. A button that requires it to be true is not made at
    // all, whereas one with decide='visible' is made and shown or hidden later.
    CHECK(!card->buttons[1]);
    CHECK(card->radioButtons[1]->displayObject->x() == 60);

    // The radio button sets the card's value to 1, which picks the second look, so applying it
    // gives shirt 6.
    table.click(*card->radioButtons[1]->displayObject);
    table.click(*card->buttons[0]);
    CHECK(SkinUtils::getLookAspect(table.shell->player, "shirt").text() == "6");
    // Value 0 stands for shirt 5, which the player does not wear, so the button to apply it shows.
    // Going back to value 1 finds shirt 6 already worn and hides the button.
    table.click(*card->radioButtons[0]->displayObject);
    CHECK(card->buttons[0]->visible());
    table.click(*card->radioButtons[1]->displayObject);
    CHECK(!card->buttons[0]->visible());
}

TEST_CASE("what a card's clothes have replaced comes back when they are taken off") {
    CardTable table;
    // The text begins inside a buttons element that the caller has opened, closes it, and adds the
    // look. Index 1 keeps the second button off the first.
    const auto wear = [](const char* shirt) {
        return CardTable::button("<action type='applyLook'/>") +
               CardTable::button("<action type='removeLook'/>", "<index>1</index>") + "</buttons><looks><look><shirt>" +
               shirt + "</shirt><facial>empty</facial></look></looks>";
    };
    // The skin is changed before the card is shown, so the player must exist by now.
    table.enter();
    const auto shirt = [&] { return SkinUtils::getSkinPart(table.shell->player, "shirt")->permanent().text(); };
    const auto face = [&] { return SkinUtils::getSkinPart(table.shell->player, "facial")->permanent().text(); };
    SkinUtils::setSkinPart(table.shell->player, "shirt", 2);
    SkinUtils::setSkinPart(table.shell->player, "facial", 3);
    table.play(0.5);
    const auto card = table.show("<buttons>" + wear("5"));
    table.click(*card->buttons[0]);
    CHECK(shirt() == "5");
    table.click(*card->buttons[1]);
    // The card put 5 over the player's own 2 and emptied the face, and taking it off has to
    // restore both.
    CHECK(shirt() == "2");
    CHECK(face() == "3");

    table.click(*card->buttons[0]);
    // The first card's clothes are still on when the second card is shown.
    const auto other = table.show("<buttons>" + wear("6"));
    table.click(*other->buttons[0]);
    CHECK(shirt() == "6");
    table.click(*other->buttons[1]);
    // The player gets back the shirt from before both cards, not the 5 that the second card
    // replaced.
    CHECK(shirt() == "2");
    CHECK(face() == "3");
}

TEST_CASE("conditions read the state of the game") {
    CardTable table;
    table.enter();
    table.shell->completeEvent("met");
    table.shell->getItem("key");
    // An item counts as used once the player has had it and it has been removed. The shell was
    // never given, so its case is false.
    table.shell->removeItem("key");
    // The island and the scene are those that the fixture enters, and checkIfMobile holds because
    // the table is set up with TOUCH. For inScene one match in the comma-separated list is enough.
    const std::tuple<const char*, const char*, bool> cases[] = {
        {"inIsland", "test", true},
        {"inIsland", "ice", false},
        {"checkEvents", "met", true},
        {"checkEvents", "lost", false},
        {"usedItem", "key", true},
        {"usedItem", "shell", false},
        {"checkIfMobile", "", true},
        {"hasAbility", "", false},
        {"inScene", "no.Such, game.scenes.test.level.Level", true}};
    std::string conditions;
    // The conditions are written without ids, so the loop at the end relies on their order being
    // that of the cases.
    for (const auto& [type, parameter, holds] : cases)
        conditions += fmt::format("<conditional type='{}'><parameters><param>{}</param></parameters></conditional>",
                                  type, parameter);
    const auto card = table.show("<conditionals>" + conditions + "</conditionals>");
    for (size_t i = 0; i < std::size(cases); ++i) {
        CAPTURE(i);
        CHECK(card->cardData->conditionals[i].isTrue == std::get<bool>(cases[i]));
    }
}

TEST_CASE("two items in reach fly one after the other while the scene stands still, and do not return") {
    CardTable table;
    table.draw("scenes/test/items/thing.swf", "<circle r='20'/>");
    // The key and the shell are 2 apart, so the player reaches both at once. The boat waits for an
    // event, and the last item has no art file.
    table.file("items.xml", "<items><i><id>key</id><asset>thing.swf</asset><x>700</x><y>570</y></i>"
                            "<i><id>shell</id><asset>thing.swf</asset><x>702</x><y>570</y></i>"
                            "<i triggeredByEvent='tide'><id>boat</id><asset>thing.swf</asset><x>100</x><y>570</y></i>"
                            "<i><id>lost</id><asset>none.swf</asset><x>100</x><y>570</y></i></items>");
    table.enter();
    table.tap({700, 570});
    REQUIRE(table.within(3, [&] { return table.scene()->paused(); }));
    // This is long enough for one flight but not for two, so the pause must last over the change
    // from the first card to the second.
    table.play(2.6);
    CHECK(table.scene()->paused());
    CHECK(table.within(4, [&] { return table.shell->checkHasItem("shell") && table.shell->checkHasItem("key"); }));
    table.play(0.2);
    CHECK(table.within(4, [&] { return !table.scene()->paused(); }));

    // A new visit must leave out what was taken, and the boat stays away until its event comes.
    table.enter();
    CHECK(!table.scene()->getEntityById("key"));
    CHECK(!table.scene()->getEntityById("boat"));
    table.shell->triggerEvent("tide");
    CHECK(table.within(1, [&] { return bool(table.scene()->getEntityById("boat")); }));
}

TEST_CASE("every flight ends, also that of a missing card, and leaves a scene paused that was so before") {
    CardTable table;
    // The class named here is not registered, so the card's content cannot be built.
    table.card("broken", "<contentClass>no.Such</contentClass><assets><asset id='cardContent'/></assets>");
    table.enter();
    const Ref<ItemGroup> items = ItemGroup::of(*table.scene());
    items->showItem("missing");
    items->showItem("broken");
    items->takeItem("key", "player");
    // Four flights are asked for in a row, and they go one after the other. The end of the last
    // one therefore shows that the three before it ended too, although two of those had faulty
    // cards.
    CHECK(table.ends(items->refreshItem("key"), 10));
    CHECK(!table.scene()->paused());

    // This pause does not come from a flight, so the end of a flight must not lift it. The target
    // "nobody" does not exist, and the flight has to end all the same.
    table.scene()->pause(DONT_INCLUDE_CHILDREN);
    CHECK(table.ends(items->takeItem("key", "nobody"), 3));
    CHECK(table.scene()->paused());
}

TEST_CASE("an item whose art is missing can still be seen and picked up") {
    CardTable table;
    table.file("items.xml", "<items><item><id>key</id><asset>lost.swf</asset><x>800</x><y>600</y></item></items>");
    table.enter();
    const Ref<Entity> item = table.scene()->getEntityById("key");
    REQUIRE(item);
    // Something wide enough to be seen must take the place of the missing art.
    CHECK(item->get<Display>()->displayObject->width() > 30);
    table.press({800, 500});
    CHECK(table.until([&] { return table.shell->checkHasItem("key"); }));
}

TEST_CASE("several items are given together, and their cards leave together") {
    CardTable table;
    table.enter();
    table.shell->getItem("key");
    const Ref<ItemGroup> items = ItemGroup::of(*table.scene());
    CHECK(items->showAndGetItems({"key"}).isOver()); // The player has it.
    table.shell->removeItem("key");

    const Done shown = items->showAndGetItems({"key", "shell"});
    // No time has passed since the call, so the items are given at once and not when their cards
    // land.
    CHECK(table.shell->checkHasItem("shell"));
    CHECK(table.ends(shown, 5)); // One after the other they would take longer.
    CHECK(!table.scene()->paused());
}

TEST_CASE("a popup that opens together with a card keeps the scene paused after the flight") {
    CardTable table;
    table.draw("note.swf", "<g id='content'><rect width='200' height='200'/></g>");
    table.enter();
    const Done flight = ItemGroup::of(*table.scene())->showItem("key");
    // The flight is under way when the popup opens, so two parties want the scene paused.
    table.play(0.2);
    const auto popup = table.scene()->open<Popup>(Popup::Spec{.art = "note"});
    REQUIRE(table.ends(flight));
    // The flight is over but the popup is still open, and the scene may go on only when that is
    // gone as well.
    CHECK(table.scene()->paused());
    popup->remove();
    CHECK(!table.scene()->paused());
}

TEST_CASE("a photo is taken once, at its event or its place") {
    CardTable table;
    // The manager is added before the scene starts, so that it is there when the photos are
    // needed.
    const auto album = table.shell->addManager(make<PhotoManager>());
    table.file("photos.xml", "<photos><photo id='prize' trigger='item'><param id='itemID'>key</param></photo>"
                             "<photo id='hill' trigger='location'><param id='proximity'>200</param>"
                             "<param id='xpos'>800</param><param id='ypos'>560</param></photo></photos>");
    table.enter();
    // The player starts out of reach of the place, so the later result is due to the walk.
    CHECK(!album->checkIsTaken("hill", "test"));
    table.shell->getItem("key");
    // The goal is 40 below the photo's place at (800, 560), well within the 200 allowed.
    CHECK(table.ends(table.player().walkTo({800, 600})));
    CHECK(album->checkIsTaken("prize", "test"));
    CHECK(album->checkIsTaken("hill", "test"));
    // A photo that has been taken already is refused, and the call returns false.
    CHECK(!table.shell->takePhoto("prize"));
}

TEST_CASE("an edited card reads back as it was edited") {
    const auto edited =
        make<CardItemDataEditable>(Xml::read("<item id='a'><assets><asset id='cardBack'/></assets></item>"));
    // The add calls come first, because the updates address an entry by its index: the button,
    // look and radio button added here are number 0.
    edited->addButton();
    edited->updateButton("action", 0, "applyLook");
    edited->addLook();
    edited->updateLook(0, "hair", "7");
    edited->addRadioButton();
    edited->updateRadioBtn(0, 0xCC3300);
    edited->updateAssetPath("cardBack", "back.swf");
    // The card has no text with this index. The call must change nothing and must not fail.
    edited->updateTextValue(3, "no such text");
    // The same checks run on the edited object and on a card parsed from its markup, so an edit
    // that reaches the fields but not the XML, or the other way round, is noticed.
    for (const Ref<CardItemData>& card :
         {Ref<CardItemData>(edited), make<CardItemData>(Xml::read(edited->xmlData.markup()))}) {
        CHECK(card->buttonData.at(0).actions.at(0).type == "applyLook");
        CHECK(card->getLook("0")->getValue("hair").text() == "7");
        CHECK(card->radioButtonData.at(0).color == 0xCC3300);
        CHECK(card->assetsData.at(0).assetPath == "back.swf");
    }
}

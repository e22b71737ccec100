/*
 * Shows cards whose content is a class of the test's own, and checks that this content runs in
 * flight and while enlarged. The content finds its art by name, celebrates marks that the player
 * has won or earned, and stores an event when its button is tapped. The level registers the class
 * and writes the cards that name it, and the tests follow the content through events and through a
 * weak pointer to the view built last.
 */
#include "game/scene/template/ProgressCardView.h"

#include "game/creators/ui/ButtonCreator.h"
#include "game/items/ItemGroup.h"
#include "game/scenes/sceneRegistry.h"
#include "support/hudLevel.h"

using namespace game;

namespace {

// A badge that lights up once it has been won, a bar that grows once it has been earned, and a button.
class BadgeCase : public ProgressCardView {
public:
    // Set by build, so a test can tell when a new view is ready. Being weak, it does not keep the
    // view alive.
    static inline Weak<BadgeCase> latest;
    bool isLit() const { return art->child<Container>("badges.won_badge")->visible(); }
    double barWidth() const { return art->getChildByName("bar")->width(); }

private:
    void build(CardItem& card) override {
        latest = this;
        burst(card, "badges", "won_badge");
        draw(card, "bar", "earned_bar", "bar_shown");
        ButtonCreator::createButtonEntity(art->child<Clip>("next"), this, {this, [this] { store("turned"); }});
    }
};

struct BadgeLevel : HudLevel {
    BadgeLevel() {
        // The name must match the className written into the cards below.
        registerIslandClass<BadgeCase>("test.BadgeCase");
        draw("case.swf", "<g id='badges'><g id='won_badge'><circle r='50' fill='#fc3'/></g></g>"
                         "<g id='bar' transform='translate(-80 110)' data-frames='30' data-labels='30: stop'>"
                         "<rect width='20' height='20' data-motion='30: scale 4 1'/></g>"
                         "<g id='next' transform='translate(80 110)'><circle r='30' fill='#e33'/></g>");
        // Each card names a file after its own id. No "lost.swf" is drawn, so that card has a
        // content class but no art. The bar in "case.swf" is 20 wide and grows fourfold, to 80.
        for (const std::string id : {"case", "lost"})
            writeCard("test", id, "dog",
                      "<contentClass><className>test.BadgeCase</className><parameters><param id='asset'>" + id +
                          ".swf</param></parameters></contentClass>");
        enter();
    }
};

} // namespace

TEST_CASE("a card's content runs during its flight, and a flight ends without the content's art too") {
    BadgeLevel level;
    level.shell->completeEvent("won_badge");
    const Ref<ItemGroup> items = ItemGroup::of(*level.scene());
    items->showItem("case");
    // This event is stored when the badge has been celebrated. The scene is still paused a little
    // later, so the celebration happened during the flight.
    REQUIRE(level.within(2, [&] { return level.shell->checkEvent("won_badge_shown"); }));
    level.play(0.3);
    level.picture("content-flight");
    CHECK(level.scene()->paused());
    // A flight that waited for the missing art would never end and would leave the scene paused.
    CHECK(level.ends(items->showItem("lost"), 10));
    CHECK_FALSE(level.scene()->paused());
}

TEST_CASE("a card celebrates a new mark the first time that it is seen") {
    BadgeLevel level;
    level.shell->completeEvent("won_badge");
    level.shell->completeEvent("earned_bar");
    for (const bool first : {true, false}) {
        const Done flight = ItemGroup::of(*level.scene())->showItem("case");
        // The pointer is cleared so that the wait below ends with the view of this round, not with
        // one left over from the round before.
        BadgeCase::latest = {};
        REQUIRE(level.within(2, [&] { return bool(BadgeCase::latest); }));
        level.play(0.2);
        // Shortly after the build, the first showing still has the badge dark and the bar short,
        // while the second starts with both as they were left.
        CHECK(BadgeCase::latest->isLit() != first);
        CHECK((BadgeCase::latest->barWidth() < 50) == first);
        level.play(1.3);
        CHECK(BadgeCase::latest->isLit());
        // Both rounds end alike, with the bar near 20 * 4 = 80.
        CHECK(BadgeCase::latest->barWidth() == doctest::Approx(80).epsilon(0.1));
        CHECK(level.ends(flight, 10));
    }
}

TEST_CASE("a button in a card's content works while the card is enlarged") {
    BadgeLevel level;
    level.shell->getItem("case");
    level.openInventory();
    level.enlarge("case");
    level.picture("content-enlarged");
    CHECK_FALSE(level.shell->checkEvent("turned"));
    // The enlarged card is centred on (480, 320) at a scale of 1.4, so the button at (80, 110) in
    // the content is found at (592, 474).
    level.tapScreen(Point{480, 320} + Point{80, 110} * 1.4);
    level.play(0.1);
    CHECK(level.shell->checkEvent("turned"));
}

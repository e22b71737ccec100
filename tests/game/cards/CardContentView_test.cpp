#include "game/cards/CardContentView.h"

#include "game/creators/ui/ButtonCreator.h"
#include "game/items/ItemGroup.h"
#include "game/scene/template/MoxRoredorScene.h"
#include "game/scenes/sceneRegistry.h"
#include "support/hudLevel.h"

using namespace game;

namespace {

// A badge that lights up once it has been won, and a button.
class BadgeCase : public CardContentView {
    void build(CardItem& card) override {
        MoxRoredorScene::createStarExplosion(*this, art->getChildByName("won_badge"), &card, 1);
        ButtonCreator::createButtonEntity(art->child<Clip>("next"), this, {this, [this] { store("turned"); }});
    }
};

struct BadgeLevel : HudLevel {
    BadgeLevel() {
        registerIslandClass<BadgeCase>("test.BadgeCase");
        draw("case.swf", "<g id='won_badge'><circle r='50' fill='#fc3'/></g>"
                         "<g id='next' transform='translate(80 110)'><circle r='30' fill='#e33'/></g>");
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
    REQUIRE(level.within(2, [&] { return level.shell->checkEvent("won_badge_shown"); }));
    level.play(0.3);
    level.picture("content-flight");
    CHECK(level.scene()->paused());
    CHECK(level.ends(items->showItem("lost"), 10));
    CHECK_FALSE(level.scene()->paused());
}

TEST_CASE("a button in a card's content works while the card is enlarged") {
    BadgeLevel level;
    level.shell->getItem("case");
    level.openInventory();
    level.enlarge("case");
    level.picture("content-enlarged");
    CHECK_FALSE(level.shell->checkEvent("turned"));
    level.tapScreen(Point{480, 320} + Point{80, 110} * 1.4);
    level.play(0.1);
    CHECK(level.shell->checkEvent("turned"));
}

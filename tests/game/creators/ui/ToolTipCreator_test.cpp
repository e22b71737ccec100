/*
 * Checks tooltips that are entities of their own, tied to the one they describe: made once, kept
 * at its position plus an offset, and removed with it. An entity can also carry a ToolTip
 * component itself, which matters for the order of removal. The last case reads the table of
 * tooltip types from XML.
 */
#include "game/util/ToolTipCreator.h"

#include "engine/components/Children.h"
#include "engine/components/Display.h"
#include "engine/components/Spatial.h"
#include "engine/components/SpatialOffset.h"
#include "engine/util/ScreenEffects.h"
#include "game/data/ui/ToolTipParser.h"
#include "game/util/EntityUtils.h"
#include "support/disk.h"
#include "support/game.h"

#include <doctest/doctest.h>

using namespace game;

namespace {
struct Harbour {
    Turn turn;
    TestGame game;
    Ref<Group> scene = game.shell->groupManager()->create<Group>();
    Ref<Entity> door = EntityUtils::createSpatialEntity(scene);
    Harbour() { door->get<Spatial>()->setPosition({300, 200}); }
};
} // namespace

TEST_CASE_FIXTURE(Harbour, "a tooltip follows its entity, keeps its own size, and goes with it") {
    door->get<Spatial>()->setScale(0.5);
    const Ref<Entity> toolTip =
        ToolTipCreator::addToEntity(door, ToolTipType::EXIT_LEFT, {.label = "Home", .offset = Point{0, -80}});
    CHECK(ToolTipCreator::addToEntity(door) == toolTip);
    CHECK((toolTip->get<ToolTip>()->type == "exitLeft" && toolTip->get<ToolTip>()->label == "Home"));

    const Ref<Container> icon = make<Container>();
    toolTip->get<Display>()->displayObject = icon;
    door->get<Spatial>()->x = 400;
    game.frames(1);
    // The offset is not scaled with the door: 200 - 80 gives 120, not 160.
    CHECK((icon->position() == Point{400, 120} && icon->scaleX() == 2)); // 1 + 1.5 − the door's

    scene->removeEntity(door);
    CHECK_FALSE(toolTip->group);
}

TEST_CASE_FIXTURE(Harbour, "the hand points at what takes taps, wherever that lies by now") {
    const auto box = [](double x, double y) { return ScreenEffects::createBox(40, 100, 0, {x, y}); };
    door->add<Display>(box(-20, -100)); // It stands on its origin: there the hand would lie on its edge.
    const Ref<Entity> toolTip = ToolTipCreator::addToEntity(door);
    const Point& tip = toolTip->get<FloatingToolTip>()->tip;
    // The box spans x from -20 to 20 and y from -100 to 0; the tip lies in the middle of its
    // width, 15 above the lower edge. The next box gives 220 and 100 - 15 = 85 in the same way.
    CHECK(tip == Point{0, -15});

    door->get<Display>()->displayObject = box(200, 0);
    // The tip is held by reference, so it shows the new point after this call without being
    // fetched again.
    ToolTipCreator::aim(*toolTip);
    CHECK(tip == Point{220, 85});
    CHECK(toolTip->get<SpatialOffset>()->x == 220);
}

TEST_CASE_FIXTURE(Harbour, "a child's tooltip is removed, or else its own") {
    ToolTipCreator::addUIRollover(door, ToolTipType::TARGET);
    const Ref<Entity> toolTip = ToolTipCreator::addToEntity(door);
    ToolTipCreator::removeFromEntity(door);
    CHECK_FALSE(toolTip->group);
    // The old tooltip is still held here, so its address cannot be reused and the comparison tells
    // the two apart.
    CHECK(ToolTipCreator::addToEntity(door) != toolTip);
    ToolTipCreator::removeFromEntity(door);
    // While the door has its Children component, this call leaves the door's own ToolTip alone;
    // once that component is gone, the last call removes it.
    ToolTipCreator::removeFromEntity(door); // it has had children
    CHECK(door->has<ToolTip>());
    door->remove<Children>();
    ToolTipCreator::removeFromEntity(door);
    CHECK_FALSE((door->has<ToolTip>() || door->has<ToolTipActive>()));
}

TEST_CASE("the types of tooltips are read") {
    const ToolTipTable shipped = ToolTipParser::parse(Xml::read(Disk::get("content/data/ui/toolTip.xml")));
    // The ten types listed below are the whole table, so a type added to the file has to be added
    // here, too.
    CHECK(shipped.size() == 10);
    for (const char* type : {ToolTipType::ARROW, ToolTipType::TARGET, ToolTipType::WAIT, ToolTipType::CLICK,
                             ToolTipType::EXIT_3D, ToolTipType::EXIT_DOWN, ToolTipType::EXIT_LEFT,
                             ToolTipType::EXIT_RIGHT, ToolTipType::EXIT_UP, ToolTipType::NAVIGATION_ARROW})
        CHECK(shipped[type].asset.starts_with("ui/toolTip/"));
    CHECK(shipped["click"].hotSpot == Point{9.5, 0});
    CHECK((shipped["navigationArrow"].dynamic && !shipped["navigationArrow"].nativeCursor));

    const ToolTipTable broken =
        ToolTipParser::parse(Xml::read("<toolTips><a><type>x</type><dynamic>true</dynamic></a><b/><a><dynamic> "
                                       "true</dynamic><type>x</type></a></toolTips>"));
    // The element without a type is skipped, and the second x takes the place of the first, whose
    // dynamic was true.
    CHECK((broken.size() == 1 && !broken["x"].dynamic));
}
